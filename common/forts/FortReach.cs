namespace Common;

/// <summary>
/// Rules for how far the buildings of an alliance reach: how far the armies in a fort can march together, and at what
/// distance catapults and beacons work.
/// </summary>
public static class FortReach
{
    /// <summary>The kind of fort from which armies can march together farther than from others.</summary>
    public const int WarFort = (int)CityType.CONF_CITY_TYPE_WAR_FORT;

    /// <summary>The distance in tiles that a catapult can shoot.</summary>
    public const int CatapultRange = 150;

    /// <summary>
    /// Returns the name of the game setting with the range of a building in tiles. War forts have a setting of their
    /// own.
    /// </summary>
    public static string Setting(int kind) => kind == WarFort ? "GuildWarFortDistance" : "AllianceWarFortDistance";

    /// <summary>
    /// Returns the level that a fort needs to send its armies out together. It is higher if the target belongs to
    /// somebody outside of the alliance.
    /// </summary>
    public static int LevelFor(bool isForeign) => isForeign ? 2 : 1;

    /// <summary>Returns the distance between two tiles as the crow flies, rounded down.</summary>
    public static int Distance((int X, int Y) from, (int X, int Y) to) =>
        (int)MathF.Sqrt((from.X - to.X) * (from.X - to.X) + (from.Y - to.Y) * (from.Y - to.Y));

    public static bool IsInReach((int X, int Y) from, (int X, int Y) to, int reach) => Distance(from, to) <= reach;
}
