namespace Common;

/// <summary>
/// The levels of heroes, and the experience for them. A full bar brings the next level. At the highest level it stays
/// full, and further experience is lost.
/// </summary>
public static class HeroLevels
{
    /// <summary>The level from which on a hero can change formations.</summary>
    public const int ChangesFormation = 61;

    /// <summary>The type of the rows in the table "PropAffect" that say what a new star brings.</summary>
    public const int StarBonus = 2;

    /// <summary>
    /// Returns the colour of the books that raise a hero's skill. Heroes of the best two colours use the same.
    /// </summary>
    public static int TreatiseColor(int hero) => Math.Min(hero, 5);

    /// <summary>Returns a hero's level and experience after all full bars have been turned into levels.</summary>
    /// <param name="exp">The experience in the bar, together with what the hero has just gained.</param>
    /// <param name="maxLevel">The highest level that the hero can reach now.</param>
    /// <param name="experienceOfLevel">Returns the experience that fills the bar of a level.</param>
    public static (int Level, long Exp) Gain(int level, long exp, int maxLevel, Func<int, long> experienceOfLevel)
    {
        while (level < maxLevel && experienceOfLevel(level) > 0 && exp >= experienceOfLevel(level))
        {
            exp -= experienceOfLevel(level);
            level++;
        }
        return (level, Math.Min(exp, experienceOfLevel(level)));
    }
}
