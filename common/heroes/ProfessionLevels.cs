namespace Common;

/// <summary>The limit for the levels of heroes in their profession. It grows with the player's level.</summary>
public static class ProfessionLevels
{
    /// <summary>
    /// Returns the highest level that the player's heroes can reach. From the last step on there is no limit.
    /// </summary>
    /// <param name="steps">The player levels at which the limit is raised to the given level of heroes, in rising
    /// order. Before each of them, the limit is one lower.</param>
    public static int HighestFor(int playerLevel, IReadOnlyList<(int PlayerLevel, int HeroLevel)> steps)
    {
        if (steps.Count == 0)
            return 0;
        if (playerLevel >= steps[^1].PlayerLevel)
            return int.MaxValue;
        var step = steps.First(step => step.PlayerLevel >= playerLevel);
        return step.PlayerLevel == playerLevel ? step.HeroLevel : step.HeroLevel - 1;
    }
}
