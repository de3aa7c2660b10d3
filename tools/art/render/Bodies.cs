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
        var q = new V3(p.X * size.X, p.Y * size.Y, p.Z * size.Z);
        var k0 = q.Length();
        var k1 = new V3(q.X * size.X, q.Y * size.Y, q.Z * size.Z).Length();
        return Simd.Select(
            Vector256.LessThan(k0, Simd.Of(.2f)),
            (k0 - Simd.One) * small,
            k0 * (k0 - Simd.One) / Simd.Max(k1, Simd.Of(1e-6f))
        );
    }
}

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
        var qx = Simd.Length(p.X, p.Z);
        var qy = p.Y - Simd.Of(half) - round;
        var capRadius = Simd.Select(Vector256.LessThan(qy, Simd.Zero), Simd.Of(low), Simd.Of(high));
        var cax = qx - Simd.Min(qx, capRadius);
        var cay = Simd.Abs(qy) - Simd.Of(half);
        var k2x = high - low;
        var k2y = 2 * half;
        var t = Simd.Clamp(
            ((Simd.Of(high) - qx) * Simd.Of(k2x) + (Simd.Of(half) - qy) * Simd.Of(k2y))
                * Simd.Of(1 / (k2x * k2x + k2y * k2y)),
            0,
            1
        );
        var cbx = qx - Simd.Of(high) + Simd.Of(k2x) * t;
        var cby = qy - Simd.Of(half) + Simd.Of(k2y) * t;
        var inside = Vector256.LessThan(cbx, Simd.Zero) & Vector256.LessThan(cay, Simd.Zero);
        var far = Vector256.Sqrt(Simd.Min(cax * cax + cay * cay, cbx * cbx + cby * cby));
        return Simd.Select(inside, -far, far) - round;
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
        var q = p - from;
        var t = Simd.Clamp(q.Dot(along) * perLength, 0, 1);
        return (q - along * t).Length() - thick - grow * t;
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
    readonly V up;
    readonly V nx;
    readonly V ny;

    public Gable(Vector3 size)
    {
        halfWide = Simd.Of(size.X / 2);
        halfLong = Simd.Of(size.Z / 2);
        up = Simd.Of(size.Y);
        var slope = Vector2.Normalize(new Vector2(size.Y, size.X / 2));
        nx = Simd.Of(slope.X);
        ny = Simd.Of(slope.Y);
        Bound(new(0, size.Y / 2, 0), size.Length() / 2);
    }

    public override V DistanceTo(in V3 p) =>
        Simd.Max(Simd.Max((Simd.Abs(p.X) - halfWide) * nx + p.Y * ny, -p.Y), Simd.Abs(p.Z) - halfLong);
}

/// <summary>A hipped roof or a spire: four slopes from a base to a smaller top.</summary>
sealed class Pyramid : Shape
{
    readonly V halfX;
    readonly V halfZ;
    readonly V up;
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
        var best = Simd.Of(1e12f);
        var sign = Simd.One;
        for (int i = 0, j = points.Length - 1; i < points.Length; j = i++)
        {
            var a = points[i];
            var e = points[j] - a;
            var wx = x - Simd.Of(a.X);
            var wy = y - Simd.Of(a.Y);
            var t = Simd.Clamp(
                (wx * Simd.Of(e.X) + wy * Simd.Of(e.Y)) * Simd.Of(1 / MathF.Max(e.LengthSquared(), 1e-12f)),
                0,
                1
            );
            var bx = wx - Simd.Of(e.X) * t;
            var by = wy - Simd.Of(e.Y) * t;
            best = Simd.Min(best, bx * bx + by * by);
            var above = Vector256.GreaterThanOrEqual(y, Simd.Of(a.Y));
            var below = Vector256.LessThan(y, Simd.Of(points[j].Y));
            var left = Vector256.GreaterThan(Simd.Of(e.X) * wy, Simd.Of(e.Y) * wx);
            var flip = (above & below & left) | (~above & ~below & ~left);
            sign = Simd.Select(flip, -sign, sign);
        }
        return sign * Vector256.Sqrt(best);
    }
}
