namespace Common;

/// <summary>How soldiers learn, and how heroes learn to lead others.</summary>
public static class SoldierRules
{
    const int WeakColor = 3, WeakTop = 3, PromotedLevel = 8, GreatColor = 5, MostKinds = 4;

    /// <summary>The last two digits of a level type are the level; before them stands the line.</summary>
    public const int Levels = 100;

    /// <summary>A lesson brings a hero soldiers that he doesn't know yet, or offers them in place of others.</summary>
    public const string Lesson = "RandomArmCard";
    public const long LessonCopper = 1_000_000;

    /// <summary>Only such heroes learn to lead others.</summary>
    public static bool IsGreat(int heroColor) => heroColor >= GreatColor;

    /// <summary>Whether a hero who has evolved can learn to lead one kind more.</summary>
    public static bool HasRoom(int heroColor, int known) => IsGreat(heroColor) && known < MostKinds;

    /// <summary>They learn little, masters don't train them, and nobody takes lessons for them.</summary>
    public static bool AreWeak(int color) => color <= WeakColor;

    /// <summary>Whether soldiers of this colour get as far as this level.</summary>
    public static bool Reach(int color, int level) => !AreWeak(color) || level <= WeakTop;

    /// <summary>Soldiers who can be promoted reach this level in no other way.</summary>
    public static bool AsksForPromotion(int level) => level == PromotedLevel;
}
