namespace Common;

/// <summary>Limits for the places that a player has bookmarked.</summary>
public static class Bookmarks
{
    /// <summary>The largest number of bookmarks.</summary>
    public const int MaxCount = 40;

    /// <summary>
    /// The maximum length of a bookmark's name in letters. A Chinese character, or another one as wide, counts as two.
    /// </summary>
    public const int LongestName = 40;
}
