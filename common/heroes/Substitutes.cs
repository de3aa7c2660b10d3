namespace Common;

/// <summary>
/// What a player gets in place of heroes and stars after collecting all of them. The server gives it, and windows show
/// it.
/// </summary>
public static class Substitutes
{
    public const string ForHero = "Skill1002";
    public const string ForStar = "SuperUpgradeFragment";
    public const int StarCount = 15;
}
