using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// The nearest surface to a point: its distance, its material, and the position of the point in that body's own space.
/// </summary>
struct NearestSurface
{
    public V Distance;
    public V Material;
    public V3 LocalPoint;
}

/// <summary>
/// A body that is described by the distance to its surface, which is negative inside. All distances are computed for
/// eight points together (<see cref="V3"/>).
/// </summary>
abstract class Shape
{
    /// <summary>The centre of a ball that contains the whole body. <see cref="Radius"/> is its radius.</summary>
    public Vector3 Center;

    public float Radius;

    /// <summary>Returns the distance from each point to the surface.</summary>
    public abstract V DistanceTo(in V3 p);

    /// <summary>
    /// Returns the smaller of this body's distance and the best one so far. Overrides can skip bodies that are
    /// certainly farther away.
    /// </summary>
    public virtual V SmallerDistance(in V3 p, V best) => Simd.Min(best, DistanceTo(p));

    /// <summary>Replaces the nearest surface at the points where this body is nearer.</summary>
    public virtual void UpdateNearest(in V3 p, ref NearestSurface touch) { }

    /// <summary>Adds the single bodies that this one consists of.</summary>
    public virtual void CollectBodies(List<Shape> into) => into.Add(this);

    /// <summary>
    /// The same body for code that only needs distances: without materials, and moved in the cheapest way.
    /// </summary>
    public virtual Shape Unpainted => this;

    /// <summary>Takes over the bounds of the body that this one replaces.</summary>
    protected Shape BoundAs(Shape whole)
    {
        Bound(whole.Center, whole.Radius);
        return this;
    }

    protected void Bound(Vector3 center, float radius) => (Center, Radius) = (center, radius);
}

/// <summary>A body with a material.</summary>
sealed class Painted : Shape
{
    readonly Shape body;
    readonly V material;

    public Painted(Shape body, int material)
    {
        this.body = body;
        this.material = Simd.Of(material);
        Bound(body.Center, body.Radius);
    }

    Painted(Shape body, V material)
    {
        this.body = body;
        this.material = material;
        Bound(body.Center, body.Radius);
    }

    public override V DistanceTo(in V3 p) => body.DistanceTo(p);

    public override void CollectBodies(List<Shape> into)
    {
        var parts = new List<Shape>();
        body.CollectBodies(parts);
        into.AddRange(parts.Select(p => new Painted(p, material)));
    }

    public override Shape Unpainted => body.Unpainted;

    public override void UpdateNearest(in V3 p, ref NearestSurface touch)
    {
        var far = body.DistanceTo(p);
        var nearer = Vector256.LessThan(far, touch.Distance);
        if (!Simd.Any(nearer))
            return;
        touch.Distance = Simd.Select(nearer, far, touch.Distance);
        touch.Material = Simd.Select(nearer, material, touch.Material);
        touch.LocalPoint = new(
            Simd.Select(nearer, p.X, touch.LocalPoint.X),
            Simd.Select(nearer, p.Y, touch.LocalPoint.Y),
            Simd.Select(nearer, p.Z, touch.LocalPoint.Z)
        );
    }
}

/// <summary>
/// Several bodies as one. Members are skipped if the ball around them is farther away than the nearest body so far.
/// </summary>
sealed class Group : Shape
{
    readonly Shape[] members;
    readonly float soft;

    /// <param name="soft">Width over which neighbouring bodies merge smoothly; 0 keeps the edge.</param>
    public Group(IEnumerable<Shape> all, float soft = 0)
    {
        members = [.. all];
        this.soft = soft;
        if (members.Length == 0)
            return;
        var low = members.Select(m => m.Center - new Vector3(m.Radius)).Aggregate(Vector3.Min);
        var high = members.Select(m => m.Center + new Vector3(m.Radius)).Aggregate(Vector3.Max);
        var middle = (low + high) / 2;
        Bound(middle, members.Max(m => Vector3.Distance(middle, m.Center) + m.Radius) + soft);
    }

    public override void CollectBodies(List<Shape> into)
    {
        if (soft > 0)
            into.Add(this);
        else
            foreach (var m in members)
                m.CollectBodies(into);
    }

    public override Shape Unpainted
    {
        get
        {
            var unpainted = Array.ConvertAll(members, static m => m.Unpainted);
            return unpainted.AsSpan().SequenceEqual(members) ? this : new Group(unpainted, soft).BoundAs(this);
        }
    }

