namespace Common;

/// <summary>Prices, computed for client and server alike, so that the player pays what was shown.</summary>
public static class Prices
{
    /// <summary>Returns the silver that ends a waiting time immediately.</summary>
    /// <param name="seconds">Seconds that are left, without the last ones, which are free.</param>
    /// <param name="secondsOfSilver">Seconds that one silver pays for. With 0 nothing is charged.</param>
    public static int SilverForWaiting(long seconds, int secondsOfSilver, int maxPrice) =>
        secondsOfSilver <= 0 ? 0 : (int)Math.Clamp((seconds + secondsOfSilver - 1) / secondsOfSilver, 0, maxPrice);
}
