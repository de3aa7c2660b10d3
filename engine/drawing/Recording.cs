namespace Engine;

/// <summary>
/// What <see cref="NoGraphics"/> has drawn in one frame, for tests. Two recordings take turns and keep their memory,
/// so that a still frame allocates nothing in tests either.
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
