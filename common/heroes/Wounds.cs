namespace Common;

/// <summary>How long a hero needs to recover after losing all soldiers. Until then they can't go anywhere.</summary>
public static class Wounds
{
    /// <summary>The time that a hero needs if the player has no theatre.</summary>
    public const long LongestSeconds = 600;
}
