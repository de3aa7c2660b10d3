using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The daily tasks that give vitality points.</summary>
public sealed class VitalityTaskSerializer : Serializer<VitalityTaskInfo>, ITableFile
{
    public static string FileName => "VitalityTask";

    public VitalityTaskInfo[]? GetData() => mArrays;

    // ---------- not in use

    /// <summary>The vitality points that a player gets for doing all tasks of a day.</summary>
    public float MaxValue => mArrays.Index(static row => row.ID).Values.Sum(row => row.MaxCount * row.Value);

    Dictionary<int, VitalityTaskInfo>? byID;

    public VitalityTaskInfo? GetVitalityTaskInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>A daily task that gives vitality points.</summary>
[MemoryPackable]
public sealed partial class VitalityTaskInfo
{
    public int ID { get; set; }

    /// <summary>How often per day the task gives points.</summary>
    public int MaxCount { get; set; }

    /// <summary>The vitality points that the player gets each time they do the task.</summary>
    public int Value { get; set; }

    /// <summary>The place of the task in the list.</summary>
    public int SortType { get; set; }

    /// <summary>The text key of the task's name.</summary>
    public string VitalityName { get; set; } = "";

    /// <summary>The text key of the task's description.</summary>
    public string VitalityDes { get; set; } = "";

    /// <summary>The kind of place to which the button of the task takes the player.</summary>
    public LocalType Local { get; set; }

    /// <summary>
    /// The destination of the button, such as a plot of the city or a window. The format depends on Local.
    /// </summary>
    public string TargetPos { get; set; } = "";

    /// <summary>1 if the button also closes the activity window.</summary>
    public int CloseActivityPanel { get; set; }

    /// <summary>Whether the button also closes the activity window.</summary>
    [MemoryPackIgnore]
    public bool ClosesActivities => CloseActivityPanel == TableFlag.Yes;

    /// <summary>The arguments for the window that opens. The table has no such column.</summary>
    public List<SS_ItemInfo> Params { get; set; } = [];
}

/// <summary>
/// The kinds of places to which the button of a daily task can take the player. Other tasks use
/// <see cref="LocalTypeEnum"/>, where 3 has another meaning.
/// </summary>
public enum LocalType
{
    /// <summary>Not in use.</summary>
    OpenCDialogPanel = -1,
    None = 0,

    /// <summary>A plot of the city, where a window can open.</summary>
    LocalInner = 1,

    /// <summary>The player's main city on the world map.</summary>
    LocalWorld = 2,

    /// <summary>A window.</summary>
    OpenPanel = 3,

    /// <summary>The same as <see cref="LocalInner"/>.</summary>
    LocalInnerOpenPanel = 4,

    /// <summary>The player's main city on the world map, where a window opens.</summary>
    LocalWorldOpenPanel = 5,

    /// <summary>The player's main city on the world map, where the player reads a short message.</summary>
    LocalWorldTip = 6,

    /// <summary>A tab of the activity window.</summary>
    LocalOperationActivity = 7,
}
