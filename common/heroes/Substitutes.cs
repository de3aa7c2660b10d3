namespace Common;

/// <summary>The items that a player gets in place of heroes and stars after collecting all of them.</summary>
public static class Substitutes
{
    /// <summary>
    /// The id of the item that a player gets instead of a hero when there are no new heroes left to win.
    /// </summary>
    public const string ForHero = "Skill1002";

    /// <summary>
    /// The item id of the fragments that a player gets instead of a star card when none of their great heroes needs
    /// one.
    /// </summary>
    public const string ForStar = "SuperUpgradeFragment";

    /// <summary>The number of fragments that a player gets instead of a star card.</summary>
    public const int StarCount = 15;
}
