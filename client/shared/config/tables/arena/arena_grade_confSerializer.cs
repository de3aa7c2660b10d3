using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The grades of the arena, with the points that each needs and its rewards.</summary>
public sealed class arena_grade_confSerializer : Serializer<arena_grade_confInfo>, ITableFile
{
    public static string FileName => "arena_grade_conf";

    public arena_grade_confInfo[]? GetArenaGradeConfInfos() => mArrays;

    // ---------- not in use

    Dictionary<int, arena_grade_confInfo>? byGradeID;

    public arena_grade_confInfo? GetArenaGradeConfInfo(int GradeID) =>
        mArrays.Find(ref byGradeID, GradeID, static row => row.GradeID);
}

[MemoryPackable]
public sealed partial class arena_grade_confInfo
{
    public int GradeID { get; set; }
    public string Name { get; set; } = "";
    public int BaseScore { get; set; }
    public int DailyScore { get; set; }
    public string Reward { get; set; } = "";
    public string NPCPack { get; set; } = "";
    public string RecoverCard { get; set; } = "";
    public float ScoreRatio { get; set; }
    public int PlayLevel { get; set; }
    public int HeroTroops { get; set; }
    public string Des { get; set; } = "";
}
