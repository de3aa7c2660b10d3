namespace Common;

/// <summary>The time that an alliance works on its famous cities.</summary>
public static class CityWork
{
    const long First = 2 * 3600;

    /// <summary>Returns the duration in seconds. Each step takes twice as long as the one before.</summary>
    public static long Seconds(int stepsBefore) => First << stepsBefore;
}
