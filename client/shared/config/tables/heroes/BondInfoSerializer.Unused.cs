using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. Heroes who are stronger together. See <see cref="DHeroBondLevelSer"/>.</summary>
public sealed class BondInfoSerializer : Serializer<BondinfoInfo>, ITableFile
{
    public static string FileName => "BondInfo";

    Dictionary<(int BondID, string Hero), BondinfoInfo>? byBondIDHero;

    // ---------- not in use

    public List<string> GetHeroIdsByBondId(int bondId) =>
        mArrays.All(bondId, static (row, id) => row.BondID == id).ConvertAll(row => row.Hero);

    public int GetHeroBondPackId(int bondId, string heroId) =>
        mArrays.Find(ref byBondIDHero, (bondId, heroId), static row => (row.BondID, row.Hero))?.PackID ?? 0;
}

[MemoryPackable]
public sealed partial class BondinfoInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the id of the bond. Each of its heroes has a row.</summary>
    public int BondID { get; set; }

    /// <summary>Not in use: the id of a hero who belongs to the bond.</summary>
    public string Hero { get; set; } = "";

    /// <summary>Not in use: the bonuses of the bond, as an id in the table HeroPropPack.</summary>
    public int PackID { get; set; }
}
