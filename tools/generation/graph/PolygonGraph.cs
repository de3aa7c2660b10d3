namespace graphs;

/// <summary>Polygons, the corners of their outlines, and the edges between them.</summary>
public abstract class PolygonGraph
{
    /// <summary>Squared distance below which the ends of two borders are the same corner.</summary>
    const float SameCorner = 1e-6f;

    public List<Center> centers = [];
    public List<Corner> corners = [];
    public List<Edge> edges = [];

    public void Reset() => (centers, corners, edges) = ([], [], []);

    protected void BuildGraph(IReadOnlyList<Vector2> points, Voronoi voronoi, float width, float height)
    {
        var centerAt = new Dictionary<Vector2, Center>();
        foreach (var point in points)
        {
            var center = new Center { index = centers.Count, point = point };
            centers.Add(center);
            centerAt.TryAdd(point, center); // of several at the same place, the first has the cell
        }
        var _cornerMap = new Dictionary<int, List<Corner>>();
        foreach (var border in voronoi.Borders)
        {
            var edge = new Edge
            {
                index = edges.Count,
                d0 = centerAt[border.Site],
                d1 = centerAt[border.Other],
                v0 = CornerAt(border.From),
                v1 = CornerAt(border.To),
            };
            if (edge is { v0: not null, v1: not null })
                edge.midpoint = (border.From + border.To) / 2;
            edges.Add(edge);
            Connect(edge);
        }

        // A border that ends at the origin has no corner there.
        Corner? CornerAt(Vector2 point)
        {
            if (point == Vector2.Zero)
                return null;
            var bucket = (int)point.X;
            for (var near = bucket - 1; near <= bucket + 1; near++)
                if (
                    _cornerMap.TryGetValue(near, out var known)
                    && known.Find(corner => Vector2.DistanceSquared(corner.point, point) < SameCorner) is { } same
                )
                    return same;
            var made = new Corner
            {
                index = corners.Count,
                point = point,
                border = point.X == 0 || point.X == width || point.Y == 0 || point.Y == height,
            };
            corners.Add(made);
            if (!_cornerMap.TryGetValue(bucket, out var list))
                _cornerMap[bucket] = list = [];
            list.Add(made);
            return made;
        }
    }

    static void Connect(Edge edge)
    {
        var d0 = edge.d0!;
        var d1 = edge.d1!;
        d0.borders.Add(edge);
        d1.borders.Add(edge);
        Add(d0.neighbors, d1);
        Add(d1.neighbors, d0);
        foreach (var (corner, other) in new[] { (edge.v0, edge.v1), (edge.v1, edge.v0) })
        {
            if (corner is null)
                continue;
            corner.protrudes.Add(edge);
            if (other is not null)
                Add(corner.adjacent, other);
            Add(d0.corners, corner);
            Add(d1.corners, corner);
            Add(corner.touches, d0);
            Add(corner.touches, d1);
        }
    }

    static void Add<T>(List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }

    public static Edge? LookupEdgeFromCorner(Corner q, Corner s) =>
        q.protrudes.Find(edge => edge.v0 == s || edge.v1 == s);

    public static Edge? LookupEdgeFromCenter(Center p, Center r) =>
        p.borders.Find(edge => edge.d0 == r || edge.d1 == r);
}
