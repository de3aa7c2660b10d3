using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>What the people in the city do: the actions of each person and the conditions for them.</summary>
public sealed class NpcAIConfSerializer : Serializer<NpcAIConfInfo>, ITableFile
{
    public static string FileName => "NpcAIConf";

    Dictionary<int, NpcAIConfInfo>? byID;

    public NpcAIConfInfo? GetNpcAIConfInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class NpcAIConfInfo
{
    public int ID { get; set; }
    public List<int> Conditions { get; set; } = [];
    public List<int> Actions { get; set; } = [];
}
