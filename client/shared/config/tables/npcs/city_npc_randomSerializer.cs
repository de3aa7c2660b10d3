using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The guards of cities and other places that no player owns, by the kind and level of the place.</summary>
public sealed class city_npc_randomSerializer : Serializer<city_npc_randomInfo>, ITableFile
{
    public static string FileName => "city_npc_random";

    Dictionary<(int Type, int Level), city_npc_randomInfo>? byTypeLevel;

    public city_npc_randomInfo? GetInfo(int type, int level) =>
        mArrays.Find(ref byTypeLevel, (type, level), static row => (row.Type, row.Level));

    public int GetConfigId(int type, int level) => GetInfo(type, level)?.Arrays.FirstOrDefault()?.Config ?? 0;

    // ---------- not in use

    public int GetCount(int type, int level) => GetInfo(type, level)?.Count ?? 0;
}

/// <summary>The guards of one kind and level of cities or other places.</summary>
[MemoryPackable]
public sealed partial class city_npc_randomInfo
{
    public int ID { get; set; }

    /// <summary>The kind of place that is guarded, such as a city or wonder, as in the enum CityType.</summary>
    public int Type { get; set; }
    public int Level { get; set; }

    /// <summary>
    /// The level of the guards' soldiers. Only the upgrade window of famous cities and wonders uses it.
    /// </summary>
    public int SoldierLevel { get; set; }

    /// <summary>How many armies attackers have to fight, one after the other.</summary>
    public int Count { get; set; }

    /// <summary>The army that guards the city or other place. Only the first entry is used.</summary>
    public CityNpcPropertyInfo[] Arrays { get; set; } = [];
}

/// <summary>An army that can guard a city or another place.</summary>
[MemoryPackable]
public sealed partial class CityNpcPropertyInfo
{
    /// <summary>The army's id in the table npc_army_conf.</summary>
    public int Config { get; set; }

    // ---------- not in use

    /// <summary>How likely the army is, relative to the others.</summary>
    public int Weight { get; set; }
}
