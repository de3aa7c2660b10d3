namespace Common;

/// <summary>Limits for the places that a player has bookmarked.</summary>
public static class Bookmarks
{
    public const int Most = 40;

    /// <summary>In letters, where an ideograph counts as two.</summary>
    public const int LongestName = 40;
}
