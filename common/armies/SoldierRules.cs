namespace Common;

/// <summary>Rules for the levels of soldiers, and for the soldier types that heroes can learn to lead.</summary>
public static class SoldierRules
{
    // The text keys of refusals.
    public const string KnowsAll = "UI_LearnSoldier_None";
    public const string NeedsStars = "UI_SoldierEvoTips_10"; // "Only heroes with four or more stars can train soldiers further."

    const int MaxWeakLevel = 3;
    const int MaxSoldierTypes = 4;

    /// <summary>
    /// The divisor that splits a level type: its last two digits are the level, and the digits before them the line.
    /// </summary>
    public const int LevelsPerLine = 100;

    /// <summary>
    /// The level at which soldiers are promoted. They keep it as promoted soldiers, and only these reach higher levels.
    /// </summary>
    public const int LevelOfPromotion = 7;

    /// <summary>
    /// The item for a lesson, in which a hero learns a random soldier type, or is offered one in place of another.
    /// </summary>
    public const string Lesson = "RandomArmCard";

    /// <summary>The setting that says how many of a player's heroes can learn the same soldiers in lessons.</summary>
    public const string MaxLearnersSetting = "LearnSoldierLimit";

    /// <summary>The price of a lesson, in copper.</summary>
    public const long LessonCopper = 1_000_000;

    /// <summary>Returns the line of a level type, which is the same for all levels until a promotion.</summary>
    public static int LineOf(int levelType) => levelType / LevelsPerLine;

    /// <summary>
    /// Returns the line of a level type. Unlike in <see cref="LineOf"/>, promoted soldiers count as the line that they
    /// came from.
    /// </summary>
    /// <param name="promotions">The level types before and after each promotion.</param>
    public static int OriginOf(int levelType, IEnumerable<(int Before, int After)> promotions)
    {
        var line = LineOf(levelType);
        foreach (var (before, after) in promotions)
            if (LineOf(after) == line)
                return LineOf(before);
        return line;
    }

    /// <summary>
    /// Returns how much a hero's soldiers can carry, or how much damage they do to walls. It is rounded up for each
    /// hero of an army.
    /// </summary>
    /// <param name="perSoldier">The load or the damage of one soldier.</param>
    public static int Total(float perSoldier, int soldiers) => (int)MathF.Ceiling(perSoldier * soldiers);

    /// <summary>Returns whether the hero's quality allows learning further soldier types.</summary>
    static bool IsGreat(int heroColor) => heroColor >= HeroQuality.Great;

    /// <summary>Returns whether a hero can learn one more soldier type in a lesson.</summary>
    public static bool CanLearnAnother(int heroColor, bool hasEvolved, int knownTypes) =>
        IsGreat(heroColor) && hasEvolved && knownTypes < MaxSoldierTypes;

    /// <summary>
    /// Returns whether soldiers of this quality only reach a low level. Masters don't train them, and lessons don't
    /// replace them.
    /// </summary>
    public static bool AreWeak(int color) => color <= HeroQuality.Fair;

    /// <summary>Returns whether a hero can be offered other soldiers in place of these.</summary>
    public static bool CanBeReplaced(int heroColor, int soldierColor) => IsGreat(heroColor) && !AreWeak(soldierColor);

    /// <summary>
    /// Returns whether soldiers of this quality can reach a level. With the current tables it is always true, because
    /// weak soldiers have only one level there.
    /// </summary>
    public static bool CanReachLevel(int color, int level) => !AreWeak(color) || level <= MaxWeakLevel;

    /// <summary>
    /// Returns whether a hero can raise the level of another hero's soldiers in place of manuals, and then leave the
    /// player for good.
    /// </summary>
    /// <param name="isFree">Whether the teacher is neither busy nor locked by the player.</param>
    /// <param name="soldiersOfTeacher">The level types on the teacher's card.</param>
    public static bool CanTeach(
        int teacherColor,
        int heroColor,
        bool isFree,
        IEnumerable<int> soldiersOfTeacher,
        int levelType
    ) => teacherColor == heroColor && isFree && soldiersOfTeacher.Any(type => LineOf(type) == LineOf(levelType));

    /// <summary>Returns whether soldiers who can be promoted reach this level only by their promotion.</summary>
    public static bool NeedsPromotion(int level) => level == LevelOfPromotion + 1;
}
