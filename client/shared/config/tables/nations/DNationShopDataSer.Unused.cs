/*
 * Finds a single offer of the nation's shop by the exact value of one column, passed to the static
 * lambda as its key; the result is null if no row matches.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DNationShopDataSer
{
    public DNationShopDataInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DNationShopDataInfo? GetByGoodsType(int goodstype) =>
        mArrays.First(goodstype, static (row, key) => row.GoodsType == key);

    public DNationShopDataInfo? GetByRate(int rate) => mArrays.First(rate, static (row, key) => row.Rate == key);

    public DNationShopDataInfo? GetByJoinLimit(int joinlimit) =>
        mArrays.First(joinlimit, static (row, key) => row.JoinLimit == key);

    /// <summary>
    /// Offers that have no price in exploit hold 0 here, so 0 matches those.
    /// </summary>
    public DNationShopDataInfo? GetByExploitNum(int exploitnum) =>
        mArrays.First(exploitnum, static (row, key) => row.ExploitNum == key);

    public DNationShopDataInfo? GetByMoneyType(int moneytype) =>
        mArrays.First(moneytype, static (row, key) => row.MoneyType == key);

    /// <summary>
    /// The currency isn't compared: 100 matches a price of 100 copper as well as one of 100 silver.
    /// </summary>
    public DNationShopDataInfo? GetByMoneyNum(int moneynum) =>
        mArrays.First(moneynum, static (row, key) => row.MoneyNum == key);

    public DNationShopDataInfo? GetByAtkCityNum(int atkcitynum) =>
        mArrays.First(atkcitynum, static (row, key) => row.AtkCityNum == key);
}
