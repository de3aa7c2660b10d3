/*
 * Turns the borders of a Voronoi diagram into a graph in which polygons, corners and edges refer
 * to each other. BuildGraph makes a center for each point, then an edge for each border; CornerAt
 * merges border ends that nearly coincide, and Connect enters the edge in the lists of its centers
 * and corners. A rebuild needs Reset first, because BuildGraph only adds to the lists, and an
 * index is the position in its list.
 */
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
        // The corners by their x coordinate, rounded down.
        var _cornerMap = new Dictionary<int, List<Corner>>();
        foreach (var border in voronoi.Borders)
        {
            // The diagram must be made from these same points, since the lookup of a site without
            // a center throws.
            var edge = new Edge
            {
                index = edges.Count,
                center0 = centerAt[border.Site],
                center1 = centerAt[border.Other],
                corner0 = CornerAt(border.From),
                corner1 = CornerAt(border.To),
            };
            if (edge is { corner0: not null, corner1: not null })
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
            // Ends that are the same corner can fall on both sides of a whole number: 4.9999 and
            // 5.0001 lie in buckets 4 and 5, so the neighbouring buckets are searched too.
            for (var near = bucket - 1; near <= bucket + 1; near++)
                if (
                    _cornerMap.TryGetValue(near, out var known)
                    && known.Find(corner => Vector2.DistanceSquared(corner.point, point) < SameCorner) is { } same
                )
                    return same;
            var created = new Corner
            {
                index = corners.Count,
                point = point,
                border = point.X == 0 || point.X == width || point.Y == 0 || point.Y == height,
            };
            corners.Add(created);
            if (!_cornerMap.TryGetValue(bucket, out var list))
                _cornerMap[bucket] = list = [];
            list.Add(created);
            return created;
        }
    }

    static void Connect(Edge edge)
    {
        var one = edge.center0!;
        var two = edge.center1!;
        one.borders.Add(edge);
        two.borders.Add(edge);
        Add(one.neighbors, two);
        Add(two.neighbors, one);
        // Each end is taken once with its opposite. An end without a corner is skipped, and the
        // other one then gets no adjacent corner from this edge.
        foreach (var (corner, other) in new[] { (edge.corner0, edge.corner1), (edge.corner1, edge.corner0) })
        {
            if (corner is null)
                continue;
            corner.protrudes.Add(edge);
            if (other is not null)
                Add(corner.adjacent, other);
            Add(one.corners, corner);
            Add(two.corners, corner);
            Add(corner.touches, one);
            Add(corner.touches, two);
        }
    }

    static void Add<T>(List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }

    /// <summary>
    /// Returns null if no edge joins the two. The corners should differ, as any edge of a corner
    /// matches the corner itself; Map.CreateRivers checks that before it calls.
    /// </summary>
    public static Edge? LookupEdgeFromCorner(Corner from, Corner to) =>
        from.protrudes.Find(edge => edge.corner0 == to || edge.corner1 == to);

    // ---------- not in use

    public static Edge? LookupEdgeFromCenter(Center center, Center neighbour) =>
        center.borders.Find(edge => edge.center0 == neighbour || edge.center1 == neighbour);
}
