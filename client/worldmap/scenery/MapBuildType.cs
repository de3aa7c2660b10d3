namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The kind of place that decides about its picture. Buildings use the number of their <see cref="CityType"/>.
/// </summary>
public enum MapBuildType
{
    None = -1,
    MapFortress = 0,
    MapCity = 1,
    IslandCity = 2,

    /// <summary>A bridge or a harbour. The land itself shows it, so only its names are drawn.</summary>
    Crossing = 17,
    Fortress_1 = 31,
    Fortress_10 = 40,
    Wonders_1 = 41,
    Wonders_10 = 50,
    BigTreasure = 60,
}
