namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The offers of a nation's shop.</summary>
public sealed partial class DNationShopDataSer : XmlSerializer<DNationShopDataInfo>, ITableFile
{
    public static string FileName => GetXMLName("NationShopData");

    protected override DNationShopDataInfo Read(XMLNode row) => new(row);

    public DNationShopDataInfo? GetByAwardId(int awardid) =>
        mArrays.First(awardid, static (row, key) => row.AwardId == key);
}

/// <summary>An offer of a nation's shop.</summary>
public sealed class DNationShopDataInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The goods on offer: a row of the table Reward.</summary>
    public int AwardId { get; } = Int(row, "@AwardId");

    /// <summary>For how many days a player must have been a member of the alliance to buy the goods.</summary>
    public int JoinLimit { get; } = Int(row, "@JoinLimit");

    /// <summary>The price of the goods in exploit, if it isn't 0.</summary>
    public int ExploitNum { get; } = Int(row, "@ExploitNum");

    /// <summary>The currency of MoneyNum: 1 copper, 2 silver.</summary>
    public int MoneyType { get; } = Int(row, "@MoneyType");

    /// <summary>The price of the goods in copper or silver, if it isn't 0.</summary>
    public int MoneyNum { get; } = Int(row, "@MoneyNum");

    /// <summary>The price of the goods in points for breaking walls, if it isn't 0.</summary>
    public int AtkCityNum { get; } = Int(row, "@AtkCityNum");

    // ---------- not in use

    /// <summary>The weight of the goods in the random selection. 0 for those that famous cities unlock.</summary>
    public int Rate { get; } = Int(row, "@Rate");

    // ---------- not in use: the table has no such columns

    public int GoodsType { get; } = Int(row, "@GoodsType");
}