    public override V DistanceTo(in V3 p) => SmallerDistance(p, Simd.Of(1e6f));

    public override V SmallerDistance(in V3 p, V best)
    {
        if (soft > 0)
        {
            var own = Simd.Of(1e6f);
            foreach (var m in members)
                if (MayBeNearer(m, p, own))
                    own = Simd.SoftMin(own, m.DistanceTo(p), soft);
            return Simd.Min(best, own);
        }
        foreach (var m in members)
            if (MayBeNearer(m, p, best))
                best = m.SmallerDistance(p, best);
        return best;
    }

    public override void UpdateNearest(in V3 p, ref NearestSurface touch)
    {
        foreach (var m in members)
            if (MayBeNearer(m, p, touch.Distance))
                m.UpdateNearest(p, ref touch);
    }

    bool MayBeNearer(Shape m, in V3 p, V best)
    {
        var to = p - new V3(m.Center);
        var reach = best + Simd.Of(m.Radius + soft);
        return Simd.Any(Vector256.LessThan(to.Dot(to), reach * Simd.Abs(reach)));
    }
}

/// <summary>A body moved, turned and scaled.</summary>
sealed class Placed : Shape
{
    readonly Shape body;
    readonly V3 rowX;
    readonly V3 rowY;
    readonly V3 rowZ;
    readonly V3 move;
    readonly V scale;
    readonly Vector3 at;
    readonly Matrix4x4 turn;
    readonly float size;

    public Placed(Shape body, Vector3 at, Vector3 degrees = default, float scale = 1)
        : this(body, at, Matrix4x4.CreateFromYawPitchRoll(Rad(degrees.Y), Rad(degrees.X), Rad(degrees.Z)), scale) { }

    Placed(Shape body, Vector3 at, Matrix4x4 turn, float scale)
    {
        this.body = body;
        this.at = at;
        this.turn = turn;
        size = scale;
        Matrix4x4.Invert(turn, out var back);
        rowX = new(new Vector3(back.M11, back.M21, back.M31) / scale);
        rowY = new(new Vector3(back.M12, back.M22, back.M32) / scale);
        rowZ = new(new Vector3(back.M13, back.M23, back.M33) / scale);
        move = new(at);
        this.scale = Simd.Of(scale);
        Bound(Vector3.Transform(body.Center * scale, turn) + at, body.Radius * scale);
    }

    public override void CollectBodies(List<Shape> into)
    {
        var parts = new List<Shape>();
        body.CollectBodies(parts);
        // Combine two moves into one.
        foreach (var part in parts)
            into.Add(
                part is Placed p
                    ? new Placed(p.body, Vector3.Transform(p.at * size, turn) + at, p.turn * turn, p.size * size)
                    : new Placed(part, at, turn, size)
            );
    }

    public override Shape Unpainted
    {
        get
        {
            var unpainted = body.Unpainted;
            if (turn.IsIdentity && size == 1)
                return new Moved(unpainted, at);
            return unpainted == body ? this : new Placed(unpainted, at, turn, size).BoundAs(this);
        }
    }

    public override V DistanceTo(in V3 p) => body.DistanceTo(Inside(p)) * scale;

    public override V SmallerDistance(in V3 p, V best) => body.SmallerDistance(Inside(p), best / scale) * scale;

    public override void UpdateNearest(in V3 p, ref NearestSurface touch)
    {
        touch.Distance /= scale;
        body.UpdateNearest(Inside(p), ref touch);
        touch.Distance *= scale;
    }

    V3 Inside(in V3 p)
    {
        var q = p - move;
        return new(q.Dot(rowX), q.Dot(rowY), q.Dot(rowZ));
    }

    static float Rad(float degrees) => degrees * MathF.PI / 180;
}

/// <summary>A body that is moved, but neither turned nor scaled.</summary>
sealed class Moved : Shape
{
    readonly Shape body;
    readonly V3 move;

    public Moved(Shape body, Vector3 at)
    {
        this.body = body;
        move = new(at);
        Bound(body.Center + at, body.Radius);
    }

    public override V DistanceTo(in V3 p) => body.DistanceTo(p - move);
}

/// <summary>The same body on both sides of x = 0.</summary>
sealed class Mirrored : Shape
{
    readonly Shape body;

