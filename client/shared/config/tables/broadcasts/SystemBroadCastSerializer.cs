using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The announcements at the top of the screen: how important each kind is, how often it is shown, and for how long.
/// </summary>
public sealed class SystemBroadCastSerializer : Serializer<SystemBroadCastInfo>, ITableFile
{
    public static string FileName => "SystemBroadCast";

    Dictionary<string, SystemBroadCastInfo>? byID;

    public SystemBroadCastInfo? GetSystemBroadCastInfo(string? key) =>
        mArrays.Find(ref byID, key, static row => row.ID);

    /// <summary>
    /// Returns how an announcement by the game's staff is shown, which has no row in the table. <paramref
    /// name="gmccStr"/> contains the priority, how often it is shown, and for how many seconds.
    /// </summary>
    public static SystemBroadCastInfo GetGMCCBroadCastInfo(string id, string gmccStr) =>
        gmccStr.Split(',') is [var priority, var count, var seconds]
            ? new(id, Tolerant.Int(priority), Tolerant.Int(count), Tolerant.Int(seconds))
            : new(id, (int)PriorityEnum.Lower, count: 2, seconds: 3);
}

/// <summary>How one kind of announcement at the top of the screen is shown.</summary>
[MemoryPackable]
public sealed partial class SystemBroadCastInfo
{
    public string ID { get; set; } = "";
    public PriorityEnum Priority { get; set; }

    /// <summary>How often the announcement is shown.</summary>
    public int Count { get; set; }

    /// <summary>The number of seconds for which an announcement that doesn't scroll is shown.</summary>
    public int Timer { get; set; }

    [MemoryPackConstructor]
    public SystemBroadCastInfo() { }

    public SystemBroadCastInfo(string id, int priority, int count, int seconds)
    {
        ID = id;
        Priority = (PriorityEnum)priority;
        Count = count;
        Timer = seconds;
    }
}

/// <summary>How important an announcement is. Players see more important ones first.</summary>
public enum PriorityEnum
{
    /// <summary>The announcement is shown first, and doesn't scroll.</summary>
    Highest,
    Higher,
    High,
    Normal,
    Low,
    Lower,
    Lowest,
}
