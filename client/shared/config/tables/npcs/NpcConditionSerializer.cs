using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The conditions under which people in the city act: after some time, at a place, or when clicked.</summary>
public sealed class NpcConditionSerializer : Serializer<NpcConditionInfo>, ITableFile
{
    public static string FileName => "NpcCondition";

    Dictionary<int, NpcConditionInfo>? byID;

    public NpcConditionInfo? GetNpcCondition(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class NpcConditionInfo
{
    public int ID { get; set; }
    public int Type { get; set; }
    public string Params { get; set; } = "";
}
