using System.Numerics;

namespace Engine;

/// <summary>An item that a frame has drawn. Read it before the frame after next, which reuses its memory.</summary>
public readonly struct Drawn
{
    readonly Recording frame;
    readonly int view;
    readonly int first;
    readonly int count;
    readonly SortKey key;

    internal Drawn(
        Recording frame,
        int view,
        int first,
        int count,
        SortKey key,
        Material material,
        Texture? texture,
        object? source
    )
    {
        this.frame = frame;
        this.view = view;
        this.first = first;
        this.count = count;
        this.key = key;
        Material = material;
        Texture = texture;
        Source = source;
    }

    public string SortingLayer => Layers.Sorting[key.Layer];
    public int SortingOrder => key.Order;
    public Material Material { get; }
    public Texture? Texture { get; }

    /// <summary>The renderer, canvas or panel that was drawn.</summary>
    public object? Source { get; }

    public Camera? Camera => frame.View(view).Camera;

    /// <summary>The texture that was drawn to, or <see cref="DrawView.Window"/>.</summary>
    public int Target => frame.View(view).Target;

    /// <summary>The vertices in pixels of the target from its lower left corner, three for each triangle.</summary>
    public Vector2[] Corners
    {
        get
        {
            var corners = new Vector2[count];
            for (var i = 0; i < count; i++)
                corners[i] = ToPixel(frame.Corners[first + i]);
            return corners;
        }
    }

    /// <summary>The lower left and upper right corner of the covered area, in pixels.</summary>
    public (Vector2 Min, Vector2 Max) Extent
    {
        get
        {
            var min = new Vector2(float.MaxValue);
            var max = new Vector2(float.MinValue);
            foreach (var corner in Corners)
                (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
            return (min, max);
        }
    }

    /// <summary>The texture coordinates of the vertices in <see cref="Corners"/>.</summary>
    public IEnumerable<Vector2> Uvs => frame.Corners.Skip(first).Take(count).Select(v => v.Uv);

    public IEnumerable<Color32> Colors => frame.Corners.Skip(first).Take(count).Select(v => v.Color);

    public bool Covers(Vector2 pixel)
    {
        var corners = Corners;
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            float first = Side(corners[i], corners[i + 1], pixel);
            float second = Side(corners[i + 1], corners[i + 2], pixel);
            float third = Side(corners[i + 2], corners[i], pixel);
            if (first >= 0 && second >= 0 && third >= 0 || first <= 0 && second <= 0 && third <= 0)
                return true;
        }
        return false;
    }

    /// <summary>Returns a number whose sign says on which side of a line a point lies.</summary>
    static float Side(Vector2 from, Vector2 to, Vector2 point) =>
        (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);

    Vector2 ToPixel(in Vertex vertex)
    {
        var view = frame.View(this.view);
        var clip = Vector4.Transform(new Vector4(vertex.Position, vertex.Depth, 1), view.ToClip);
        return new((clip.X / clip.W + 1) / 2 * view.Width, (clip.Y / clip.W + 1) / 2 * view.Height);
    }
}
