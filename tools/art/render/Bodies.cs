using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>An ellipsoid around the origin. It is one of the basic shapes that models consist of.</summary>
sealed class Ball : Shape
{
    readonly V3 size;
    readonly V small;

    public Ball(float r)
        : this(new Vector3(r)) { }

    public Ball(Vector3 radii)
    {
        size = new(Vector3.One / radii);
        small = Simd.Of(MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)));
        Bound(default, MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z)));
    }

    public override V DistanceTo(in V3 p)
    {
        var scaled = new V3(p.X * size.X, p.Y * size.Y, p.Z * size.Z);
        var scaledLength = scaled.Length();
        var gradient = new V3(scaled.X * size.X, scaled.Y * size.Y, scaled.Z * size.Z).Length();
        return Simd.Select(
            Vector256.LessThan(scaledLength, Simd.Of(.2f)),
            (scaledLength - Simd.One) * small,
            scaledLength * (scaledLength - Simd.One) / Simd.Max(gradient, Simd.Of(1e-6f))
        );
    }
}

/// <summary>A box with edges that can be rounded.</summary>
sealed class Block : Shape
{
    readonly V3 half;
    readonly V round;

    /// <param name="size">Full size; the block stands on y = 0.</param>
    /// <param name="round">Radius of the rounded edges; 0 for sharp ones.</param>
    public Block(Vector3 size, float round = 0)
    {
        half = new(size / 2 - new Vector3(round));
        this.round = Simd.Of(round);
        Bound(new(0, size.Y / 2, 0), size.Length() / 2);
    }

    public override V DistanceTo(in V3 p)
    {
        var x = Simd.Abs(p.X) - half.X;
        var y = Simd.Abs(p.Y - half.Y - round) - half.Y;
        var z = Simd.Abs(p.Z) - half.Z;
        var outside = new V3(Simd.Max(x, Simd.Zero), Simd.Max(y, Simd.Zero), Simd.Max(z, Simd.Zero)).Length();
        return outside + Simd.Min(Simd.Max(x, Simd.Max(y, z)), Simd.Zero) - round;
    }
}

/// <summary>A cone or cylinder that stands on y = 0, with one radius at the foot and another at the top.</summary>
sealed class Cone : Shape
{
    readonly float low;
    readonly float high;
    readonly float height;
    readonly V round;

    public Cone(float lowRadius, float highRadius, float height, float round = 0)
    {
        (low, high, this.height) = (lowRadius - round, MathF.Max(highRadius - round, 0), height - 2 * round);
        this.round = Simd.Of(round);
        Bound(
            new(0, height / 2, 0),
            MathF.Sqrt(height * height / 4 + MathF.Max(lowRadius, highRadius) * MathF.Max(lowRadius, highRadius))
        );
    }

    public override V DistanceTo(in V3 p)
    {
        var half = height / 2;
        var fromAxis = Simd.Length(p.X, p.Z);
        var fromMiddle = p.Y - Simd.Of(half) - round;
        var capRadius = Simd.Select(Vector256.LessThan(fromMiddle, Simd.Zero), Simd.Of(low), Simd.Of(high));
        var capX = fromAxis - Simd.Min(fromAxis, capRadius);
        var capY = Simd.Abs(fromMiddle) - Simd.Of(half);
        var slopeX = high - low;
        var slopeY = 2 * half;
        var share = Simd.Clamp(
            ((Simd.Of(high) - fromAxis) * Simd.Of(slopeX) + (Simd.Of(half) - fromMiddle) * Simd.Of(slopeY))
                * Simd.Of(1 / (slopeX * slopeX + slopeY * slopeY)),
            0,
            1
        );
        var sideX = fromAxis - Simd.Of(high) + Simd.Of(slopeX) * share;
        var sideY = fromMiddle - Simd.Of(half) + Simd.Of(slopeY) * share;
        var inside = Vector256.LessThan(sideX, Simd.Zero) & Vector256.LessThan(capY, Simd.Zero);
        var distance = Vector256.Sqrt(Simd.Min(capX * capX + capY * capY, sideX * sideX + sideY * sideY));
        return Simd.Select(inside, -distance, distance) - round;
    }
}

