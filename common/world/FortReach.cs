namespace Common;

/// <summary>Where armies can march together that live in a fort.</summary>
public static class FortReach
{
    /// <summary>War forts lie nearer to the enemy, and send their armies farther.</summary>
    public const int WarFort = 144;

    /// <summary>The game's setting, in tiles.</summary>
    public static string Setting(int kind) => kind == WarFort ? "GuildWarFortDistance" : "AllianceWarFortDistance";

    /// <summary>Land that others hold needs a higher fort.</summary>
    public static int LevelFor(bool heldByOthers) => heldByOthers ? 2 : 1;

    public static int Distance((int X, int Y) from, (int X, int Y) to) =>
        (int)MathF.Sqrt((from.X - to.X) * (from.X - to.X) + (from.Y - to.Y) * (from.Y - to.Y));
    public static bool Holds((int X, int Y) from, (int X, int Y) to, int reach) => Distance(from, to) <= reach;
}
