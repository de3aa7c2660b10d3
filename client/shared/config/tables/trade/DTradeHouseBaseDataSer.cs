namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The trade houses, with the goods that each sells.</summary>
public sealed partial class DTradeHouseBaseDataSer : XmlSerializer<DTradeHouseBaseDataInfo>, ITableFile
{
    public static string FileName => GetXMLName("TradeHouseBaseData");

    protected override DTradeHouseBaseDataInfo Read(XMLNode row) => new(row);

    public DTradeHouseBaseDataInfo[]? GetData() => mArrays;

    public DTradeHouseBaseDataInfo? GetByTradeID(int tradeid) =>
        mArrays.First(tradeid, static (row, key) => row.TradeID == key);
}

/// <summary>A trade house.</summary>
public sealed class DTradeHouseBaseDataInfo(XMLNode row) : DInfoBase
{
    /// <summary>The number of the trade house.</summary>
    public int TradeID { get; } = Int(row, "@TradeID");

    /// <summary>The text key of the trade house's name. Only used if its province has no name.</summary>
    public string TradeName { get; } = Text(row, "@TradeName");

    /// <summary>The x coordinate of the trade house's tile.</summary>
    public int PosX { get; } = Int(row, "@PosX");

    /// <summary>The y coordinate of the trade house's tile.</summary>
    public int PosZ { get; } = Int(row, "@PosZ");

    /// <summary>The goods that the house sells.</summary>
    public string ItemID { get; } = Text(row, "@ItemID");

    /// <summary>The drop group with the contents of the trade house's boxes.</summary>
    public int DropID { get; } = Int(row, "@DropID");

    /// <summary>The name of the keeper's picture.</summary>
    public string NPC { get; } = Text(row, "@NPC");

    /// <summary>The background picture of the trade house's window.</summary>
    public string BG { get; } = Text(row, "@BG");

    // ---------- not in use

    /// <summary>The usual price of the goods in copper.</summary>
    public int BasePrice { get; } = Int(row, "@BasePrice");

    // ---------- not in use: the table has no such columns

    public string NickNameID { get; } = Text(row, "@NickNameID");
    public int CityType { get; } = Int(row, "@CityType");
    public int Count { get; } = Int(row, "@Count");
    public List<int> BuyTaskItemPrice { get; } = ParseInt32List(Text(row, "@BuyTaskItemPrice"), ':');
    public string RegionID { get; } = Text(row, "@RegionID");
}
