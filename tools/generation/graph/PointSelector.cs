namespace graphs;

/// <summary>Random places, spread evenly. One seed gives the same places each time.</summary>
public sealed class PointSelector(int width, int height, int seed)
{
    /// <summary>How often the places are moved apart.</summary>
    const int LOYDRELAXATIONS = 20;

    public List<Vector2> GenerateRelaxed(int numPoints)
    {
        var random = new Random(seed);
        var points = new List<Vector2>(numPoints);
        for (var i = 0; i < numPoints; i++)
        {
            var x = random.Next(width);
            points.Add(new(x, random.Next(height)));
        }
        for (var pass = 0; pass < LOYDRELAXATIONS; pass++)
        {
            var voronoi = new Voronoi(points, width, height);
            for (var i = 0; i < points.Count; i++)
                // Of two points at the same place, the second has no cell. It stays there until the first has moved
                // away.
                if (voronoi.Cell(i) is { Count: > 0 } cell)
                    points[i] = cell.Aggregate(Vector2.Zero, static (sum, corner) => sum + corner) / cell.Count;
        }
        return points;
    }
}
