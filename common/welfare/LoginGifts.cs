namespace Common;

/// <summary>
/// The gifts for logging in: a daily gift, and a welcome gift on each of the first days on which a player logs in.
/// Their contents are in the table "LoginReward".
/// </summary>
public static class LoginGifts
{
    /// <summary>The number of days on which new players get a welcome gift and further tasks.</summary>
    public const int WelcomeDays = 7;

    const int FirstWelcomeGift = 1121;

    /// <summary>Returns the id of a day's welcome gift.</summary>
    /// <param name="day">The day, from 1 to <see cref="WelcomeDays"/>.</param>
    public static int WelcomeGiftOf(int day) => FirstWelcomeGift + day - 1;

    /// <summary>
    /// Returns the number of a day's daily gift, from 1. After the last gift, the list starts again with the first.
    /// </summary>
    /// <param name="logins">The number of days on which the player has logged in.</param>
    /// <param name="gifts">The number of gifts in the list.</param>
    public static int NumberOf(int logins, int gifts) => (logins - 1) % Math.Max(1, gifts) + 1;
}
