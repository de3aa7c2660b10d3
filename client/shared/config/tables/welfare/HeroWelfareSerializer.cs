namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The hero tasks, such as recruiting heroes. Their rewards are hero packs.</summary>
public sealed class HeroWelfareSerializer : XmlSerializer<HeroWelfareInfo>, ITableFile
{
    public static string FileName => "HeroWelfare";

    protected override HeroWelfareInfo Read(XMLNode row) => new(row);

    public List<HeroWelfareInfo> GetHeroWelfareInfo() => [.. mArrays ?? []];
}

/// <summary>A hero task.</summary>
public sealed class HeroWelfareInfo(XMLNode row) : DInfoBase
{
    public int TaskID { get; } = Int(row, "@TaskID");

    /// <summary>The progress that the player must reach for the reward.</summary>
    public string MaxCount { get; } = Text(row, "@MaxCount");

    /// <summary>The text key of the task's name.</summary>
    public string TaskName { get; } = Text(row, "@TaskName");

    /// <summary>The text key of the task's description.</summary>
    public string TaskDesc { get; } = Text(row, "@TaskDesc");

    /// <summary>The text key about the reward.</summary>
    public string RewardDesc { get; } = Text(row, "@RewardDesc");

    /// <summary>The reward in old types of worlds: a row of the table Reward.</summary>
    public string RewardID1 { get; } = Text(row, "@RewardID1");

    /// <summary>The reward in new types of worlds: a row of the table Reward.</summary>
    public string RewardID2 { get; } = Text(row, "@RewardID2");

    // ---------- not in use

    /// <summary>The player's progress. The server sends this in HeroWelfareRecord.</summary>
    public int Process { get; set; }

    /// <summary>Whether the player can collect the reward. The server sends this in HeroWelfareRecord.</summary>
    public HeroWelfareState mHeroWelfareState { get; set; }

    /// <summary>What the task counts: a number of <see cref="HeroTaskGoal"/>.</summary>
    public int TaskType { get; } = Int(row, "@TaskType");
}
