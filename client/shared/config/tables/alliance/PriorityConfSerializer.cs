using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The rights that an office in an alliance can have, one bit each.</summary>
public sealed class PriorityConfSerializer : Serializer<PriorityConfInfo>, ITableFile
{
    public static string FileName => "PriorityConf";

    public PriorityConfInfo[]? Prioritis => mArrays;

    public static bool HasPriority(int nPriority, int priorityID) => (nPriority & 1 << priorityID) != 0;

    public List<string> PriorityNamesByInt(int nPriority) =>
        mArrays.All(nPriority, static (row, rights) => HasPriority(rights, row.PriorityID)).ConvertAll(row => row.Desc);
}

[MemoryPackable]
public sealed partial class PriorityConfInfo
{
    public int ID { get; set; }
    public int PriorityID { get; set; }
    public int LvLimit { get; set; }
    public int PriorityType { get; set; }
    public string Desc { get; set; } = "";
}
