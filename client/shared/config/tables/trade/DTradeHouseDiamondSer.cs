namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The price in silver of each further box from a trade house, after the free ones.</summary>
public sealed class DTradeHouseDiamondSer : XmlSerializer<DTradeHouseDiamondInfo>, ITableFile
{
    public static string FileName => GetXMLName("TradeHouseDiamond");

    protected override DTradeHouseDiamondInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the price of a further box.</summary>
    /// <param name="uid">The number of the box, from 1 for the first one that isn't free.</param>
    public DTradeHouseDiamondInfo? GetByuid(int uid) => mArrays.First(uid, static (row, key) => row.uid == key);

    // ---------- not in use

    /// <summary>All rows of the table.</summary>
    public DTradeHouseDiamondInfo[]? Arrays => mArrays;

    /// <summary>How many boxes a player can buy after each trade, in addition to the free ones.</summary>
    public int MaxTradeCount => mArrays?.Length ?? 0;

    public DTradeHouseDiamondInfo? GetBycost(int cost) => mArrays.First(cost, static (row, key) => row.cost == key);
}

/// <summary>The price of one further box from a trade house.</summary>
public sealed class DTradeHouseDiamondInfo(XMLNode row) : DInfoBase
{
    /// <summary>The number of the box, from 1 for the first that isn't free.</summary>
    public int uid { get; } = Int(row, "@uid");

    /// <summary>The price of the box in silver.</summary>
    public int cost { get; } = Int(row, "@cost");
}
