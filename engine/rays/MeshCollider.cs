/*
 * Tests a ray against every triangle of a mesh and keeps the smallest distance. Intersect takes
 * the corners from Points by way of the indices in Triangles, three at a time, and
 * IntersectTriangle does the geometry. Without a mesh nothing is hit.
 */
using System.Numerics;

namespace Engine;

/// <summary>A collider made of triangles, which can be hit from both sides.</summary>
public sealed class MeshCollider : Collider
{
    [Saved]
    public Mesh? Mesh;

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        if (Mesh == null)
            return null;
        float? nearest = null;
        var points = Mesh.Points;
        var triangles = Mesh.Triangles;
        // One or two indices left over at the end are ignored.
        for (var i = 0; i + 2 < triangles.Length; i += 3)
            if (
                IntersectTriangle(
                    points[triangles[i]],
                    points[triangles[i + 1]],
                    points[triangles[i + 2]],
                    from,
                    direction
                )
                    is { } distance
                && !(distance >= nearest)
            )
                nearest = distance;
        return nearest;
    }

    static float? IntersectTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 from, Vector3 direction)
    {
        var ab = b - a;
        var ac = c - a;
        var side = Vector3.Cross(direction, ac);
        var determinant = Vector3.Dot(ab, side);
        if (determinant == 0)
            return null; // the triangle is parallel to the ray
        var toStart = from - a;
        var u = Vector3.Dot(toStart, side) / determinant;
        var other = Vector3.Cross(toStart, ab);
        var v = Vector3.Dot(direction, other) / determinant;
        var distance = Vector3.Dot(ac, other) / determinant;
        // The hit point is a + u * ab + v * ac, so these limits keep it within the triangle, edges
        // included. For corners (0,0,0), (1,0,0), (0,1,0) and a ray from (0.25,0.25,-2) along z,
        // determinant is -1, u and v are 0.25 and distance is 2.
        return u >= 0 && v >= 0 && u + v <= 1 && distance >= 0 ? distance : null;
    }
}
