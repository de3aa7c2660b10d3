namespace Server.Holdings;

/// <summary>The choice of a random entry. Twice the weight means twice the chance.</summary>
static class Chance
{
    /// <returns>The default value if no weight is above 0.</returns>
    public static T? Draw<T>(IEnumerable<T> from, Func<T, double> weight)
    {
        var entries = from.Select(value => (Value: value, Weight: weight(value)))
            .Where(static entry => entry.Weight > 0)
            .ToList();
        if (entries.Count == 0)
            return default;
        var left = Random.Shared.NextDouble() * entries.Sum(static entry => entry.Weight);
        foreach (var entry in entries)
        {
            left -= entry.Weight;
            if (left < 0)
                return entry.Value;
        }
        // Rounding can leave a small rest, which counts for the last entry.
        return entries[^1].Value;
    }
}
