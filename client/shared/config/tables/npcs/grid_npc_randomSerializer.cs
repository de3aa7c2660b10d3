using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The game's guards of fields and treasures, by their kind and level.</summary>
public sealed class grid_npc_randomSerializer : Serializer<grid_npc_randomInfo>, ITableFile
{
    public static string FileName => "grid_npc_random";

    Dictionary<(int Type, int Level), grid_npc_randomInfo>? byTypeLevel;

    public grid_npc_randomInfo? GetInfo(int type, int level) =>
        mArrays.Find(ref byTypeLevel, (type, level), static row => (row.Type, row.Level));

    public int GetConfigId(int type, int level) => GetInfo(type, level)?.Arrays.FirstOrDefault()?.Config ?? 0;

    // ---------- not in use

    public int GetCount(int type, int level) => GetInfo(type, level)?.Count ?? 0;
}

/// <summary>The guards of one kind and level of fields or treasures.</summary>
[MemoryPackable]
public sealed partial class grid_npc_randomInfo
{
    public int ID { get; set; }

    /// <summary>The kind of field, as ResType in the table ResourcesBlock.</summary>
    public int Type { get; set; }
    public int Level { get; set; }

    /// <summary>Not in use: the level of the guards' soldiers.</summary>
    public int SoldierLevel { get; set; }

    /// <summary>The number of guarding armies in the client's forecast. On the server it is always one.</summary>
    public int Count { get; set; }

    /// <summary>The army that guards the place. Only the first entry is used.</summary>
    public NPCPropertyInfo[] Arrays { get; set; } = [];
}

/// <summary>An army that can guard a field or treasure.</summary>
[MemoryPackable]
public sealed partial class NPCPropertyInfo
{
    /// <summary>The army's id in the table npc_army_conf.</summary>
    public int Config { get; set; }

    /// <summary>Not in use: how likely the army is, relative to the others.</summary>
    public int Weight { get; set; }
}
