namespace Common;

/// <summary>What hero tasks count: the column "TaskType" of the table "HeroWelfare".</summary>
public enum HeroTaskGoal
{
    /// <summary>The task counts new heroes.</summary>
    Heroes = 1,

    /// <summary>The task counts heroes whom the player has won over in the pub.</summary>
    HeroesFromPub = 2,
    Levels = 3,
    Stars = 4,
    SkillLevels = 5,
}
