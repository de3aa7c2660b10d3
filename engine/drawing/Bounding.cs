/*
 * Finds axis-aligned boxes in two independent ways: one carries a local box through a matrix, the
 * other grows around points.
 */
using System.Numerics;

namespace Engine;

/// <summary>Calculates the boxes around objects.</summary>
static class Bounding
{
    /// <summary>Returns the box in world space around a box in an object's local space.</summary>
    public static Bounds Box(Vector3 min, Vector3 max, in Matrix4x4 toWorld)
    {
        var half = (max - min) / 2;
        // Absolute values add up the reach of the three local axes whichever way they point: half
        // sizes (1, 2, 3) turned 90 degrees about z become (2, 1, 3).
        return new(
            Vector3.Transform(min + half, toWorld),
            new(
                MathF.Abs(toWorld.M11) * half.X + MathF.Abs(toWorld.M21) * half.Y + MathF.Abs(toWorld.M31) * half.Z,
                MathF.Abs(toWorld.M12) * half.X + MathF.Abs(toWorld.M22) * half.Y + MathF.Abs(toWorld.M32) * half.Z,
                MathF.Abs(toWorld.M13) * half.X + MathF.Abs(toWorld.M23) * half.Y + MathF.Abs(toWorld.M33) * half.Z
            )
        );
    }

    public static (Vector3 Min, Vector3 Max) Of(ReadOnlySpan<Vector3> points)
    {
        // Without points both corners are zero, just as for a single point at the origin.
        if (points.IsEmpty)
            return default;
        var min = points[0];
        var max = points[0];
        foreach (var point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return (min, max);
    }
}
