using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The animations and sounds that people in the city can play.</summary>
public sealed class NpcActionSerializer : Serializer<NpcActionInfo>, ITableFile
{
    public static string FileName => "NpcAction";

    Dictionary<int, NpcActionInfo>? byID;

    public NpcActionInfo? GetNpcAction(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class NpcActionInfo
{
    public int ID { get; set; }
    public int Type { get; set; }
    public string Params { get; set; } = "";
}
