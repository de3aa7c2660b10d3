namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DLotteryItemRuleSer
{
    /// <summary>Returns the probability of an item within its reward type.</summary>
    public float GetSubPercentByItem(int rewardType, string item, out float totalWeight, out float thisWeight)
    {
        totalWeight = thisWeight = 0;
        foreach (var row in mArrays ?? [])
        {
            if (row.RewardType != rewardType)
                continue;
            totalWeight += row.Weight;
            if (row.Item == item)
                thisWeight = row.Weight;
        }
        return totalWeight == 0 ? 0 : thisWeight / totalWeight;
    }

    public DLotteryItemRuleInfo? GetByItem(int rewardType, string item) =>
        mArrays.Find(ref byRewardTypeItem, (rewardType, item), static row => (row.RewardType, row.Item));

    public DLotteryItemRuleInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DLotteryItemRuleInfo? GetByRewardType(int rewardtype) =>
        mArrays.First(rewardtype, static (row, key) => row.RewardType == key);

    public DLotteryItemRuleInfo? GetByCount(int count) => mArrays.First(count, static (row, key) => row.Count == key);

    public DLotteryItemRuleInfo? GetByWeight(float weight) =>
        mArrays.First(weight, static (row, key) => row.Weight == key);
}
