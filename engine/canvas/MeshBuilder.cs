/*
 * Collects points and, separately, triangles that refer to those points by index, so that
 * triangles can share corners. Points are appended first, and the triangles then name them by
 * their position in the list. Quads take both steps in one call, while free shapes combine single
 * points with explicit triangles. Clearing resets only the counters, and readers see just the used
 * front of each buffer.
 */
using System.Numerics;

namespace Engine;

/// <summary>A corner of a triangle.</summary>
public struct MeshPoint
{
    public Vector3 Position;
    public Color32 Color;
    public Vector2 Uv;
    public Vector2 Uv2;
}

/// <summary>
/// The triangles of a graphic in its local units. The buffers are kept, so refilling the mesh allocates nothing.
/// </summary>
public sealed class MeshBuilder
{
    MeshPoint[] points = [];
    int[] triangles = [];
    int cornerCount;

    public int Count { get; private set; }
    /// <summary>
    /// The span ends at Count, so an index into the spare capacity throws. Don't hold the reference
    /// across an Add, which may move the points to a new array.
    /// </summary>
    public ref MeshPoint this[int i] => ref points.AsSpan(0, Count)[i];

    internal ReadOnlySpan<MeshPoint> Points => points.AsSpan(0, Count);
    internal ReadOnlySpan<int> Triangles => triangles.AsSpan(0, cornerCount);

    /// <summary>Whether every four consecutive points are one quad.</summary>
    internal bool HasOnlyQuads { get; private set; } = true;

    public void Clear() => (Count, cornerCount, HasOnlyQuads) = (0, 0, true);

    public void Add(in MeshPoint p)
    {
        // The capacity goes 0, 4, 8, 16; the minimum is needed because doubling zero stays zero.
        if (Count == points.Length)
            Array.Resize(ref points, Math.Max(4, Count * 2));
        points[Count++] = p;
    }

    public void AddTriangle(int a, int b, int c)
    {
        // One free triangle is enough to clear this until the next Clear.
        HasOnlyQuads = false;
        AddCorners(a, b, c);
    }

    /// <summary>Adds four points: lower left, upper left, upper right, lower right.</summary>
    public void AddQuad(Rect rect, Rect uv, Color32 color)
    {
        var x = rect.X;
        var y = rect.Y;
        var right = rect.X + rect.Width;
        var top = rect.Y + rect.Height;
        var u = uv.X;
        var v = uv.Y;
        var uRight = uv.X + uv.Width;
        var vTop = uv.Y + uv.Height;
        AddQuad(
            new()
            {
                Position = new(x, y, 0),
                Uv = new(u, v),
                Color = color,
            },
            new()
            {
                Position = new(x, top, 0),
                Uv = new(u, vTop),
                Color = color,
            },
            new()
            {
                Position = new(right, top, 0),
                Uv = new(uRight, vTop),
                Color = color,
            },
            new()
            {
                Position = new(right, y, 0),
                Uv = new(uRight, v),
                Color = color,
            }
        );
    }

    /// <summary>Adds a quad from four points in their order around it.</summary>
    public void AddQuad(in MeshPoint a, in MeshPoint b, in MeshPoint c, in MeshPoint d)
    {
        // Taken before the points are added: with 8 points present, the triangles become 8, 9, 10
        // and 8, 10, 11.
        var first = Count;
        Add(a);
        Add(b);
        Add(c);
        Add(d);
        // Calling AddTriangle here would clear HasOnlyQuads.
        AddCorners(first, first + 1, first + 2);
        AddCorners(first, first + 2, first + 3);
    }

    /// <summary>
    /// Covers points that no triangle uses, too.
    /// </summary>
    internal BoundingBox MeasureBox()
    {
        var box = Engine.BoundingBox.None;
        foreach (ref readonly var point in Points)
            box.Add(point.Position);
        return box;
    }

    void AddCorners(int a, int b, int c)
    {
        // Doubling always makes room for three more, as the length is at least 6 after the first
        // growth.
        if (cornerCount + 3 > triangles.Length)
            Array.Resize(ref triangles, Math.Max(6, triangles.Length * 2));
        (triangles[cornerCount], triangles[cornerCount + 1], triangles[cornerCount + 2]) = (a, b, c);
        cornerCount += 3;
    }
}
