namespace Common;

/// <summary>Groups of <see cref="CityType"/>.</summary>
public static class CityTypes
{
    /// <summary>
    /// Returns whether this is a wonder with a picture of its own. False for <see
    /// cref="CityType.CONF_CITY_TYPE_WONDER"/>, which no place has yet.
    /// </summary>
    public static bool IsWonder(this CityType type) => AreaKind.IsWonder((int)type);

    /// <summary>Returns whether this is any building of an alliance on the map, such as a fort or a beacon.</summary>
    public static bool IsFort(this CityType type) =>
        type is >= CityType.CONF_CITY_TYPE_MIN and <= CityType.CONF_CITY_TYPE_ALLIANCE_MAX;

    /// <summary>
    /// Returns whether this is a building on the map that belongs to no alliance: one of a player or of robbers, a
    /// singularity or a trade house.
    /// </summary>
    public static bool IsPrivateBuilding(this CityType type) =>
        type is >= CityType.CONF_CITY_TYPE_PERSONAL_MIN and <= CityType.CONF_CITY_TYPE_PERSONAL_Max;
}
