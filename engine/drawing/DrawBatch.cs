using System.Runtime.InteropServices;
namespace Engine;

/// <summary>
/// Corner points that their owner keeps from frame to frame, in its own units, bottom to top. Neighbours with the same material and
/// texture become one draw call.
/// </summary>
public sealed class DrawBatch
{
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];
    readonly List<DrawCall> calls = [];

    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);
    public ReadOnlySpan<DrawCall> Calls => CollectionsMarshal.AsSpan(calls);

    /// <summary>No triangles other than those of <see cref="AddQuads"/>.</summary>
    internal bool OnlyQuads { get; private set; } = true;

    public void Clear()
    {
        OnlyQuads = true;
        vertices.Clear();
        indices.Clear();
        calls.Clear();
    }

    /// <summary>Room for pieces with four corners each, to be filled in going round: 0, 1, 2 and 0, 2, 3 become triangles.</summary>
    public Span<Vertex> AddQuads(Material material, Texture? texture, int quads)
    {
        var first = vertices.Count;
        var into = Room(material, texture, quads * 6);
        for (int i = 0, v = first; i < into.Length; i += 6, v += 4) Quad.Indices(into.Slice(i, 6), v);
        CollectionsMarshal.SetCount(vertices, first + quads * 4);
        return CollectionsMarshal.AsSpan(vertices)[first..];
    }

    /// <summary>Room for the corner points of any triangles; their indices count from the first of these points.</summary>
    public Span<Vertex> Add(Material material, Texture? texture, int points, ReadOnlySpan<int> triangles)
    {
        OnlyQuads = false;
        var first = vertices.Count;
        var into = Room(material, texture, triangles.Length);
        for (var i = 0; i < into.Length; i++) into[i] = triangles[i] + first;
        CollectionsMarshal.SetCount(vertices, first + points);
        return CollectionsMarshal.AsSpan(vertices)[first..];
    }

    Span<int> Room(Material material, Texture? texture, int count)
    {
        var first = indices.Count;
        CollectionsMarshal.SetCount(indices, first + count);
        if (calls.Count > 0 && ReferenceEquals(calls[^1].Material, material) && ReferenceEquals(calls[^1].Texture, texture))
            calls[^1] = calls[^1] with { Count = calls[^1].Count + count };
        else calls.Add(new(material, texture, first, count));
        return CollectionsMarshal.AsSpan(indices)[first..];
    }
}

static class Quad
{
    public static void Indices(Span<int> into, int first)
    {
        into[5] = first + 3;
        into[0] = into[3] = first;
        into[1] = first + 1;
        into[2] = into[4] = first + 2;
    }
}
