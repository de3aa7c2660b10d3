namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use: only the server reads this table. How likely the fields of each wheel are.</summary>
public sealed class DLotteryRuleSer : XmlSerializer<DLotteryRuleInfo>, ITableFile
{
    public static string FileName => GetXMLName("LotteryRule");

    protected override DLotteryRuleInfo Read(XMLNode row) => new(row);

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

public sealed class DLotteryRuleInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the field in the table DrawRollsMain.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The wheel that the field belongs to, as in the table DrawRollsKind.</summary>
    public int LotteryType { get; } = Int(row, "@LotteryType");

    /// <summary>The kind of field, as in the table DrawRollsMain.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    /// <summary>How likely the field is, compared to the others on its wheel.</summary>
    public float Weight { get; } = Float(row, "@Weight");

    // ---------- not in use: the table has no such columns

    public int Count { get; } = Int(row, "@Count");
    public int Broadcast { get; } = Int(row, "@Broadcast");
}
