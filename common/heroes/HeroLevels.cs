namespace Common;

/// <summary>
/// The levels and stars of heroes, and the experience for levels. A full bar brings the next level. At the level cap it
/// stays full, and further experience is lost.
/// </summary>
public static class HeroLevels
{
    /// <summary>The lowest level at which a hero can improve a formation. Some formations need a higher one.</summary>
    public const int MinForFormations = 61;

    /// <summary>The type of the rows in the table "PropAffect" that say what a new star brings.</summary>
    public const int StarBonus = 2;

    /// <summary>Returns how many stars heroes of this quality can have.</summary>
    public static int MaxStars(int color) => color;

    /// <summary>Returns whether a hero has all stars, which they need for evolving.</summary>
    public static bool HasAllStars(int stars, int color) => stars >= MaxStars(color);

    /// <summary>
    /// Returns the quality of the treatises that raise a hero's skill. Great heroes and the best ones use the same.
    /// </summary>
    public static int TreatiseColor(int heroColor) => Math.Min(heroColor, HeroQuality.Great);

    /// <summary>
    /// Returns the price of a skill's next level, or null at the highest level, whose row in the table
    /// "HeroSkillUpgrade" isn't used.
    /// </summary>
    /// <param name="rowOf">Returns the table's row for a level, or null if there is none.</param>
    public static TRow? SkillUpgrade<TRow>(int level, Func<int, TRow?> rowOf)
        where TRow : class => rowOf(level + 1) is null ? null : rowOf(level);

    /// <summary>
    /// Returns whether a hero can't gain any more experience. At the level cap this is so when the bar is full.
    /// </summary>
    /// <param name="maxExp">The experience that fills the bar of the level.</param>
    public static bool IsFull(int level, int cap, long exp, long maxExp) => level >= cap && exp >= maxExp;

    /// <summary>
    /// Returns whether a seal can raise a hero's level cap now: the hero must have reached the cap, and the era must
    /// allow a higher one.
    /// </summary>
    /// <param name="eraLimit">The highest level of heroes in this era.</param>
    public static bool CanRaiseCap(int level, int cap, int eraLimit) => level >= cap && cap < eraLimit;

    /// <summary>Returns a hero's level and experience after all full bars have been turned into levels.</summary>
    /// <param name="exp">The experience in the bar, together with what the hero has just gained.</param>
    /// <param name="cap">The hero's level cap.</param>
    /// <param name="experienceOfLevel">Returns the experience that fills the bar of a level.</param>
    public static (int Level, long Exp) Gain(int level, long exp, int cap, Func<int, long> experienceOfLevel)
    {
        while (level < cap && experienceOfLevel(level) > 0 && exp >= experienceOfLevel(level))
        {
            exp -= experienceOfLevel(level);
            level++;
        }
        return (level, Math.Min(exp, experienceOfLevel(level)));
    }
}
