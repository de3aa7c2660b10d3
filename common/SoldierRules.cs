namespace Common;

/// <summary>How soldiers learn, and how heroes learn to lead others.</summary>
public static class SoldierRules
{
    const int WeakColor = 3, WeakTop = 3, PromotedLevel = 8;

    /// <summary>A lesson brings a hero soldiers that he doesn't know yet, or offers them in place of others.</summary>
    public const string Lesson = "RandomArmCard";
    public const long LessonCopper = 1_000_000;

    /// <summary>They learn little, masters don't train them, and nobody takes lessons for them.</summary>
    public static bool AreWeak(int color) => color <= WeakColor;

    /// <summary>Whether soldiers of this colour get as far as this level.</summary>
    public static bool Reach(int color, int level) => !AreWeak(color) || level <= WeakTop;

    /// <summary>Soldiers who can be promoted reach this level in no other way.</summary>
    public static bool AsksForPromotion(int level) => level == PromotedLevel;
}
