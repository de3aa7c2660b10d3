namespace Common;

/// <summary>A hero who lost all his soldiers can't go anywhere for a while.</summary>
public static class Wounds
{
    /// <summary>Without a theatre that cheers him up.</summary>
    public const long LongestSeconds = 600;
}
