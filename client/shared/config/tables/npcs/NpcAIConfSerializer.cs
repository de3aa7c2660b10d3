using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The actions of the people in the city, with the conditions for them.</summary>
public sealed class NpcAIConfSerializer : Serializer<NpcAIConfInfo>, ITableFile
{
    public static string FileName => "NpcAIConf";

    Dictionary<int, NpcAIConfInfo>? byID;

    public NpcAIConfInfo? GetNpcAIConfInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>The actions that a person in the city takes under certain conditions.</summary>
[MemoryPackable]
public sealed partial class NpcAIConfInfo
{
    /// <summary>The person's id in the table Npc.</summary>
    public int ID { get; set; }

    /// <summary>The ids of the conditions in the table NpcCondition. All must be met.</summary>
    public List<int> Conditions { get; set; } = [];

    /// <summary>The ids of the actions in the table NpcAction.</summary>
    public List<int> Actions { get; set; } = [];
}
