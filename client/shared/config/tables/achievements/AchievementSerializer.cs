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

[MemoryPackable]
public sealed partial class AchievementInfo
{
    public int AchievementID { get; set; }
    public int Stage { get; set; }
    public string Desc { get; set; } = "";
    public int AwardID { get; set; }
    public long Progress { get; set; }
}
