namespace Server.Holdings;

/// <summary>What weighs twice as much comes twice as often.</summary>
static class Chance
{
    /// <returns>Nothing where no weight is above 0.</returns>
    public static T? Draw<T>(IEnumerable<T> from, Func<T, double> weight)
    {
        var possible = from.Select(one => (One: one, Weight: weight(one))).Where(static entry => entry.Weight > 0).ToList();
        var at = Random.Shared.NextDouble() * possible.Sum(static entry => entry.Weight);
        // Rounding may leave a rest: it belongs to the last.
        var drawn = possible.FindIndex(entry => (at -= entry.Weight) < 0);
        return possible.Count == 0 ? default : possible[drawn < 0 ? ^1 : drawn].One;
    }
}
