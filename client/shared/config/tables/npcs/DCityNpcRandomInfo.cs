namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The guards of a city that no player owns, by type and level of the city. If the table has no such row, all values
/// are 0.
/// </summary>
public sealed class DCityNpcRandomInfo(city_npc_randomInfo? row)
{
    public int ID { get; set; } = row?.ID ?? 0;

    /// <summary>The kind of city.</summary>
    public int Type { get; set; } = row?.Type ?? 0;
    public int Level { get; set; } = row?.Level ?? 0;

    /// <summary>The level of the guards' soldiers that the upgrade window of famous cities shows.</summary>
    public int SoldierLevel { get; set; } = row?.SoldierLevel ?? 0;

    /// <summary>How many armies attackers have to fight, one after the other.</summary>
    public int Count { get; set; } = row?.Count ?? 0;

    /// <summary>The army that guards the city. Only the first entry is used.</summary>
    public CityNpcPropertyInfo[]? Arrays { get; set; } = row?.Arrays;
}
