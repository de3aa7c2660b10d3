namespace Common;

/// <summary>
/// The kind of an area: short names for the members of <see cref="CityType"/> that the generated world has. 1 to 5 are
/// cities of that level.
/// </summary>
public static class AreaKind
{
    // Ordinary cities have the numbers from the smallest to the largest.
    public const byte SmallestCity = (byte)CityType.CONF_CITY_TYPE_C_0;
    public const byte LargestCity = (byte)CityType.CONF_CITY_TYPE_C_4;
    public const byte FamousCity = (byte)CityType.CONF_CITY_TYPE_S;
    public const byte Mountain = (byte)CityType.CONF_CITY_TYPE_MOUNTAIN;
    public const byte River = (byte)CityType.CONF_CITY_TYPE_RIVER;
    public const byte Sea = (byte)CityType.CONF_CITY_TYPE_SEA;
    public const byte Bridge = (byte)CityType.CONF_CITY_TYPE_BRIDGE;
    public const byte Port = (byte)CityType.CONF_CITY_TYPE_PORT;
    public const byte FirstWonder = (byte)CityType.CONF_CITY_TYPE_WONDER_1;
    public const byte LastWonder = (byte)CityType.CONF_CITY_TYPE_WONDER_30;

    public static bool IsWonder(int kind) => kind is >= FirstWonder and <= LastWonder;

    /// <summary>
    /// Returns whether this is a famous city, or an ordinary city of the highest level. Such a city can stop marches
    /// that may pass the land around it.
    /// </summary>
    public static bool IsGreat(byte kind) => kind is >= LargestCity and <= FamousCity;
}
