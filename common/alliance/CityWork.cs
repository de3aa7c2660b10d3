namespace Common;

/// <summary>How long an alliance needs to upgrade its famous cities.</summary>
public static class CityWork
{
    const long FirstStepSeconds = 2 * 3600;

    /// <summary>
    /// Returns the duration of a step of the work in seconds. Each step takes twice as long as the last.
    /// </summary>
    public static long Seconds(int stepsBefore) => FirstStepSeconds << stepsBefore;
}
