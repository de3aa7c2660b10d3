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
        var newIndices = AddIndices(material, texture, quads * 6);
        for (int i = 0, v = first; i < newIndices.Length; i += 6, v += 4)
            Quad.FillIndices(newIndices.Slice(i, 6), v);
        return vertices.AddUninitialized(quads * 4);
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

/// <summary>
/// The order of the corners of a quad: lower left, upper left, upper right, lower right. They form two triangles.
/// </summary>
static class Quad
{
    /// <summary>Returns a corner of the square from (0, 0) to (1, 1).</summary>
    public static Vector2 UnitCorner(int index) => new(index is 2 or 3 ? 1 : 0, index is 1 or 2 ? 1 : 0);

    /// <summary>Writes the indices of the triangles 0, 1, 2 and 0, 2, 3.</summary>
    public static void FillIndices(Span<int> indices, int first)
    {
        indices[5] = first + 3; // PERF: the highest index comes first, so that the length is checked only once
        indices[0] = first;
        indices[1] = first + 1;
        indices[2] = first + 2;
        indices[3] = first;
        indices[4] = first + 2;
    }
}
