using System.Numerics;

namespace Engine;

/// <summary>
/// A replacement for the graphics card in tests. It draws nothing, but textures keep their pixels, so these can be
/// written, copied and read. <see cref="Drawn"/> lists what the last frame showed, with position and order.
/// </summary>
public sealed class NoGraphics : IGraphics
{
    sealed record Pixels(int Width, int Height, Color32[] All);

    readonly List<Pixels?> textures = [];
    Recording current = new();
    Recording last = new();

    /// <summary>Everything that the last whole frame showed, bottom to top.</summary>
    public IReadOnlyList<Drawn> Drawn => last.Items;

    /// <summary>Returns what the last frame showed at a point of the window, bottom to top.</summary>
    public IEnumerable<Drawn> At(Vector2 screen) => Drawn.Where(d => d.Target == 0 && d.Covers(screen));

    public int MakeTexture(int width, int height, Filter filter, Wrapping wrap, int copies)
    {
        textures.Add(new(width, height, new Color32[width * height]));
        return textures.Count;
    }

    public void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int copy)
    {
        if (copy > 0)
            return;
        var to = textures[texture - 1]!;
        for (var row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(to.All.AsSpan((y + row) * to.Width + x));
    }

    public void Read(int texture, int x, int y, int width, int height, Span<Color32> into)
    {
        into[..(width * height)].Clear();
        if (texture == 0)
            return; // there is no window
        var from = textures[texture - 1]!;
        for (var row = 0; row < height; row++)
            from.All.AsSpan((y + row) * from.Width + x, width).CopyTo(into[(row * width)..]);
    }

    public void Copy(int texture, int target)
    {
        if (target == 0)
            return;
        var from = textures[texture - 1]!;
        var to = textures[target - 1]!;
        for (var y = 0; y < to.Height; y++)
        for (var x = 0; x < to.Width; x++)
            to.All[y * to.Width + x] = from.All[y * from.Height / to.Height * from.Width + x * from.Width / to.Width];
    }

    public void Free(int texture) => textures[texture - 1] = null;

    public int MakeShader(string name, string source) => 1;

    public void Begin(in DrawView view)
    {
        if (view.Target == 0 || view.Clear is not { } color)
            return;
        textures[view.Target - 1]!.All.AsSpan().Fill(color.ToColor32());
    }

    public void Submit(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, ReadOnlySpan<DrawCall> calls) { }

    public void Present()
    {
        (last, current) = (current, last);
        current.Clear();
    }

    public bool PumpWindow() => true;

    internal void Keep(
        in DrawView view,
        SortKey key,
        Material material,
        Texture? texture,
        object? source,
        Vertex[] vertices,
        ReadOnlySpan<int> triangles
    ) => current.Add(view, key, material, texture, source, vertices, triangles);
}

/// <summary>
/// The recording of one frame. Two recordings take turns and keep their memory, so that a still frame allocates nothing
/// in tests either.
/// </summary>
sealed class Recording
{
    public readonly List<Drawn> Items = [];
    public readonly List<Vertex> Corners = []; // three for each triangle
    readonly List<DrawView> views = [];

    public void Add(
        in DrawView view,
        SortKey key,
        Material material,
        Texture? texture,
        object? source,
        Vertex[] vertices,
        ReadOnlySpan<int> triangles
    )
    {
        if (views.Count == 0 || views[^1] != view)
            views.Add(view);
        Items.Add(new(this, views.Count - 1, Corners.Count, triangles.Length, key, material, texture, source));
        foreach (var i in triangles)
            Corners.Add(vertices[i]);
    }

    public DrawView View(int number) => views[number];

    public void Clear()
    {
        Items.Clear();
        Corners.Clear();
        views.Clear();
    }
}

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

    /// <summary>The texture that was drawn to, or 0 for the window.</summary>
    public int Target => frame.View(view).Target;

    /// <summary>The vertices in pixels of the target from its lower left corner, three for each triangle.</summary>
    public Vector2[] Corners
    {
        get
        {
            var corners = new Vector2[count];
            for (var i = 0; i < count; i++)
                corners[i] = Pixel(frame.Corners[first + i]);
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
        var c = Corners;
        for (var i = 0; i + 2 < c.Length; i += 3)
        {
            float a = Side(c[i], c[i + 1], pixel);
            float b = Side(c[i + 1], c[i + 2], pixel);
            float d = Side(c[i + 2], c[i], pixel);
            if (a >= 0 && b >= 0 && d >= 0 || a <= 0 && b <= 0 && d <= 0)
                return true;
        }
        return false;
    }

    static float Side(Vector2 from, Vector2 to, Vector2 point) =>
        (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);

    Vector2 Pixel(in Vertex v)
    {
        var view = frame.View(this.view);
        var clip = Vector4.Transform(new Vector4(v.Position, v.Depth, 1), view.ToClip);
        return new((clip.X / clip.W + 1) / 2 * view.Width, (clip.Y / clip.W + 1) / 2 * view.Height);
    }
}
