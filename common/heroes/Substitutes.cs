namespace Common;

/// <summary>
/// What a player gets in place of heroes and stars after collecting all of them. The server gives it, and windows show
/// it.
/// </summary>
public static class Substitutes
{
    /// <summary>The id of the card that replaces a hero.</summary>
    public const string ForHero = "Skill1002";

    /// <summary>The item id of the fragments that replace a star.</summary>
    public const string ForStar = "SuperUpgradeFragment";

    /// <summary>The number of fragments that replace a star.</summary>
    public const int StarCount = 15;
}
