namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DLotteryRuleSer
{
    public float GetWeight(int lotteryType, int rewardType, int id) =>
        mArrays
            .First((lotteryType, rewardType, id), static (row, key) => (row.LotteryType, row.RewardType, row.ID) == key)
            ?.Weight
        ?? 0;

    public float GetTotalWeight(int lotteryType) =>
        mArrays.All(lotteryType, static (row, type) => row.LotteryType == type).Sum(row => row.Weight);

    public DLotteryRuleInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DLotteryRuleInfo? GetByLotteryType(int lotterytype) =>
        mArrays.First(lotterytype, static (row, key) => row.LotteryType == key);

    public DLotteryRuleInfo? GetByRewardType(int rewardtype) =>
        mArrays.First(rewardtype, static (row, key) => row.RewardType == key);

    public DLotteryRuleInfo? GetByCount(int count) => mArrays.First(count, static (row, key) => row.Count == key);

    public DLotteryRuleInfo? GetByWeight(float weight) => mArrays.First(weight, static (row, key) => row.Weight == key);

    public DLotteryRuleInfo? GetByBroadcast(int broadcast) =>
        mArrays.First(broadcast, static (row, key) => row.Broadcast == key);
}
