namespace Common;

/// <summary>Places that a player keeps in a list of his own.</summary>
public static class Bookmarks
{
    public const int Most = 40;
    /// <summary>In letters; an ideograph is as wide as two.</summary>
    public const int LongestName = 40;
}
