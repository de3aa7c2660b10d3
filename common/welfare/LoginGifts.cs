namespace Common;

/// <summary>The gifts for logging in on different days of a month.</summary>
public static class LoginGifts
{
    /// <summary>
    /// Returns the number of the gift for a login, from 1. After the last gift, the list starts again with the first.
    /// </summary>
    /// <param name="logins">The number of days on which the player has logged in this month.</param>
    /// <param name="gifts">The number of gifts in the list.</param>
    public static int NumberOf(int logins, int gifts) => (logins - 1) % Math.Max(1, gifts) + 1;
}
