using System.Numerics;

namespace Engine;

/// <summary>The visible area of a part of the canvas tree, in units of the root canvas.</summary>
readonly struct CanvasClip
{
    /// <summary>A clip that hides nothing.</summary>
    public static readonly CanvasClip All = new(new(float.NegativeInfinity), new(float.PositiveInfinity), []);

    /// <summary>The edges of rotated clip rectangles: (a, b, c) keeps the side where ax + by + c is positive.</summary>
    readonly Vector3[] edges;

    readonly Vector2 min;
    readonly Vector2 max;

    CanvasClip(Vector2 min, Vector2 max, Vector3[] edges) => (this.min, this.max, this.edges) = (min, max, edges);

    /// <summary>Returns the intersection of this clip and a rectangle.</summary>
    public CanvasClip Intersect(Rect rect, in Matrix4x4 toCanvas)
    {
        Span<Vector2> corners =
        [
            ToCanvas(rect.X, rect.Y, toCanvas),
            ToCanvas(rect.X, rect.Y + rect.Height, toCanvas),
            ToCanvas(rect.X + rect.Width, rect.Y + rect.Height, toCanvas),
            ToCanvas(rect.X + rect.Width, rect.Y, toCanvas),
        ];
        var lowest = corners[0];
        var highest = corners[0];
        foreach (var corner in corners)
            (lowest, highest) = (Vector2.Min(lowest, corner), Vector2.Max(highest, corner));
        lowest = Vector2.Max(lowest, min);
        highest = Vector2.Max(lowest, Vector2.Min(highest, max));
        if (toCanvas.M12 == 0 && toCanvas.M21 == 0)
            return new(lowest, highest, edges);

        var allEdges = new Vector3[edges.Length + corners.Length];
        edges.CopyTo(allEdges, 0);
        var clockwise = Cross(corners[1] - corners[0], corners[2] - corners[1]) < 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            var side = corners[(i + 1) % corners.Length] - corners[i];
            var inward = clockwise ? new Vector2(side.Y, -side.X) : new Vector2(-side.Y, side.X);
            allEdges[edges.Length + i] = new(inward, -Vector2.Dot(inward, corner));
        }
        return new(lowest, highest, allEdges);
    }

    /// <summary>
    /// Converts the clip to the local space of a rectangle. Returns null if the rectangle is rotated or mirrored.
    /// </summary>
    public ClipWindow? ToLocal(in Matrix4x4 toCanvas)
    {
        if (
            toCanvas.M12 != 0
            || toCanvas.M21 != 0
            || toCanvas.M31 != 0
            || toCanvas.M32 != 0
            || toCanvas.M11 <= 0
            || toCanvas.M22 <= 0
        )
            return null;
        var scale = new Vector2(toCanvas.M11, toCanvas.M22);
        var origin = new Vector2(toCanvas.M41, toCanvas.M42);
        return new((min - origin) / scale, (max - origin) / scale);
    }

    public bool Misses(in BoundingBox box) =>
        box.Max.X <= min.X || box.Min.X >= max.X || box.Max.Y <= min.Y || box.Min.Y >= max.Y;

    public bool Contains(in BoundingBox box) =>
        edges.Length == 0 && box.Min.X >= min.X && box.Max.X <= max.X && box.Min.Y >= min.Y && box.Max.Y <= max.Y;

    public bool Contains(Vector2 point)
    {
        if (point.X < min.X || point.X > max.X || point.Y < min.Y || point.Y > max.Y)
            return false;
        foreach (var edge in edges)
            if (edge.X * point.X + edge.Y * point.Y + edge.Z < 0)
                return false;
        return true;
    }

    /// <summary>Returns the buffer length that <see cref="Cut"/> needs for a polygon with this many corners.</summary>
    public int MaxCorners(int corners) => corners + 4 + edges.Length;

    /// <summary>Clips a convex polygon in place and returns how many corners are left.</summary>
    /// <param name="buffer">A work buffer, as long as that of the polygon.</param>
    public int Cut(Span<Vertex> piece, int count, Span<Vertex> buffer)
    {
        Span<Vector3> straightEdges = [new(1, 0, -min.X), new(-1, 0, max.X), new(0, 1, -min.Y), new(0, -1, max.Y)];
        foreach (var edge in straightEdges)
            count = ClipAtEdge(edge, piece, count, buffer);
        foreach (var edge in edges)
            count = ClipAtEdge(edge, piece, count, buffer);
        return count;
    }

    static int ClipAtEdge(Vector3 edge, Span<Vertex> piece, int count, Span<Vertex> buffer)
    {
        var keptCorners = 0;
        for (var i = 0; i < count; i++)
        {
            ref var a = ref piece[i];
            ref var b = ref piece[(i + 1) % count];
            var distanceA = DistanceInside(edge, a);
            var distanceB = DistanceInside(edge, b);
            if (distanceA >= 0)
                buffer[keptCorners++] = a;
            if (distanceA >= 0 != distanceB >= 0)
                buffer[keptCorners++] = Interpolate(a, b, distanceA / (distanceA - distanceB));
        }
        buffer[..keptCorners].CopyTo(piece);
        return keptCorners;
    }

    static float DistanceInside(Vector3 edge, in Vertex v) => edge.X * v.Position.X + edge.Y * v.Position.Y + edge.Z;

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    static Vector2 ToCanvas(float x, float y, in Matrix4x4 m) =>
        new(x * m.M11 + y * m.M21 + m.M41, x * m.M12 + y * m.M22 + m.M42);

    static Vertex Interpolate(in Vertex a, in Vertex b, float share) =>
        new()
        {
            Position = Vector2.Lerp(a.Position, b.Position, share),
            Depth = a.Depth + (b.Depth - a.Depth) * share,
            Uv = Vector2.Lerp(a.Uv, b.Uv, share),
            Uv2 = Vector2.Lerp(a.Uv2, b.Uv2, share),
            Color =
                a.Color == b.Color
                    ? a.Color
                    : new(
                        Mix(a.Color.R, b.Color.R, share),
                        Mix(a.Color.G, b.Color.G, share),
                        Mix(a.Color.B, b.Color.B, share),
                        Mix(a.Color.A, b.Color.A, share)
                    ),
        };

    static byte Mix(byte a, byte b, float share) => (byte)(a + (b - a) * share + 0.5f);
}

/// <summary>The visible area of a rectangle that is not rotated, in its local units.</summary>
readonly record struct ClipWindow(Vector2 Min, Vector2 Max)
{
    public bool Misses(in BoundingBox box, Vector3 offset) =>
        box.Max.X + offset.X <= Min.X
        || box.Min.X + offset.X >= Max.X
        || box.Max.Y + offset.Y <= Min.Y
        || box.Min.Y + offset.Y >= Max.Y;
}
