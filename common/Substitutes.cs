namespace Common;

/// <summary>What comes in the place of heroes and stars once the player has them all. The server gives it, and windows offer it.</summary>
public static class Substitutes
{
    public const string ForHero = "Skill1002", ForStar = "SuperUpgradeFragment";
    public const int StarCount = 15;
}
