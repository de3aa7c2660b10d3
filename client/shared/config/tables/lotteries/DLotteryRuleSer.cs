namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Only used by the server. The chances of the prizes on each wheel.</summary>
public sealed partial class DLotteryRuleSer : XmlSerializer<DLotteryRuleInfo>, ITableFile
{
    public static string FileName => GetXMLName("LotteryRule");

    protected override DLotteryRuleInfo Read(XMLNode row) => new(row);
}

public sealed class DLotteryRuleInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the prize in the table DrawRollsMain.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The wheel that the prize belongs to, as in the table DrawRollsKind.</summary>
    public int LotteryType { get; } = Int(row, "@LotteryType");

    /// <summary>The kind of prize, as in the table DrawRollsMain.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    /// <summary>Not in use: the table has no such column.</summary>
    public int Count { get; } = Int(row, "@Count");

    /// <summary>The prize's share of the chance on its wheel.</summary>
    public float Weight { get; } = Float(row, "@Weight");

    /// <summary>Not in use: the table has no such column.</summary>
    public int Broadcast { get; } = Int(row, "@Broadcast");
}
