/*
 * Solves the quadratic equation for a ray and a sphere around the local origin, and returns the
 * nearer solution, or 0 from inside.
 */
using System.Numerics;

namespace Engine;

/// <summary>A sphere that rays can hit.</summary>
public sealed class SphereCollider : Collider
{
    [Saved]
    public float Radius = 0.5f;

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        float a = direction.LengthSquared();
        float b = Vector3.Dot(from, direction);
        float c = from.LengthSquared() - Radius * Radius;
        // Negative if the ray's line misses the sphere, and 0 if it just touches it.
        var discriminant = b * b - a * c;
        if (discriminant < 0)
            return null;
        var root = MathF.Sqrt(discriminant);
        if (-b + root < 0)
            return null; // the sphere lies behind the start
        return MathF.Max(0, (-b - root) / a);
    }
}