/// <summary>A rod between two points, thinner or thicker at its end.</summary>
sealed class Rod : Shape
{
    readonly V3 from;
    readonly V3 along;
    readonly V perLength;
    readonly V thick;
    readonly V grow;

    public Rod(Vector3 a, Vector3 b, float radius, float endRadius = -1)
    {
        if (endRadius < 0)
            endRadius = radius;
        from = new(a);
        along = new(b - a);
        perLength = Simd.Of(1 / MathF.Max((b - a).LengthSquared(), 1e-9f));
        thick = Simd.Of(radius);
        grow = Simd.Of(endRadius - radius);
        Bound((a + b) / 2, Vector3.Distance(a, b) / 2 + MathF.Max(radius, endRadius));
    }

    public override V DistanceTo(in V3 p)
    {
        var fromStart = p - from;
        var share = Simd.Clamp(fromStart.Dot(along) * perLength, 0, 1);
        return (fromStart - along * share).Length() - thick - grow * share;
    }
}

/// <summary>A ring lying flat round the y axis.</summary>
sealed class Ring : Shape
{
    readonly V big;
    readonly V thick;
    readonly V flat;

    /// <param name="tall">Height of the ring, divided by its thickness.</param>
    public Ring(float radius, float thick, float tall = 1)
    {
        big = Simd.Of(radius);
        this.thick = Simd.Of(thick);
        flat = Simd.Of(1 / tall);
        Bound(default, radius + thick * MathF.Max(1, tall));
    }

    public override V DistanceTo(in V3 p) => Simd.Length(Simd.Length(p.X, p.Z) - big, p.Y * flat) - thick;
}

/// <summary>A gable: a roof of this size on y = 0, its ridge along z.</summary>
sealed class Gable : Shape
{
    readonly V halfWide;
    readonly V halfLong;

    // The normal of the right slope.
    readonly V normalX;
    readonly V normalY;

    public Gable(Vector3 size)
    {
        halfWide = Simd.Of(size.X / 2);
        halfLong = Simd.Of(size.Z / 2);
        var slope = Vector2.Normalize(new Vector2(size.Y, size.X / 2));
        normalX = Simd.Of(slope.X);
        normalY = Simd.Of(slope.Y);
        Bound(new(0, size.Y / 2, 0), size.Length() / 2);
    }

    public override V DistanceTo(in V3 p) =>
        Simd.Max(Simd.Max((Simd.Abs(p.X) - halfWide) * normalX + p.Y * normalY, -p.Y), Simd.Abs(p.Z) - halfLong);
}

/// <summary>A hipped roof or a spire: four slopes from a base to a smaller top.</summary>
sealed class Pyramid : Shape
{
    readonly V halfX;
    readonly V halfZ;
    readonly V up;

    // The normals of the slopes: (xx, xy) towards x, (zx, zy) towards z.
    readonly V xx;
    readonly V xy;
    readonly V zx;
    readonly V zy;

    public Pyramid(Vector3 size, Vector2 top = default)
    {
        halfX = Simd.Of(size.X / 2);
        halfZ = Simd.Of(size.Z / 2);
        up = Simd.Of(size.Y);
        var sx = Vector2.Normalize(new Vector2(size.Y, (size.X - top.X) / 2));
        (xx, xy) = (Simd.Of(sx.X), Simd.Of(sx.Y));
        var sz = Vector2.Normalize(new Vector2(size.Y, (size.Z - top.Y) / 2));
        (zx, zy) = (Simd.Of(sz.X), Simd.Of(sz.Y));
        Bound(new(0, size.Y / 2, 0), size.Length() / 2);
    }

