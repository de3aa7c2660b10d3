using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The daily tasks that give vitality points.</summary>
public sealed class VitalityTaskSerializer : Serializer<VitalityTaskInfo>, ITableFile
{
    public static string FileName => "VitalityTask";

    public VitalityTaskInfo[]? GetData() => mArrays;

    /// <summary>The vitality points that a player gets for doing all tasks of a day.</summary>
    public float MaxValue => mArrays.Index(static row => row.ID).Values.Sum(row => row.MaxCount * row.Value);

    // ---------- not in use

    Dictionary<int, VitalityTaskInfo>? byID;

    public VitalityTaskInfo? GetVitalityTaskInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class VitalityTaskInfo
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
    public int Value { get; set; }
    public int SortType { get; set; }
    public string VitalityName { get; set; } = "";
    public string VitalityDes { get; set; } = "";
    public LocalType Local { get; set; }
    public string TargetPos { get; set; } = "";
    public int CloseActivityPanel { get; set; }
    public List<SS_ItemInfo> Params { get; set; } = [];
}

/// <summary>Where a task leads when the player clicks its link.</summary>
public enum LocalType
{
    OpenCDialogPanel = -1,
    None = 0,
    LocalInner = 1,
    LocalWorld = 2,
    OpenPanel = 3,
    LocalInnerOpenPanel = 4,
    LocalWorldOpenPanel = 5,
    LocalWorldTip = 6,
    LocalOperationActivity = 7,
}
