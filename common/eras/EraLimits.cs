namespace Common;

/// <summary>The highest level of players and heroes. Each era that the world has reached raises it.</summary>
public static class EraLimits
{
    const int First = 20;

    /// <summary>Returns the highest level in an era.</summary>
    /// <param name="now">The number of the current era.</param>
    /// <param name="eras">All eras, and by how much each raises the limit.</param>
    public static int Level(int now, IEnumerable<(int Era, int More)> eras) =>
        First + eras.Where(row => row.Era <= now).Sum(static row => row.More);
}
