/*
 * Clips a ray against a box one axis at a time: each axis narrows the stretch from entryDistance
 * to exitDistance, and the box is hit if some stretch is left. The stretch begins at 0, so a start
 * inside the box returns 0.
 */
using System.Numerics;

namespace Engine;

/// <summary>A box that rays can hit.</summary>
public sealed class BoxCollider : Collider
{
    [Saved]
    public Vector3 Center;

    [Saved]
    public Vector3 Size = Vector3.One;

    protected internal override float? Intersect(Vector3 from, Vector3 direction)
    {
        var entryDistance = 0f;
        var exitDistance = float.MaxValue;
        from -= Center;
        for (var axis = 0; axis < 3; axis++)
        {
            var half = MathF.Abs(Size[axis]) / 2;
            if (direction[axis] == 0)
            {
                if (MathF.Abs(from[axis]) > half)
                    return null;
                continue;
            }
            // With half = 0.5, a start at -5 and a direction of 1, a is 4.5 and b is 5.5. From 5
            // with a direction of -1 they trade places, hence the Min and Max below.
            var a = (-half - from[axis]) / direction[axis];
            var b = (half - from[axis]) / direction[axis];
            (entryDistance, exitDistance) = (
                MathF.Max(entryDistance, MathF.Min(a, b)),
                MathF.Min(exitDistance, MathF.Max(a, b))
            );
        }
        return entryDistance <= exitDistance ? entryDistance : null;
    }
}
