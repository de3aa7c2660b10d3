namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Only used by the server. Some prizes of the wheels of fortune are one of several items. This table has the chance of
/// each item.
/// </summary>
public sealed partial class DLotteryItemRuleSer : XmlSerializer<DLotteryItemRuleInfo>, ITableFile
{
    public static string FileName => GetXMLName("LotteryItemRule");

    Dictionary<(int RewardType, string Item), DLotteryItemRuleInfo>? byRewardTypeItem;

    protected override DLotteryItemRuleInfo Read(XMLNode row) => new(row);
}

public sealed class DLotteryItemRuleInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of prize on the wheel that can be this item, 2 or 3.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    /// <summary>The item's id.</summary>
    public string Item { get; } = Text(row, "@Item");

    /// <summary>Not in use: the table has no such column.</summary>
    public int Count { get; } = Int(row, "@Count");

    /// <summary>The item's share of the chance within its reward type.</summary>
    public float Weight { get; } = Float(row, "@Weight");
}