    public override V DistanceTo(in V3 p) =>
        Simd.Max(
            Simd.Max((Simd.Abs(p.X) - halfX) * xx + p.Y * xy, (Simd.Abs(p.Z) - halfZ) * zx + p.Y * zy),
            Simd.Max(-p.Y, p.Y - up)
        );
}

/// <summary>Everything on one side of a plane.</summary>
sealed class HalfSpace : Shape
{
    readonly V3 normal;
    readonly V at;

    public HalfSpace(Vector3 normal, float at)
    {
        normal = Vector3.Normalize(normal);
        this.normal = new(normal);
        this.at = Simd.Of(at);
        Bound(default, 1e4f);
    }

    public override V DistanceTo(in V3 p) => p.Dot(normal) - at;
}

/// <summary>A flat body: an outline in x and y, with a thickness along z.</summary>
sealed class Slab : Shape
{
    readonly Vector2[] points;
    readonly V half;
    readonly V round;

    public Slab(float depth, float round, params Vector2[] outline)
    {
        points = outline;
        half = Simd.Of(depth / 2 - round);
        this.round = Simd.Of(round);
        var low = outline.Aggregate(Vector2.Min);
        var high = outline.Aggregate(Vector2.Max);
        var mid = (low + high) / 2;
        Bound(new(mid, 0), new Vector3((high - low) / 2 + new Vector2(round), depth / 2).Length());
    }

    public override V DistanceTo(in V3 p)
    {
        var flat = Outline.DistanceTo(points, p.X, p.Y);
        var z = Simd.Abs(p.Z) - half;
        return Simd.Length(Simd.Max(flat, Simd.Zero), Simd.Max(z, Simd.Zero))
            + Simd.Min(Simd.Max(flat, z), Simd.Zero)
            - round;
    }
}

/// <summary>A round body, as from a lathe: an outline of radius and height, rotated around the y axis.</summary>
sealed class Lathed : Shape
{
    readonly Vector2[] points;
    readonly V round;

    public Lathed(float round, params Vector2[] outline)
    {
        points = outline;
        this.round = Simd.Of(round);
        float low = outline.Min(o => o.Y);
        float high = outline.Max(o => o.Y);
        float wide = outline.Max(o => o.X);
        Bound(new(0, (low + high) / 2, 0), new Vector2(wide, (high - low) / 2).Length() + round);
    }

    public override V DistanceTo(in V3 p) => Outline.DistanceTo(points, Simd.Length(p.X, p.Z), p.Y) - round;
}

static class Outline
{
    /// <summary>Returns the distance to a closed outline in a plane. It is negative inside.</summary>
    public static V DistanceTo(Vector2[] points, V x, V y)
    {
        var nearest = Simd.Of(1e12f);
        var sign = Simd.One;
        for (int i = 0, j = points.Length - 1; i < points.Length; j = i++)
        {
            var corner = points[i];
            var side = points[j] - corner;
            var fromCornerX = x - Simd.Of(corner.X);
            var fromCornerY = y - Simd.Of(corner.Y);
            var share = Simd.Clamp(
                (fromCornerX * Simd.Of(side.X) + fromCornerY * Simd.Of(side.Y))
                    * Simd.Of(1 / MathF.Max(side.LengthSquared(), 1e-12f)),
                0,
                1
            );
            var toSideX = fromCornerX - Simd.Of(side.X) * share;
            var toSideY = fromCornerY - Simd.Of(side.Y) * share;
            nearest = Simd.Min(nearest, toSideX * toSideX + toSideY * toSideY);
            var above = Vector256.GreaterThanOrEqual(y, Simd.Of(corner.Y));
            var below = Vector256.LessThan(y, Simd.Of(points[j].Y));
            var left = Vector256.GreaterThan(Simd.Of(side.X) * fromCornerY, Simd.Of(side.Y) * fromCornerX);
            var flip = (above & below & left) | (~above & ~below & ~left);
            sign = Simd.Select(flip, -sign, sign);
        }
        return sign * Vector256.Sqrt(nearest);
    }
}
