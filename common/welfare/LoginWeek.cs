namespace Common;

/// <summary>The rewards for logging in on a new player's first seven days.</summary>
public static class LoginWeek
{
    public const int Days = 7;

    const int FirstReward = 1121;

    /// <summary>Returns the id of a day's reward in the table "LoginReward".</summary>
    /// <param name="day">The day, from 1.</param>
    public static int RewardOf(int day) => FirstReward + day - 1;
}
