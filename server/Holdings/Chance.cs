namespace Server.Holdings;

/// <summary>A random draw. Twice the weight means twice the chance.</summary>
static class Chance
{
    /// <returns>The default value if no weight is above 0.</returns>
    public static T? Draw<T>(IEnumerable<T> from, Func<T, double> weight)
    {
        var possible = from.Select(one => (One: one, Weight: weight(one)))
            .Where(static entry => entry.Weight > 0)
            .ToList();
        var at = Random.Shared.NextDouble() * possible.Sum(static entry => entry.Weight);
        // Rounding may leave a small rest, which counts for the last one.
        var drawn = possible.FindIndex(entry => (at -= entry.Weight) < 0);
        return possible.Count == 0 ? default : possible[drawn < 0 ? ^1 : drawn].One;
    }
}
