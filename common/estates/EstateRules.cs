namespace Common;

/// <summary>
/// Rules for estates, which are buildings on a player's land outside of the city. <see cref="BuildSite"/> says how much
/// room they need.
/// </summary>
public static class EstateRules
{
    // The text keys of refusals.
    public const string NeedsCastle = "PersonBuilding17"; // "Needs castle level {0}."
    public const string Busy = "UIEstate_Busy";
    public const string HasAllOfGroup = "UIEstate_Enough";

    /// <summary>Returns whether a kind of building can stand on this land.</summary>
    /// <param name="land">The land's resource, 0 for open ground, and its level.</param>
    /// <param name="neededLevels">The possible levels of the land. Empty for all.</param>
    public static bool IsSuitableLand((int Resource, int Level) land, int neededResource, List<int> neededLevels) =>
        land.Resource == neededResource && (neededLevels.Count == 0 || neededLevels.Contains(land.Level));

    /// <summary>
    /// Returns the level that the current or next work on a building leads to, or null if it can't be upgraded.
    /// </summary>
    /// <param name="level">The current level, 0 for a building that isn't finished yet.</param>
    /// <param name="levels">The levels of this kind of building, beginning with the lowest.</param>
    public static TLevel? FindNextLevel<TLevel>(
        int level,
        bool canLevelUp,
        IEnumerable<TLevel> levels,
        Func<TLevel, int> numberOf
    )
        where TLevel : class
    {
        // Some buildings, such as farms, begin with a higher level than 1.
        if (level == 0)
            return levels.FirstOrDefault();
        return canLevelUp ? levels.FirstOrDefault(next => numberOf(next) == level + 1) : null;
    }

    /// <summary>Returns how many buildings of a group, such as farms and mines, a player can have.</summary>
    /// <param name="basicNumber">The number that every player can have.</param>
    /// <param name="levelsPerBuilding">The number of levels of the player that allow one more building, or 0 if the
    /// player's level doesn't count.</param>
    /// <param name="ranksPerBuilding">The number of ranks of nobility above rank 2 that allow one more building, or 0
    /// if the rank doesn't count.</param>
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
