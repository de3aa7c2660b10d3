namespace Generation;

/// <summary>Values that spread over a map from tile to tile.</summary>
static class Grow
{
    /// <summary>Fills the holes in a square map, each with the nearest value.</summary>
    /// <param name="canSpread">Returns whether a value can spread from one place to the next. Null if it always
    /// can.</param>
    public static void FillHoles<T>(T[] map, int side, Predicate<T> isHole, Func<int, int, bool>? canSpread = null)
    {
        var hole = Array.ConvertAll(map, value => isHole(value));
        var edge = new Queue<int>();
        for (var at = 0; at < map.Length; at++)
            if (!hole[at])
                edge.Enqueue(at);
        while (edge.TryDequeue(out var from))
        {
            if (from % side > 0)
                Spread(from - 1);
            if (from % side < side - 1)
                Spread(from + 1);
            if (from >= side)
                Spread(from - side);
            if (from < map.Length - side)
                Spread(from + side);

            void Spread(int next)
            {
                if (!hole[next] || canSpread?.Invoke(from, next) == false)
                    return;
                hole[next] = false;
                map[next] = map[from];
                edge.Enqueue(next);
            }
        }
    }
}
