namespace Common;

/// <summary>What client and server reckon alike, so that the player pays what he was shown.</summary>
public static class Prices
{
    /// <summary>Silver for waiting time that ends at once.</summary>
    /// <param name="seconds">Without the last ones, which are free.</param>
    /// <param name="secondsOfSilver">What one silver buys; 0 sells nothing.</param>
    public static int Waiting(long seconds, int secondsOfSilver, int most) =>
        secondsOfSilver <= 0 ? 0 : (int)Math.Clamp((seconds + secondsOfSilver - 1) / secondsOfSilver, 0, most);
}
