namespace Generation;

/// <summary>
/// The cells of cities, with winding borders. <see cref="SubRegionTools"/> decides which tiles belong to each city.
/// </summary>
public sealed class VoronoiRegions : PolygonGraph
{
    static readonly Color32 border = new(128, 128, 128);

    public int mapWidth;
    public int mapHeight;

    /// <summary>Creates the cell of each city, with winding borders between them.</summary>
    /// <param name="minLength">Pieces of a border that are shorter than this stay straight.</param>
    public void Build(IReadOnlyList<IntVector2> points, int w, int h, int minLength, Random random)
    {
        mapWidth = w;
        mapHeight = h;
        Reset();
        var sites = points.Select(static point => point.ToFloat()).ToList();
        BuildGraph(sites, new(sites, w, h), w, h);
        foreach (var edge in edges)
        {
            if (NoisyEdge.Build(edge, minLength, random) is not { } halves)
                continue;
            (edge.path0, edge.path1) = halves;
            edge.path = RastPath(edge.path1, RastPath(edge.path0, []));
        }
    }

    public static List<IntVector2> RastPath(List<Vector2> path, List<IntVector2> points)
    {
        for (var i = 0; i + 1 < path.Count; i++)
            points.AddRange(Bresenham.Line(path[i], path[i + 1]));
        return points;
    }

    /// <summary>Paints the tiles of each cell in a colour that stands for the cell's index.</summary>
    /// <param name="random">If given, each cell gets a random colour instead.</param>
    public void RastRegion(PaintedMap into, Random? random = null)
    {
        foreach (var center in centers)
        {
            var paint = random is null ? ColorOf(center.index) : AnyColor(random);
            foreach (var tile in center.points)
                into[tile.x, tile.y] = paint;
        }
    }

    /// <summary>Paints the borders over what is already in the picture.</summary>
    public void RastLine(PaintedMap into)
    {
        foreach (var edge in edges)
        foreach (var tile in edge.path)
            into[Math.Min(tile.x, into.Width - 1), Math.Min(tile.y, into.Height - 1)] = border;
    }

    /// <summary>Returns the colour for an index: its low byte is red, its high byte green.</summary>
    public static Color32 ColorOf(int index) => new((byte)index, (byte)(index >> 8), 255);

    internal static Color32 AnyColor(Random random) =>
        new((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256));
}
