/*
 * Follows a ray to the plane z = 0 and asks Contains whether the point reached there lies in the
 * polygon. A ray parallel to the plane misses, even if it runs within it.
 */
using System.Numerics;

namespace Engine;

/// <summary>A polygon in the plane of x and y.</summary>
public sealed class PolygonCollider : Collider
{
    [Saved]
    public Vector2[] Points = [];

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        if (direction.Z == 0)
            return null;
        var distance = -from.Z / direction.Z;
        var point = from + direction * distance;
        return distance >= 0 && Contains(new(point.X, point.Y)) ? distance : null;
    }

    public bool Contains(Vector2 point)
    {
        var isInside = false;
        // Starting with the last point as previous closes the outline.
        for (int i = 0, previous = Points.Length - 1; i < Points.Length; previous = i++)
        {
            var a = Points[previous];
            var b = Points[i];
            // The first test is false for level edges, so a.Y - b.Y is never 0 in the division.
            if (point.Y < a.Y != point.Y < b.Y && point.X - b.X < (a.X - b.X) * (point.Y - b.Y) / (a.Y - b.Y))
                isInside = !isInside;
        }
        return isInside;
    }
}