    public Mirrored(Shape body)
    {
        this.body = body;
        Bound(new(0, body.Center.Y, body.Center.Z), MathF.Abs(body.Center.X) + body.Radius);
    }

    public override V DistanceTo(in V3 p) => body.DistanceTo(new(Simd.Abs(p.X), p.Y, p.Z));

    public override void UpdateNearest(in V3 p, ref NearestSurface touch) =>
        body.UpdateNearest(new(Simd.Abs(p.X), p.Y, p.Z), ref touch);
}

/// <summary>A body with another one taken out of it.</summary>
sealed class Difference : Shape
{
    readonly Shape body;
    readonly Shape hole;
    readonly float soft;

    public Difference(Shape body, Shape hole, float soft = 0)
    {
        this.body = body;
        this.hole = hole;
        this.soft = soft;
        Bound(body.Center, body.Radius);
    }

    public override V DistanceTo(in V3 p) =>
        soft > 0
            ? -Simd.SoftMin(-body.DistanceTo(p), hole.DistanceTo(p), soft)
            : Simd.Max(body.DistanceTo(p), -hole.DistanceTo(p));

    public override void UpdateNearest(in V3 p, ref NearestSurface touch)
    {
        var own = new NearestSurface { Distance = Simd.Of(1e6f) };
        body.UpdateNearest(p, ref own);
        own.Distance = Simd.Max(own.Distance, -hole.DistanceTo(p));
        var nearer = Vector256.LessThan(own.Distance, touch.Distance);
        touch.Distance = Simd.Select(nearer, own.Distance, touch.Distance);
        touch.Material = Simd.Select(nearer, own.Material, touch.Material);
        touch.LocalPoint = new(
            Simd.Select(nearer, own.LocalPoint.X, touch.LocalPoint.X),
            Simd.Select(nearer, own.LocalPoint.Y, touch.LocalPoint.Y),
            Simd.Select(nearer, own.LocalPoint.Z, touch.LocalPoint.Z)
        );
    }
}

/// <summary>The part that two bodies have in common.</summary>
sealed class Intersection : Shape
{
    readonly Shape a;
    readonly Shape b;

    public Intersection(Shape a, Shape b)
    {
        this.a = a;
        this.b = b;
        Bound(a.Center, a.Radius);
    }

    public override V DistanceTo(in V3 p) => Simd.Max(a.DistanceTo(p), b.DistanceTo(p));
}

/// <summary>A shell of a given thickness along the surface of a body.</summary>
sealed class Shell : Shape
{
    readonly Shape body;
    readonly V half;

    public Shell(Shape body, float thick)
    {
        this.body = body;
        half = Simd.Of(thick / 2);
        Bound(body.Center, body.Radius + thick);
    }

    public override V DistanceTo(in V3 p) => Simd.Abs(body.DistanceTo(p)) - half;
}

/// <summary>A body whose surface is raised and lowered by a function of the position.</summary>
sealed class Displaced : Shape
{
    readonly Shape body;
    readonly Func<V3, V> swell;
    readonly float most;

    public Displaced(Shape body, float most, Func<V3, V> swell)
    {
        this.body = body;
        this.swell = swell;
        this.most = most;
        Bound(body.Center, body.Radius + most);
    }

    public override V DistanceTo(in V3 p)
    {
        var far = body.DistanceTo(p);
        // Far from the surface its unevenness doesn't count. Near it, return half of the distance, otherwise rays
        // could pass through a bump.
        if (!Simd.Any(Vector256.LessThan(far, Simd.Of(most * 3))))
            return far - Simd.Of(most);
        return (far - swell(p)) * Simd.Of(.5f);
    }
}

/// <summary>
/// Thin cloth that hangs in waves or is filled by the wind. It is moved forwards and back, and doesn't get thicker.
/// </summary>
sealed class Billowing : Shape
{
    readonly Shape body;
    readonly Func<V3, V> way;

    public Billowing(Shape body, float most, Func<V3, V> way)
    {
        this.body = body;
        this.way = way;
        Bound(body.Center, body.Radius + most);
    }

    /// <summary>
    /// Returns less than the computed distance, because slanting cloth is nearer than it seems along z.
    /// </summary>
    public override V DistanceTo(in V3 p) => body.DistanceTo(new(p.X, p.Y, p.Z - way(p))) * Simd.Of(.7f);
}
