namespace graphs;

/// <summary>
/// The division of a rectangle into cells (a Voronoi diagram). The cell of a site is everything that is nearer to it
/// than to any other site. If several sites are at the same place, only the first has a cell.
/// </summary>
public sealed class Voronoi
{
    public readonly record struct Border(Vector2 Site, Vector2 Other, Vector2 From, Vector2 To);

    /// <summary>
    /// A corner of a cell, and the site on the other side of the border that begins there; <see cref="Outside"/> for
    /// the edge of the rectangle.
    /// </summary>
    readonly record struct Point(double X, double Y, int Beyond);

    const int Outside = -1;

    /// <summary>
    /// Squared length below which a border is left out. Where four cells meet at one point, two of them only seem to
    /// have a border.
    /// </summary>
    const double Touching = 1e-6;

    readonly IReadOnlyList<Vector2> sites;
    readonly double width;
    readonly double height;
    readonly double side;
    readonly int columns;
    readonly int rows;
    readonly List<int>[] buckets;
    readonly List<Vector2>[] cells;

    public Voronoi(IReadOnlyList<Vector2> sites, float width, float height)
    {
        this.sites = sites;
        this.width = width;
        this.height = height;
        side = Math.Max(1, Math.Sqrt((double)width * height / Math.Max(1, sites.Count)));
        columns = 1 + (int)(width / side);
        rows = 1 + (int)(height / side);
        buckets = new List<int>[columns * rows];
        for (var i = 0; i < buckets.Length; i++)
            buckets[i] = [];
        for (var i = 0; i < sites.Count; i++)
            buckets[Column(sites[i].X) + Row(sites[i].Y) * columns].Add(i);

        cells = new List<Vector2>[sites.Count];
        for (var i = 0; i < sites.Count; i++)
        {
            var cell = CellOf(i);
            cells[i] = cell.ConvertAll(static point => new Vector2((float)point.X, (float)point.Y));
            for (var index = 0; index < cell.Count; index++)
            {
                Point from = cell[index];
                Point to = cell[(index + 1) % cell.Count];
                if (from.Beyond <= i || Square(from.X - to.X, from.Y - to.Y) < Touching)
                    continue; // the other cell adds it
                Borders.Add(new(sites[i], sites[from.Beyond], cells[i][index], cells[i][(index + 1) % cell.Count]));
            }
        }
    }

    public List<Border> Borders { get; } = [];

    /// <summary>Returns the corners of a site's cell, in order.</summary>
    public IReadOnlyList<Vector2> Cell(int site) => cells[site];

    int Column(double x) => Math.Clamp((int)(x / side), 0, columns - 1);

    int Row(double y) => Math.Clamp((int)(y / side), 0, rows - 1);

    static double Square(double x, double y) => x * x + y * y;

    /// <summary>
    /// Returns the cell of a site. It begins as the whole rectangle, and the other sites cut it, nearest first, until
    /// none is near enough.
    /// </summary>
    List<Point> CellOf(int site)
    {
        List<Point> cell =
        [
            new(0, 0, Outside),
            new(width, 0, Outside),
            new(width, height, Outside),
            new(0, height, Outside),
        ];
        int column = Column(sites[site].X);
        int row = Row(sites[site].Y);
        for (var ring = 0; ring <= Math.Max(columns, rows); ring++)
        {
            var nearest = (ring - 1) * side;
            if (nearest > 0 && nearest * nearest > 4 * SquaredReach(cell, sites[site]))
                break;
            for (var y = Math.Max(row - ring, 0); y <= Math.Min(row + ring, rows - 1); y++)
            for (var x = Math.Max(column - ring, 0); x <= Math.Min(column + ring, columns - 1); x++)
            {
                if (Math.Max(Math.Abs(x - column), Math.Abs(y - row)) != ring)
                    continue;
                foreach (var other in buckets[x + y * columns])
                {
                    if (other == site)
                        continue;
                    if (sites[other] != sites[site])
                        cell = Cut(cell, site, other);
                    else if (other < site)
                        return [];
                }
            }
        }
        return cell;
    }

    static double SquaredReach(List<Point> cell, Vector2 site)
    {
        var farthest = 0d;
        foreach (var point in cell)
            farthest = Math.Max(farthest, Square(point.X - site.X, point.Y - site.Y));
        return farthest;
    }

    /// <summary>Returns the part of a cell that is nearer to its own site than to the other one.</summary>
    List<Point> Cut(List<Point> cell, int site, int other)
    {
        double right = (double)sites[other].X - sites[site].X;
        double down = (double)sites[other].Y - sites[site].Y;
        double middleX = ((double)sites[other].X + sites[site].X) / 2;
        double middleY = ((double)sites[other].Y + sites[site].Y) / 2;
        var kept = new List<Point>(cell.Count + 1);
        for (var i = 0; i < cell.Count; i++)
        {
            Point from = cell[i];
            Point to = cell[(i + 1) % cell.Count];
            double distanceOfFrom = Beyond(from);
            double distanceOfTo = Beyond(to);
            if (distanceOfFrom <= 0)
                kept.Add(from);
            if (distanceOfFrom <= 0 == distanceOfTo <= 0)
                continue;
            var share = distanceOfFrom / (distanceOfFrom - distanceOfTo);
            // Where the outline leaves the part that is kept, the new border begins. Where it comes back, the old
            // border continues.
            kept.Add(
                new(
                    from.X + (to.X - from.X) * share,
                    from.Y + (to.Y - from.Y) * share,
                    distanceOfFrom <= 0 ? other : from.Beyond
                )
            );
        }
        return kept;

        double Beyond(Point point) => (point.X - middleX) * right + (point.Y - middleY) * down;
    }
}
