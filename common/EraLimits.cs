namespace Common;

/// <summary>How high lords and their heroes may rise: each era that the world has reached lets them go on.</summary>
public static class EraLimits
{
    const int First = 20;

    /// <param name="eras">All eras, and how much each adds.</param>
    public static int Level(int now, IEnumerable<(int Era, int More)> eras) => First + eras.Where(row => row.Era <= now).Sum(static row => row.More);
}
