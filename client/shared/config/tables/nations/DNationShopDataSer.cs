namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The offers of a nation's shop.</summary>
public sealed class DNationShopDataSer : XmlSerializer<DNationShopDataInfo>, ITableFile
{
    public static string FileName => GetXMLName("NationShopData");

    protected override DNationShopDataInfo Read(XMLNode row) => new(row);

    public DNationShopDataInfo? GetByAwardId(int awardid) =>
        mArrays.First(awardid, static (row, key) => row.AwardId == key);

    // ---------- not in use

    public DNationShopDataInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DNationShopDataInfo? GetByGoodsType(int goodstype) =>
        mArrays.First(goodstype, static (row, key) => row.GoodsType == key);

    public DNationShopDataInfo? GetByRate(int rate) => mArrays.First(rate, static (row, key) => row.Rate == key);

    public DNationShopDataInfo? GetByJoinLimit(int joinlimit) =>
        mArrays.First(joinlimit, static (row, key) => row.JoinLimit == key);

    public DNationShopDataInfo? GetByExploitNum(int exploitnum) =>
        mArrays.First(exploitnum, static (row, key) => row.ExploitNum == key);

    public DNationShopDataInfo? GetByMoneyType(int moneytype) =>
        mArrays.First(moneytype, static (row, key) => row.MoneyType == key);

    public DNationShopDataInfo? GetByMoneyNum(int moneynum) =>
        mArrays.First(moneynum, static (row, key) => row.MoneyNum == key);

    public DNationShopDataInfo? GetByAtkCityNum(int atkcitynum) =>
        mArrays.First(atkcitynum, static (row, key) => row.AtkCityNum == key);
}

public sealed class DNationShopDataInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int AwardId { get; } = Int(row, "@AwardId");
    public int GoodsType { get; } = Int(row, "@GoodsType");
    public int Rate { get; } = Int(row, "@Rate");
    public int JoinLimit { get; } = Int(row, "@JoinLimit");
    public int ExploitNum { get; } = Int(row, "@ExploitNum");
    public int MoneyType { get; } = Int(row, "@MoneyType");
    public int MoneyNum { get; } = Int(row, "@MoneyNum");
    public int AtkCityNum { get; } = Int(row, "@AtkCityNum");
}
