using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class SystemBroadCastSerializer : Serializer<SystemBroadCastInfo>, ITableFile
{
    public static string FileName => "SystemBroadCast";

    Dictionary<string, SystemBroadCastInfo>? byID;

    public SystemBroadCastInfo? GetSystemBroadCastInfo(string? key) =>
        mArrays.Find(ref byID, key, static row => row.ID);

    /// <summary>
    /// Creates a broadcast of the game's staff, which has no row. <paramref name="gmccStr"/> holds priority, count and
    /// seconds.
    /// </summary>
    public static SystemBroadCastInfo GetGMCCBroadCastInfo(string id, string gmccStr) =>
        gmccStr.Split(',') is [var priority, var count, var timer]
            ? new(id, Tolerant.Int(priority), Tolerant.Int(count), Tolerant.Int(timer))
            : new(id, (int)PriorityEnum.Lower, 2, 3);
}

[MemoryPackable]
public sealed partial class SystemBroadCastInfo
{
    public string ID { get; set; } = "";
    public PriorityEnum Priority { get; set; }
    public int Count { get; set; }
    public int Timer { get; set; }

    [MemoryPackConstructor]
    public SystemBroadCastInfo() { }

    public SystemBroadCastInfo(string id, int priority, int count, int ti)
    {
        ID = id;
        Priority = (PriorityEnum)priority;
        Count = count;
        Timer = ti;
    }
}

public enum PriorityEnum
{
    Highest,
    Higher,
    High,
    Normal,
    Low,
    Lower,
    Lowest,
}
