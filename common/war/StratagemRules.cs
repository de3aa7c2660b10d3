namespace Common;

/// <summary>Rules for stratagems, which the table "WarStratagem" lists.</summary>
public static class StratagemRules
{
    /// <summary>The number of the stratagem with which armies march straight to the enemy's cities.</summary>
    public const int Storm = 1;

    /// <summary>The percentage at which a stratagem leaves the damage to walls unchanged.</summary>
    public const int NormalWallDamage = 100;

    /// <summary>The text key of the message that the alliance already uses a stratagem in this war.</summary>
    public const string AlreadyInUse = "UIWar_StratagemRuns";

    /// <summary>Returns the time at which a stratagem ends. It never outlasts the war.</summary>
    /// <param name="hours">How long the stratagem lasts in a long war.</param>
    public static long GetEnd(long beganAt, int hours, long warEndsAt) =>
        Math.Min(warEndsAt, beganAt + hours * TimeSpan.SecondsPerHour);
}
