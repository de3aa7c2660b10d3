namespace Common;

/// <summary>How long an alliance needs to upgrade its famous cities.</summary>
public static class CityWork
{
    const long FirstStepSeconds = 2 * 3600;

    /// <summary>
    /// Returns how many seconds the upgrade to the next level takes. Each upgrade takes twice as long as the one
    /// before.
    /// </summary>
    /// <param name="stepsBefore">The number of upgrades before this one.</param>
    public static long Seconds(int stepsBefore) => FirstStepSeconds << stepsBefore;
}
