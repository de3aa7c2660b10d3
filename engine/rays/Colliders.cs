/*
 * Finds where a ray meets a box, a sphere, a mesh of triangles or a flat polygon. Enabled
 * colliders stand in one static list, which Rays.Cast walks; for those on the mask's layers it
 * converts the ray into the collider's own space and calls Intersect. The answer is a factor t of
 * zero or more, so that from + direction * t is the hit. The direction keeps whatever length it
 * has, since normalizing it here would change the unit of t.
 */
using System.Numerics;

namespace Engine;

/// <summary>A shape that <see cref="Rays"/> can hit, in its object's own units.</summary>
public abstract class Collider : Component
{
    /// <summary>
    /// Rays.Cast enumerates this list directly, so enabling or disabling a collider during that
    /// loop would make the enumeration throw.
    /// </summary>
    internal static readonly List<Collider> All = [];

    /// <summary>
    /// Returns the distance to the shape, as a multiple of the direction vector. Null if the ray misses it.
    /// </summary>
    protected internal abstract float? Intersect(Vector3 from, Vector3 direction);

    protected internal override void WhenEnabled() => All.Add(this);

    protected internal override void WhenDisabled() => All.Remove(this);
}

public sealed class BoxCollider : Collider
{
    [Saved]
    public Vector3 Center,
        Size = Vector3.One;

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        var near = 0f;
        var far = float.MaxValue;
        from -= Center;
        for (var axis = 0; axis < 3; axis++)
        {
            var half = MathF.Abs(Size[axis]) / 2;
            // A ray parallel to this pair of faces never crosses them, so only its start decides.
            // Dividing would give 0 / 0, which is NaN, for a start exactly on a face.
            if (direction[axis] == 0)
            {
                if (MathF.Abs(from[axis]) > half)
                    return null;
                continue;
            }
            var a = (-half - from[axis]) / direction[axis];
            var b = (half - from[axis]) / direction[axis];
            (near, far) = (MathF.Max(near, MathF.Min(a, b)), MathF.Min(far, MathF.Max(a, b)));
        }
        return near <= far ? near : null;
    }
}

public sealed class SphereCollider : Collider
{
    [Saved]
    public float Radius = 0.5f;

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        float a = direction.LengthSquared();
        float b = Vector3.Dot(from, direction);
        float c = from.LengthSquared() - Radius * Radius;
        // Solves a * t² + 2 * b * t + c = 0 for t. From z = -5 along z = 1 with radius 0.5, a is
        // 1, b is -5 and c is 24.75, so this is 0.25, root is 0.5 and the hit is at 4.5. The
        // direction must not be zero, or a would be 0; Rays.Cast skips that case.
        var under = b * b - a * c;
        if (under < 0)
            return null;
        var root = MathF.Sqrt(under);
        if (-b + root < 0)
            return null; // the sphere lies behind the start
        // The nearer solution is negative if the ray starts inside the sphere, and then becomes 0.
        return MathF.Max(0, (-b - root) / a);
    }
}

/// <summary>A collider made of triangles, which can be hit from both sides.</summary>
public sealed class MeshCollider : Collider
{
    [Saved]
    public Mesh? Mesh;

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        if (Mesh == null)
            return null;
        // A comparison with null is false, so the first hit is accepted. Of equally near hits, the
        // earlier triangle stays.
        float? nearest = null;
        var points = Mesh.Points;
        var triangles = Mesh.Triangles;
        for (var i = 0; i + 2 < triangles.Length; i += 3)
            if (
                IntersectTriangle(
                    points[triangles[i]],
                    points[triangles[i + 1]],
                    points[triangles[i + 2]],
                    from,
                    direction
                )
                    is { } at
                && !(at >= nearest)
            )
                nearest = at;
        return nearest;
    }

    static float? IntersectTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 from, Vector3 direction)
    {
        var ab = b - a;
        var ac = c - a;
        var side = Vector3.Cross(direction, ac);
        // The sign depends on which side faces the ray. Dividing by the signed value keeps the
        // tests below valid for both sides.
        var turn = Vector3.Dot(ab, side);
        if (turn == 0)
            return null; // the triangle is parallel to the ray
        var toStart = from - a;
        var u = Vector3.Dot(toStart, side) / turn;
        var other = Vector3.Cross(toStart, ab);
        var v = Vector3.Dot(direction, other) / turn;
        var at = Vector3.Dot(ac, other) / turn;
        return u >= 0 && v >= 0 && u + v <= 1 && at >= 0 ? at : null;
    }
}

/// <summary>A polygon in the plane of x and y.</summary>
public sealed class PolygonCollider : Collider
{
    [Saved]
    public Vector2[] Points = [];

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        if (direction.Z == 0)
            return null;
        var at = -from.Z / direction.Z;
        var place = from + direction * at;
        return at >= 0 && Contains(new(place.X, place.Y)) ? at : null;
    }

    /// <summary>
    /// Counts the edges that cross the point's height to its right; an odd number means inside.
    /// Fewer than three points give false.
    /// </summary>
    public bool Contains(Vector2 point)
    {
        var inside = false;
        for (int i = 0, before = Points.Length - 1; i < Points.Length; before = i++)
        {
            var a = Points[before];
            var b = Points[i];
            if (point.Y < a.Y != point.Y < b.Y && point.X - b.X < (a.X - b.X) * (point.Y - b.Y) / (a.Y - b.Y))
                inside = !inside;
        }
        return inside;
    }
}
