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

/// <summary>A grade of the arena.</summary>
[MemoryPackable]
public sealed partial class arena_grade_confInfo
{
    public int GradeID { get; set; }

    /// <summary>The text key of the grade's name.</summary>
    public string Name { get; set; } = "";

    /// <summary>The score that players of the grade below need to rise to this grade.</summary>
    public int BaseScore { get; set; }

    /// <summary>
    /// The score that players need in a day to stay in the grade. Those who don't fight on that day stay, too.
    /// </summary>
    public int DailyScore { get; set; }

    /// <summary>The rewards by victories in a day, as victories:reward; 0 victories for the daily reward.</summary>
    public string Reward { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string NPCPack { get; set; } = "";

    /// <summary>The card that gives an army new soldiers, as card:soldiers:price in arena points.</summary>
    public string RecoverCard { get; set; } = "";

    /// <summary>
    /// The factor that turns the attack and defence of an army's heroes into the basic points for beating it.
    /// </summary>
    public float ScoreRatio { get; set; }

    /// <summary>
    /// The level at which all heroes of players fight in this grade. Heroes of NPC armies have levels of their own.
    /// </summary>
    public int PlayLevel { get; set; }

    /// <summary>The full number of soldiers that each hero of a player leads in this grade.</summary>
    public int HeroTroops { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Des { get; set; } = "";
}
