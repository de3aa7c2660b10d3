namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The harbours with a trade house, with the goods that each sells.</summary>
public sealed class DTradeHouseBaseDataSer : XmlSerializer<DTradeHouseBaseDataInfo>, ITableFile
{
    public static string FileName => GetXMLName("TradeHouseBaseData");

    const int MaxNearDistance = 25;

    protected override DTradeHouseBaseDataInfo Read(XMLNode row) => new(row);

    public DTradeHouseBaseDataInfo[]? GetData() => mArrays;

    /// <summary>Returns the trade house near this tile.</summary>
    public DTradeHouseBaseDataInfo? GetByPos(int posx, int posy)
    {
        if (mArrays == null)
            return null;
        var house = mArrays.First((posx, posy), static (row, tile) =>
            Math.Abs(row.PosX - tile.posx) <= MaxNearDistance && Math.Abs(row.PosZ - tile.posy) <= MaxNearDistance
        );
        if (house == null)
            LogHelper.LogError("Cant Find TradeHouse, X: ", posx, "   Y:", posy);
        return house;
    }

    public DTradeHouseBaseDataInfo? GetByTradeID(int tradeid) =>
        mArrays.First(tradeid, static (row, key) => row.TradeID == key);

    // ---------- not in use

    public DTradeHouseBaseDataInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);

    public DTradeHouseBaseDataInfo? GetByCount(int count) =>
        mArrays.First(count, static (row, key) => row.Count == key);

    public DTradeHouseBaseDataInfo? GetByBasePrice(int baseprice) =>
        mArrays.First(baseprice, static (row, key) => row.BasePrice == key);

    public DTradeHouseBaseDataInfo? GetByDropID(int dropid) =>
        mArrays.First(dropid, static (row, key) => row.DropID == key);

    public DTradeHouseBaseDataInfo? GetByNickNameID(string nicknameid) =>
        mArrays.First(nicknameid, static (row, key) => row.NickNameID == key);

    public DTradeHouseBaseDataInfo? GetByItemID(string itemid) =>
        mArrays.First(itemid, static (row, key) => row.ItemID == key);
}

public sealed class DTradeHouseBaseDataInfo(XMLNode row) : DInfoBase
{
    public int TradeID { get; } = Int(row, "@TradeID");
    public string NickNameID { get; } = Text(row, "@NickNameID");
    public string TradeName { get; } = Text(row, "@TradeName");
    public int CityType { get; } = Int(row, "@CityType");
    public int PosX { get; } = Int(row, "@PosX");
    public int PosZ { get; } = Int(row, "@PosZ");
    public int Count { get; } = Int(row, "@Count");
    public string ItemID { get; } = Text(row, "@ItemID");
    public int BasePrice { get; } = Int(row, "@BasePrice");
    public int DropID { get; } = Int(row, "@DropID");
    public List<int> BuyTaskItemPrice { get; } = ParseInt32List(Text(row, "@BuyTaskItemPrice"), ':');
    public string RegionID { get; } = Text(row, "@RegionID");
    public string NPC { get; } = Text(row, "@NPC");
    public string BG { get; } = Text(row, "@BG");
}
