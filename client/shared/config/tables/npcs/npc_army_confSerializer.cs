using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>NPC armies: guards, challenges and treasure guards.</summary>
public sealed class npc_army_confSerializer : Serializer<npc_army_confInfo>, ITableFile
{
    public static string FileName => "npc_army_conf";

    Dictionary<int, npc_army_confInfo>? byID;

    public npc_army_confInfo? GetNpcArmy(int ArmyID) => mArrays.Find(ref byID, ArmyID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class npc_army_confInfo
{
    public int ID { get; set; }
    public int FormationID { get; set; }
    public PropertyInfo[] Arrays { get; set; } = [];

    public int Level => Arrays.FirstOrDefault()?.Level ?? 0;
    public int Soliders => Arrays.Sum(hero => hero.Soliders);
}
