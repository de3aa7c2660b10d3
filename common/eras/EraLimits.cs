namespace Common;

/// <summary>Limits that depend on the era which the world has reached.</summary>
public static class EraLimits
{
    public const string NeedsLaterEra = "Fort_Era"; // "The realm has to reach a later era first."

    /// <summary>The highest level of heroes before the first era raises it.</summary>
    const int LimitWithoutEras = 20;

    /// <summary>Returns the highest level that heroes can reach in an era.</summary>
    /// <param name="currentEra">The number of the current era.</param>
    /// <param name="eras">All eras, and by how much each raises the limit.</param>
    public static int Level(int currentEra, IEnumerable<(int Era, int More)> eras) =>
        LimitWithoutEras + eras.Where(row => row.Era <= currentEra).Sum(static row => row.More);
}
