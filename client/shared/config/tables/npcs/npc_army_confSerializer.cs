using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The armies that the game controls, such as guards and the opponents in challenges.</summary>
public sealed class npc_army_confSerializer : Serializer<npc_army_confInfo>, ITableFile
{
    public static string FileName => "npc_army_conf";

    Dictionary<int, npc_army_confInfo>? byID;

    public npc_army_confInfo? GetNpcArmy(int ArmyID) => mArrays.Find(ref byID, ArmyID, static row => row.ID);
}

/// <summary>An army that the game controls.</summary>
[MemoryPackable]
public sealed partial class npc_army_confInfo
{
    public int ID { get; set; }
    public int FormationID { get; set; }

    /// <summary>The heroes of the army.</summary>
    public PropertyInfo[] Arrays { get; set; } = [];

    /// <summary>The level of the first hero.</summary>
    public int Level => Arrays.FirstOrDefault()?.Level ?? 0;

    /// <summary>The number of soldiers in the whole army.</summary>
    public int Soliders => Arrays.Sum(hero => hero.Soliders);
}
