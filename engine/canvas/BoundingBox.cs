/*
 * Boxes grow by taking the smaller Min and the larger Max on each axis. Start a union from None: a
 * default box is the point (0, 0, 0) and would pull the origin in.
 */
using System.Numerics;

namespace Engine;

/// <summary>A bounding box on a canvas.</summary>
struct BoundingBox
{
    /// <summary>A box that contains nothing, for adding points and other boxes.</summary>
    public static readonly BoundingBox None = new()
    {
        Min = new(float.PositiveInfinity),
        Max = new(float.NegativeInfinity),
    };

    public Vector3 Min;
    public Vector3 Max;

    /// <summary>
    /// X alone decides, and a box of zero width isn't empty.
    /// </summary>
    public readonly bool IsEmpty => Min.X > Max.X;

    public void Add(Vector3 point)
    {
        Min = Vector3.Min(Min, point);
        Max = Vector3.Max(Max, point);
    }

    public static BoundingBox Of(in Rect r) =>
        new() { Min = new(r.X, r.Y, 0), Max = new(r.X + r.Width, r.Y + r.Height, 0) };

    public void Add(in BoundingBox other)
    {
        Min = Vector3.Min(Min, other.Min);
        Max = Vector3.Max(Max, other.Max);
    }

    public void Add(in BoundingBox other, Vector3 offset)
    {
        // An empty box stays infinite under a finite offset, so adding it changes nothing.
        Min = Vector3.Min(Min, other.Min + offset);
        Max = Vector3.Max(Max, other.Max + offset);
    }

    public void Add(in BoundingBox other, in Matrix4x4 transform)
    {
        // Infinity minus infinity in the middle of an empty box would give NaN and spoil this one.
        if (other.IsEmpty)
            return;
        var transformed = other.TransformedBy(transform);
        Min = Vector3.Min(Min, transformed.Min);
        Max = Vector3.Max(Max, transformed.Max);
    }

    /// <summary>Returns the axis-aligned box around this one after a transform.</summary>
    public readonly BoundingBox TransformedBy(in Matrix4x4 m)
    {
        var middle = Vector3.Transform((Min + Max) / 2, m);
        var half = (Max - Min) / 2;
        // Absolute values add up the farthest reach of each axis: a quarter turn about Z takes
        // half sizes (2, 1, 0) to (1, 2, 0), where signed terms could put Min above Max.
        var newHalf =
            Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * half.X
            + Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * half.Y
            + Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * half.Z;
        return new() { Min = middle - newHalf, Max = middle + newHalf };
    }
}
