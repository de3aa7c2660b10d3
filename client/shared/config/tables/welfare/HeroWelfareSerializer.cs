namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The tasks for which players get hero rewards, such as recruiting heroes.</summary>
public sealed class HeroWelfareSerializer : XmlSerializer<HeroWelfareInfo>, ITableFile
{
    public static string FileName => "HeroWelfare";

    protected override HeroWelfareInfo Read(XMLNode row) => new(row);

    public List<HeroWelfareInfo> GetHeroWelfareInfo() => [.. mArrays ?? []];
}

public sealed class HeroWelfareInfo(XMLNode row) : DInfoBase
{
    public int TaskID { get; } = Int(row, "@TaskID");
    public int TaskType { get; } = Int(row, "@TaskType");
    public string MaxCount { get; } = Text(row, "@MaxCount");
    public string TaskName { get; } = Text(row, "@TaskName");
    public string TaskDesc { get; } = Text(row, "@TaskDesc");
    public string RewardDesc { get; } = Text(row, "@RewardDesc");
    public string RewardID1 { get; } = Text(row, "@RewardID1");
    public string RewardID2 { get; } = Text(row, "@RewardID2");

    /// <summary>The player's progress, as reported by the server.</summary>
    public int Process { get; set; }

    public HeroWelfareState mHeroWelfareState { get; set; }
}
