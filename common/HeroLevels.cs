namespace Common;

/// <summary>How far experience leads a hero. A full bar brings the next level; at his cap it stays full, and no more goes in.</summary>
public static class HeroLevels
{
    /// <summary>From here on a hero may change his formation.</summary>
    public const int ChangesFormation = 61;

    /// <summary>The colour of the treatises that raise a hero's skill: heroes of the best two share one.</summary>
    public static int TreatiseColor(int hero) => Math.Min(hero, 5);

    /// <param name="bar">The experience that fills the bar of a level.</param>
    public static (int Level, long Exp) Gain(int level, long exp, int cap, Func<int, long> bar)
    {
        for (; level < cap && bar(level) is > 0 and var full && exp >= full; level++) exp -= full;
        return (level, Math.Min(exp, bar(level)));
    }
}
