namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The kind of a place on the map, which decides about its picture. Buildings use the number of their <see
/// cref="CityType"/>.
/// </summary>
public enum MapBuildType
{
    None = -1,

    /// <summary>Not in use: a fort.</summary>
    MapFortress = 0,

    // All cities. The type of their area decides about the picture.
    MapCity = 1,
    IslandCity = 2,

    /// <summary>A bridge or a harbour. The land itself shows it, so only its names are drawn.</summary>
    Crossing = 17,

    // The names from Fortress_1 to Wonders_10 aren't in use.
    Fortress_1 = 31,
    Fortress_10 = 40,
    Wonders_1 = 41,
    Wonders_10 = 50,

    BigTreasure = 60,
}
