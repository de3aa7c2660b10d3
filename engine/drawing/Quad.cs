using System.Numerics;

namespace Engine;

/// <summary>
/// The numbers and the order of a quad's vertices: lower left, upper left, upper right, lower right. They form two
/// triangles.
/// </summary>
static class Quad
{
    public const int Corners = 4;

    /// <summary>The number of indices of the two triangles.</summary>
    public const int Indices = 6;

    /// <summary>Returns how many vertices the quads with this number of indices have.</summary>
    public static int CornersOf(int indices) => indices / Indices * Corners;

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
