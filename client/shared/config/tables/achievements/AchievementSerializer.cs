using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The achievements. Each row is one stage, with the progress that it needs and its reward.</summary>
public sealed class AchievementSerializer : Serializer<AchievementInfo>, ITableFile
{
    public static string FileName => "Achievement";

    Dictionary<(int AchievementID, int Stage), AchievementInfo>? byAchievementIDStage;

    public AchievementInfo? GetAchievementInfoByID(int id, int stage) =>
        mArrays.Find(ref byAchievementIDStage, (id, stage), static row => (row.AchievementID, row.Stage));
}

/// <summary>One stage of an achievement.</summary>
[MemoryPackable]
public sealed partial class AchievementInfo
{
    public int AchievementID { get; set; }

    /// <summary>The stage of the achievement, from 1. Each has its own reward.</summary>
    public int Stage { get; set; }

    /// <summary>The text key of the achievement's description.</summary>
    public string Desc { get; set; } = "";

    /// <summary>The reward for this stage, as an id in the table Reward.</summary>
    public int AwardID { get; set; }

    /// <summary>The progress that the player needs for this stage.</summary>
    public long Progress { get; set; }
}
