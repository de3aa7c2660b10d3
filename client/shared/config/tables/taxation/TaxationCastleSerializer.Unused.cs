using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Not in use: only the server reads this table. The tax bonus of the castle in percent, by its level.
/// </summary>
public sealed class TaxationCastleSerializer : Serializer<TaxationCastleInfo>, ITableFile
{
    public static string FileName => "TaxationCastle";

    Dictionary<(int CityType, int BuildLevel), TaxationCastleInfo>? byCityTypeBuildLevel;

    public int GetTaxationAdd(int CityType, int BuildLevel) =>
        mArrays
            .Find(ref byCityTypeBuildLevel, (CityType, BuildLevel), static row => (row.CityType, row.BuildLevel))
            ?.TaxationAdd
        ?? 0;
}

[MemoryPackable]
public sealed partial class TaxationCastleInfo
{
    /// <summary>1 for the main city, 2 for a branch city.</summary>
    public int CityType { get; set; }

    /// <summary>The level of the castle.</summary>
    public int BuildLevel { get; set; }

    /// <summary>The castle's tax bonus in percent.</summary>
    public int TaxationAdd { get; set; }
}
