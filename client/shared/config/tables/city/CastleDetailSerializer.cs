using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The castle of a main city by level: the highest level of the other buildings, and the tax bonus.</summary>
public sealed class CastleDetailSerializer : Serializer<CastleDetailInfo>, ITableFile
{
    public static string FileName => "CastleDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CastleDetailInfo? GetCastleDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the castle of a main city.</summary>
[MemoryPackable]
public sealed partial class CastleDetailInfo
{
    public int Level { get; set; }

    /// <summary>The highest level that the other buildings of the city can have.</summary>
    public string EffectDes { get; set; } = "";

    /// <summary>How many percent more taxes the player gets. Only the city with the highest bonus counts.</summary>
    public string CastleTaxAdd { get; set; } = "";
}

/// <summary>
/// The castle of a branch city by level: the highest level of the other buildings, and the tax bonus.
/// </summary>
public sealed class CastleDetailSubSerializer : Serializer<CastleDetailSubInfo>, ITableFile
{
    public static string FileName => "CastleDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CastleDetailSubInfo? GetCastleDetailSubInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the castle of a branch city.</summary>
[MemoryPackable]
public sealed partial class CastleDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>The highest level that the other buildings of the city can have.</summary>
    public string EffectDes { get; set; } = "";

    /// <summary>How many percent more taxes the player gets. Only the city with the highest bonus counts.</summary>
    public string CastleTaxAdd { get; set; } = "";
}
