namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The shipyard by level: the capacity of a trading fleet, and how much faster armies are on water.</summary>
public sealed class DInnerSeaTradeSer : XmlSerializer<DInnerSeaTradeInfo>, ITableFile
{
    public static string FileName => GetXMLName("InnerSeaTrade");

    protected override DInnerSeaTradeInfo Read(XMLNode row) => new(row);

    /// <summary>All rows of the table.</summary>
    public DInnerSeaTradeInfo[]? Datas => mArrays;

    // ---------- not in use

    public DInnerSeaTradeInfo? GetByLevel(int level) => mArrays.First(level, static (row, key) => row.Level == key);

    public DInnerSeaTradeInfo? GetByDes(string des) => mArrays.First(des, static (row, key) => row.Des == key);
}

/// <summary>One level of the shipyard.</summary>
public sealed class DInnerSeaTradeInfo(XMLNode row) : DInfoBase
{
    /// <summary>The level of the shipyard.</summary>
    public int Level { get; } = Int(row, "@Level");

    /// <summary>The capacity of a trading fleet.</summary>
    public string Des { get; } = Text(row, "@Des");

    /// <summary>How many percent faster armies are on water.</summary>
    public string Faster { get; } = Text(row, "@Faster");
}
