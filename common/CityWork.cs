namespace Common;

/// <summary>How long alliances work on their famous cities.</summary>
public static class CityWork
{
    const long First = 2 * 3600;

    /// <summary>Each step takes twice as long as the one before.</summary>
    public static long Seconds(int stepsBefore) => First << stepsBefore;
}
