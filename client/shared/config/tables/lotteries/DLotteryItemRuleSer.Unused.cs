namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Not in use: only the server reads this table. On some fields of the wheels of fortune, the prize is one of several
/// items. This table has the chance of each item.
/// </summary>
public sealed class DLotteryItemRuleSer : XmlSerializer<DLotteryItemRuleInfo>, ITableFile
{
    public static string FileName => GetXMLName("LotteryItemRule");

    Dictionary<(int RewardType, string Item), DLotteryItemRuleInfo>? byRewardTypeItem;

    protected override DLotteryItemRuleInfo Read(XMLNode row) => new(row);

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

public sealed class DLotteryItemRuleInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of field whose prize can be this item, 2 or 3.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    /// <summary>The item's id.</summary>
    public string Item { get; } = Text(row, "@Item");

    /// <summary>How likely the item is, compared to the others of its reward type.</summary>
    public float Weight { get; } = Float(row, "@Weight");

    // ---------- not in use: the table has no such columns

    public int Count { get; } = Int(row, "@Count");
}
