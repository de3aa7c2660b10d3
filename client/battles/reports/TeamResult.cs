namespace Ordovan.GameLogic.UI;

/// <summary>What a team did in the fight, and how many soldiers it has left. The attack time is in seconds.</summary>
/// <param name="armyPos">The hero's position, numbered like <see cref="HeroFrame.mIndex"/>.</param>
public sealed record TeamResult(int armyPos, int soliderCount)
{
    public bool isDead { get; init; }
    public int loseSoliderCountSum { get; init; }
    public int wounderSoliderCountSum { get; init; }
    public int restoreSoliderCountSum { get; init; }
    public int comAtkDamageSum { get; init; }
    public int teamSkillCountSum { get; init; }
    public float attackTimeSum { get; init; }
}
