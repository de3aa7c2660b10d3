namespace Common;

/// <summary>
/// Conditions for starting or raising a bond between heroes. The client shows them, and the server checks them.
/// </summary>
public static class BondRules
{
    public const int HighestLevel = 9;

    /// <summary>Returns whether the player's heroes meet the conditions for a level of a bond.</summary>
    /// <param name="neededHeroes">The heroes of the bond, and the stars that each must have.</param>
    /// <param name="heroOf">Returns the quality and the stars of a hero, or null if the player doesn't have
    /// them.</param>
    /// <param name="color">The quality of the hero whose bond is raised.</param>
    /// <param name="isNextLevel">Whether the level comes right after the one that the bond has now.</param>
    public static bool IsMet(
        IEnumerable<(string Hero, int Stars)> neededHeroes,
        Func<string, (int Color, int Stars)?> heroOf,
        int color,
        bool isNextLevel
    )
    {
        foreach (var (hero, stars) in neededHeroes)
        {
            if (heroOf(hero) is not { } owned)
                return false;
            if (owned.Stars < NeededStars(stars, owned.Color, color, isNextLevel))
                return false;
        }
        return true;
    }

    /// <summary>
    /// Returns the stars that a hero of the bond needs. For the next level, heroes of another quality need none.
    /// </summary>
    /// <param name="heroColor">The quality of the hero who needs the stars.</param>
    public static int NeededStars(int stars, int heroColor, int color, bool isNextLevel) =>
        isNextLevel && heroColor != color ? 0 : stars;
}
