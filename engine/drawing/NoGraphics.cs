using System.Numerics;

namespace Engine;

/// <summary>
/// A replacement for the graphics card in tests. It draws nothing, but textures keep their pixels, so these can be
/// written, copied and read. <see cref="Drawn"/> lists what the last frame showed, with position and order.
/// </summary>
public sealed class NoGraphics : IGraphics
{
    /// <summary>The size and the pixels of a texture.</summary>
    sealed record Pixels(int Width, int Height, Color32[] All);

    readonly List<Pixels?> textures = [];
    Recording current = new();
    Recording last = new();

    /// <summary>Everything that the last whole frame showed, bottom to top.</summary>
    public IReadOnlyList<Drawn> Drawn => last.Items;

    /// <summary>Returns what the last frame showed at a point of the window, bottom to top.</summary>
    public IEnumerable<Drawn> At(Vector2 screen) => Drawn.Where(d => d.Target == DrawView.Window && d.Covers(screen));

    public int MakeTexture(int width, int height, Filter filter, Wrapping wrap, int levelCount)
    {
        textures.Add(new(width, height, new Color32[width * height]));
        return textures.Count;
    }

    public void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int level)
    {
        if (level > 0)
            return;
        var targetPixels = textures[texture - 1]!;
        for (var row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(targetPixels.All.AsSpan((y + row) * targetPixels.Width + x));
    }

    public void Read(int texture, int x, int y, int width, int height, Span<Color32> result)
    {
        result[..(width * height)].Clear();
        if (texture == DrawView.Window)
            return; // without graphics there is no window to read from
        var sourcePixels = textures[texture - 1]!;
        for (var row = 0; row < height; row++)
            sourcePixels.All.AsSpan((y + row) * sourcePixels.Width + x, width).CopyTo(result[(row * width)..]);
    }

    public void Copy(int texture, int target)
    {
        if (target == DrawView.Window)
            return;
        var sourcePixels = textures[texture - 1]!;
        var targetPixels = textures[target - 1]!;
        for (var y = 0; y < targetPixels.Height; y++)
        for (var x = 0; x < targetPixels.Width; x++)
            targetPixels.All[y * targetPixels.Width + x] = sourcePixels.All[
                y * sourcePixels.Height / targetPixels.Height * sourcePixels.Width
                    + x * sourcePixels.Width / targetPixels.Width
            ];
    }

    public void Free(int texture) => textures[texture - 1] = null;

    public int MakeShader(string name, string source) => 1;

    public void Begin(in DrawView view)
    {
        if (view.Target == DrawView.Window || view.Clear is not { } color)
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
