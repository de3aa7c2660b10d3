using System.Numerics;

namespace Engine;

/// <summary>
/// Vertices that their owner keeps from frame to frame, in its local units, bottom to top. Consecutive ones with the
/// same material and texture become one draw call.
/// </summary>
public sealed class DrawBatch
{
    readonly ReusableList<Vertex> vertices = new();
    readonly ReusableList<int> indices = new();
    readonly ReusableList<DrawCall> calls = new();

    public ReadOnlySpan<Vertex> Vertices => vertices.All;
    public ReadOnlySpan<int> Indices => indices.All;
    public ReadOnlySpan<DrawCall> Calls => calls.All;

    /// <summary>Whether all triangles were added by <see cref="AddQuads"/>.</summary>
    internal bool HasOnlyQuads { get; private set; } = true;

    public void Clear()
    {
        HasOnlyQuads = true;
        vertices.Clear();
        indices.Clear();
        calls.Clear();
    }

    /// <summary>
    /// Adds quads and returns their vertices, which the caller must fill in their order around each quad. 0, 1, 2 and
    /// 0, 2, 3 become triangles.
    /// </summary>
    public Span<Vertex> AddQuads(Material material, Texture? texture, int quads)
    {
        var first = vertices.Count;
        var newIndices = AddIndices(material, texture, quads * Quad.Indices);
        for (int i = 0, vertex = first; i < newIndices.Length; i += Quad.Indices, vertex += Quad.Corners)
            Quad.FillIndices(newIndices.Slice(i, Quad.Indices), vertex);
        return vertices.AddUninitialized(quads * Quad.Corners);
    }

    /// <summary>
    /// Adds triangles and returns their vertices, which the caller must fill. The indices count from the first of these
    /// vertices.
    /// </summary>
    public Span<Vertex> Add(Material material, Texture? texture, int points, ReadOnlySpan<int> triangles)
    {
        HasOnlyQuads = false;
        var first = vertices.Count;
        var newIndices = AddIndices(material, texture, triangles.Length);
        for (var i = 0; i < newIndices.Length; i++)
            newIndices[i] = triangles[i] + first;
        return vertices.AddUninitialized(points);
    }

    Span<int> AddIndices(Material material, Texture? texture, int count)
    {
        DrawCall.AddTo(calls, new(material, texture, indices.Count, count));
        return indices.AddUninitialized(count);
    }
}
