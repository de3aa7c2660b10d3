using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The conditions under which people in the city act: after some time, at a place, or when clicked.</summary>
public sealed class NpcConditionSerializer : Serializer<NpcConditionInfo>, ITableFile
{
    public static string FileName => "NpcCondition";

    Dictionary<int, NpcConditionInfo>? byID;

    public NpcConditionInfo? GetNpcCondition(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>A condition under which a person in the city acts.</summary>
[MemoryPackable]
public sealed partial class NpcConditionInfo
{
    public int ID { get; set; }

    /// <summary>0: repeatedly after some time, 1: at a position, 2: when the player clicks on the person.</summary>
    public int Type { get; set; }

    /// <summary>For type 0 the time in seconds, for type 1 the position.</summary>
    public string Params { get; set; } = "";
}
