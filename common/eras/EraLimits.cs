namespace Common;

/// <summary>The highest level of heroes. Each era that the world has reached raises it.</summary>
public static class EraLimits
{
    const int LimitWithoutEras = 20;

    /// <summary>Returns the highest level that heroes can reach in an era.</summary>
    /// <param name="currentEra">The number of the current era.</param>
    /// <param name="eras">All eras, and by how much each raises the limit.</param>
    public static int Level(int currentEra, IEnumerable<(int Era, int More)> eras) =>
        LimitWithoutEras + eras.Where(row => row.Era <= currentEra).Sum(static row => row.More);
}
