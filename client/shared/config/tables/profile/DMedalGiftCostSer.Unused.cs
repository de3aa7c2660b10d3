/*
 * Finds a price row by cost, currency or description, handing First a predicate on each call and
 * keeping no dictionary.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DMedalGiftCostSer
{
    /// <summary>
    /// The comparison widens cost to long, so a price above 2147483647 can't be matched.
    /// </summary>
    public DMedalGiftCostInfo? GetByGiftCost(int giftcost) =>
        mArrays.First(giftcost, static (row, cost) => row.GiftCost == cost);

    public DMedalGiftCostInfo? GetByGiftCostTYPE(int giftcosttype) =>
        mArrays.First(giftcosttype, static (row, key) => row.GiftCostTYPE == key);

    public DMedalGiftCostInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);
}
