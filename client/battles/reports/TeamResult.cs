namespace Ordovan.GameLogic.UI;

/// <summary>
/// The result of a fight for one team: its actions, and the soldiers that it has left. The attack time is in seconds.
/// </summary>
/// <param name="armyPos">The hero's position, numbered like <see cref="HeroFrame.mIndex"/>.</param>
public sealed record TeamResult(int armyPos, int soliderCount)
{
    public bool isDead { get; init; }

    /// <summary>The number of soldiers that the team has lost, including those who were healed later.</summary>
    public int loseSoliderCountSum { get; init; }

    /// <summary>The number of lost soldiers who are only wounded.</summary>
    public int wounderSoliderCountSum { get; init; }

    /// <summary>The number of lost soldiers who were healed during the fight.</summary>
    public int restoreSoliderCountSum { get; init; }

    /// <summary>The damage that the team has done.</summary>
    public int comAtkDamageSum { get; init; }

    /// <summary>How often the team has used skills.</summary>
    public int teamSkillCountSum { get; init; }
    public float attackTimeSum { get; init; }
}
