namespace Common;

/// <summary>
/// Rules for what players can build on their own land outside of the city. The client's window and the server both use
/// them.
/// </summary>
public static class EstateRules
{
    /// <summary>The level that a field must have to be built on. The building begins one level above it.</summary>
    const int RichFieldLevel = 6;

    /// <summary>
    /// The highest number of a resource whose land counts as a field. Fields have the numbers 1 to 4.
    /// </summary>
    const int LastField = 4;

    /// <summary>
    /// Returns whether the land of a tile can be built on. A field must have the level <see cref="RichFieldLevel"/>,
    /// and other land can have any level.
    /// </summary>
    public static bool IsSite(int resource, int level) => resource is < 1 or > LastField || level == RichFieldLevel;

    /// <summary>
    /// Returns the level at which a new building begins: on a rich field one above the level of that field, otherwise
    /// the lowest level of its kind.
    /// </summary>
    public static int FirstLevel(int land, int lowest) => land < RichFieldLevel ? lowest : land + 1;

    /// <summary>Returns how many buildings of a kind a player can have.</summary>
    /// <param name="basicNumber">The number that every player can have.</param>
    /// <param name="levelsPerBuilding">The number of levels that allow one more building, or 0 if levels don't
    /// count.</param>
    /// <param name="ranksPerBuilding">The number of ranks above the second that allow one more building, or 0 if ranks
    /// don't count.</param>
    public static int MaxBuildings(
        int basicNumber,
        float levelsPerBuilding,
        float ranksPerBuilding,
        int level,
        int rank
    )
    {
        const int firstRank = 2;
        var forLevel = levelsPerBuilding == 0 ? 0 : (int)Math.Floor(level / levelsPerBuilding);
        var forRank = ranksPerBuilding == 0 ? 0 : (int)Math.Floor((rank - firstRank) / ranksPerBuilding);
        return basicNumber + forLevel + Math.Max(0, forRank);
    }
}
