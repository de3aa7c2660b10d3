namespace Common;

/// <summary>
/// The experience that an army's heroes gain from training on a field. The client shows it before they march.
/// </summary>
public static class FieldTraining
{
    /// <summary>The stamina that a round costs each hero.</summary>
    public const int StaminaOfRound = 10;

    /// <summary>The maximum number of rounds in one march.</summary>
    public const int MaxRounds = 10;

    /// <summary>Returns how many rounds an army can do. Its most tired hero decides.</summary>
    public static int Rounds(float stamina) => Math.Clamp((int)stamina / StaminaOfRound, 0, MaxRounds);

    /// <summary>Returns the experience from one round. Better land and more soldiers bring more.</summary>
    /// <param name="minExperienceOfEras">The experience from the weakest land, for each era.</param>
    /// <param name="soldiersPerShare">The number of soldiers that doubles the experience, or 0 if the number of
    /// soldiers makes no difference.</param>
    public static int Experience(
        IReadOnlyList<int> minExperienceOfEras,
        int experiencePerLevel,
        int soldiersPerShare,
        int era,
        int level,
        int soldiers
    )
    {
        if (soldiers <= 0 || era < 0 || era >= minExperienceOfEras.Count)
            return 0;
        var experience = minExperienceOfEras[era] + experiencePerLevel * (level - WorkRules.MinFieldLevel);
        return soldiersPerShare < 1 ? experience : (int)(experience * ((float)soldiers / soldiersPerShare + 1));
    }
}
