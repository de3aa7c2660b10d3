namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The guards of a city or other place that no player owns. If the table has no row for its kind and level, all values
/// are 0.
/// </summary>
public sealed class DCityNpcRandomInfo(city_npc_randomInfo? row)
{
    public int ID { get; set; } = row?.ID ?? 0;

    /// <summary>
    /// The level of the guards' soldiers. Only the upgrade window of famous cities and wonders uses it.
    /// </summary>
    public int SoldierLevel { get; set; } = row?.SoldierLevel ?? 0;

    /// <summary>How many armies attackers have to fight, one after the other.</summary>
    public int Count { get; set; } = row?.Count ?? 0;

    // ---------- not in use

    /// <summary>The kind of place that is guarded, such as a city or wonder, as in the enum CityType.</summary>
    public int Type { get; set; } = row?.Type ?? 0;

    public int Level { get; set; } = row?.Level ?? 0;

    /// <summary>The army that guards the city or other place. Only the first entry is used.</summary>
    public CityNpcPropertyInfo[]? Arrays { get; set; } = row?.Arrays;
}
