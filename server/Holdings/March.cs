namespace Server.Features;

/// <summary>What armies march for, as clients number it, and what an army does meanwhile.</summary>
public static class March
{
    public const int Fight = 0, GoHome = 1, Defend = 2, Sweep = 6, Storm = 9;

    public const int Idle = 0, Out = 1, Returning = 2, Defending = 4, WaitsToFight = 9, Fighting = 10;

    /// <summary>It comes to take something from whoever holds the place.</summary>
    public static bool IsAttack(int purpose) => purpose is Fight or Storm;
}
