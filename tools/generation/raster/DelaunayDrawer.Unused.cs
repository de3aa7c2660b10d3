/*
 * Triangulates four fixed points when the component starts, and gives its owner a grey mesh of the
 * result. The triangulation is set up with the rectangle before points are added, and its
 * triangles are then read as indexes into its vertices.
 */
namespace Generation;

/// <summary>
/// Not in use. A demonstration of the triangles that <see cref="DelaunayTriangulation"/> makes of a few points.
/// </summary>
public sealed class DelaunayDrawer : Component
{
    static readonly Color32 grey = new(128, 128, 128);
    static readonly Vector2[] currentPosList = [new(0, 0), new(9, 0), new(0, 9), new(9, 15)];

    public Rect rect = new(-50, -50, 200, 200);

    protected override void WhenStarted()
    {
        var delaunayTriangulation = new DelaunayTriangulation();
        delaunayTriangulation.Setup(rect);
        foreach (var point in currentPosList)
            delaunayTriangulation.Add(point);
        var vertices = delaunayTriangulation.GetVertices();
        var corners = delaunayTriangulation
            .GetTriangles()
            .SelectMany(static triangle => triangle.GetTriIndexs())
            .ToArray();
        // Triangles share no points here: each index becomes a point of its own, so the triangle
        // list just counts up from 0.
        Owner.Add<MeshRenderer>().Mesh = new()
        {
            Points = Array.ConvertAll(corners, corner => new Vector3(vertices[corner], 0)),
            Triangles = [.. Enumerable.Range(0, corners.Length)],
            Colors = Array.ConvertAll(corners, static _ => grey),
        };
    }
}
