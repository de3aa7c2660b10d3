using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The animations and sounds that people in the city can play.</summary>
public sealed class NpcActionSerializer : Serializer<NpcActionInfo>, ITableFile
{
    public static string FileName => "NpcAction";

    Dictionary<int, NpcActionInfo>? byID;

    public NpcActionInfo? GetNpcAction(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>An animation or sound of people in the city.</summary>
[MemoryPackable]
public sealed partial class NpcActionInfo
{
    public int ID { get; set; }

    /// <summary>0 for an animation, 1 for a sound.</summary>
    public int Type { get; set; }

    /// <summary>The name of the animation or sound.</summary>
    public string Params { get; set; } = "";
}
