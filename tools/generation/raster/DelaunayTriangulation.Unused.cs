namespace Generation;

/// <summary>
/// Not in use. The triangles between points in a rectangle, chosen so that no point lies in the circumcircle of another
/// triangle. Fast enough for a few hundred points.
/// </summary>
public sealed class DelaunayTriangulation
{
    public sealed class Triangle
    {
        /// <summary>
        /// A factor that makes the circle a little smaller. Otherwise points on the circle could count as inside
        /// because of rounding.
        /// </summary>
        const float Inside = 1 - 1e-5f;

        readonly int a;
        readonly int b;
        readonly int c;
        readonly Vector2 center;
        readonly float sqrRadius;

        internal Triangle(DelaunayTriangulation dt, int id1, int id2, int id3)
        {
            a = id1;
            b = id2;
            c = id3;
            Vector2 p = dt.vertices[a];
            Vector2 q = dt.vertices[b] - p;
            Vector2 r = dt.vertices[c] - p;
            var h = 2 * (q.X * r.Y - q.Y * r.X);
            center =
                p
                + new Vector2(
                    q.LengthSquared() * r.Y - r.LengthSquared() * q.Y,
                    r.LengthSquared() * q.X - q.LengthSquared() * r.X
                ) / h;
            sqrRadius = Vector2.DistanceSquared(p, center);
        }

        public int[] GetTriIndexs() => [a, b, c];

        /// <summary>
        /// Returns whether a point lies in the triangle's circumcircle. Never true if the corners are on one line.
        /// </summary>
        public bool IsInCircle(Vector2 v) => Vector2.DistanceSquared(v, center) < sqrRadius * Inside;

        internal (int From, int To)[] Sides => [(a, b), (b, c), (c, a)];
    }

    /// <summary>
    /// The number of helper points far outside the rectangle. They come first in the list, and the four corners of the
    /// rectangle follow.
    /// </summary>
    const int SuperVertices = 3;

    readonly List<Vector2> vertices = [];
    List<Triangle> triangles = [];

    public void Setup(Rect rect)
    {
        vertices.Clear();
        var center = new Vector2(rect.X + rect.Width / 2, rect.Y + rect.Height / 2);
        var r = new Vector2(rect.Width, rect.Height).Length() * 0.5f * 1.25f;
        vertices.AddRange([
            center + new Vector2(-MathF.Sqrt(3) * r, -r),
            center + new Vector2(MathF.Sqrt(3) * r, -r),
            center + new Vector2(0, 2 * r),
        ]);
        triangles = [new(this, 0, 1, 2)];
        Add(new(rect.X, rect.Y));
        Add(new(rect.X + rect.Width, rect.Y));
        Add(new(rect.X + rect.Width, rect.Y + rect.Height));
        Add(new(rect.X, rect.Y + rect.Height));
    }

    /// <summary>
    /// Adds a point. Removes all triangles with the point in their circumcircle, and connects it to the outline of the
    /// hole that they leave.
    /// </summary>
    public void Add(Vector2 v)
    {
        var removed = triangles.FindAll(triangle => triangle.IsInCircle(v));
        var innerSides = removed
            .SelectMany(static triangle => triangle.Sides)
            .Select(static side => (side.To, side.From))
            .ToHashSet();
        triangles = triangles.FindAll(triangle => !triangle.IsInCircle(v));
        vertices.Add(v);
        foreach (var side in removed.SelectMany(static triangle => triangle.Sides))
            if (!innerSides.Contains(side))
                triangles.Add(new(this, side.From, side.To, vertices.Count - 1));
    }

    public IReadOnlyList<Vector2> GetVertices() => vertices;

    public List<Triangle> GetTriangles() =>
        triangles.FindAll(static triangle => triangle.GetTriIndexs().Min() >= SuperVertices);
}
