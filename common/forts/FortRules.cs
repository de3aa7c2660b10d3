namespace Common;

/// <summary>
/// Rules for the buildings of alliances on the map. All of them are called forts here, also beacons and catapults.
/// </summary>
public static class FortRules
{
    // The text keys of refusals.
    public const string Gone = "Fort_Gone";
    public const string NeedsGoods = "Fort_BringGoods";
    public const string NeedsAllianceLevel = "UI_AllianceLvUnlock";
    public const string HasAllOfKind = "Fort_Enough";
    public const string NobodyReady = "Fort_NobodyReady";

    /// <summary>
    /// The price in alliance orders for an action with all armies of a fort: sending them out together, or filling them
    /// up with soldiers.
    /// </summary>
    public const int OrdersPerAction = 1;

    /// <summary>
    /// Returns the name of the game setting with the range of a building in tiles: how far the armies in a fort can
    /// march together, or how far a beacon works. In spite of their names, "GuildWarFortDistance" is for war forts, and
    /// "AllianceWarFortDistance" for ordinary forts and beacons.
    /// </summary>
    public static string RangeSetting(CityType kind) =>
        kind == CityType.CONF_CITY_TYPE_WAR_FORT ? "GuildWarFortDistance" : "AllianceWarFortDistance";

    /// <summary>
    /// Returns the level that a fort needs for a group march. It is higher if the target belongs to somebody outside
    /// of the alliance.
    /// </summary>
    public static int LevelToMarch(bool againstOthers) => againstOthers ? 2 : 1;

    /// <summary>Returns the distance between two tiles as the crow flies, rounded down.</summary>
    public static int Distance((int X, int Y) from, (int X, int Y) to) =>
        (int)MathF.Sqrt((from.X - to.X) * (from.X - to.X) + (from.Y - to.Y) * (from.Y - to.Y));

    /// <summary>
    /// Returns how much a building of this level can store of each resource, or how many reserves of each class of
    /// soldiers.
    /// </summary>
    public static int Capacity(int level, bool ofReserves) => level * (ofReserves ? 20_000 : 200_000);
}
