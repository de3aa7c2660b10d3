using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// The nearest surface to a point: its distance, its material, and the position of the point in that body's own space.
/// </summary>
struct Touch
{
    public V Far;
    public V Matter;
    public V3 Local;
}

/// <summary>
/// A body that is described by the distance to its surface, which is negative inside. A ball with this center and
/// radius contains all of it.
/// </summary>
abstract class Shape
{
    public Vector3 Center;
    public float Radius;

    public abstract V Far(in V3 p);

    /// <summary>
    /// Returns the smaller of this body's distance and the best one so far. Overrides can skip bodies that are
    /// certainly farther away.
    /// </summary>
    public virtual V Nearer(in V3 p, V best) => Wide.Min(best, Far(p));

    /// <summary>Replaces the nearest surface at the points where this body is nearer.</summary>
    public virtual void Feel(in V3 p, ref Touch touch) { }

    /// <summary>Adds the single bodies that this one consists of.</summary>
    public virtual void TakeApart(List<Shape> into) => into.Add(this);

    /// <summary>
    /// The same body for code that only needs distances: without materials, and moved in the cheapest way.
    /// </summary>
    public virtual Shape Bare => this;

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
    readonly V matter;

    public Painted(Shape body, int matter)
    {
        this.body = body;
        this.matter = Wide.Of(matter);
        Bound(body.Center, body.Radius);
    }

    Painted(Shape body, V matter)
    {
        this.body = body;
        this.matter = matter;
        Bound(body.Center, body.Radius);
    }

    public override V Far(in V3 p) => body.Far(p);

    public override void TakeApart(List<Shape> into)
    {
        var parts = new List<Shape>();
        body.TakeApart(parts);
        into.AddRange(parts.Select(p => new Painted(p, matter)));
    }

    public override Shape Bare => body.Bare;

    public override void Feel(in V3 p, ref Touch touch)
    {
        var far = body.Far(p);
        var nearer = Vector256.LessThan(far, touch.Far);
        if (!Wide.Any(nearer))
            return;
        touch.Far = Wide.Pick(nearer, far, touch.Far);
        touch.Matter = Wide.Pick(nearer, matter, touch.Matter);
        touch.Local = new(
            Wide.Pick(nearer, p.X, touch.Local.X),
            Wide.Pick(nearer, p.Y, touch.Local.Y),
            Wide.Pick(nearer, p.Z, touch.Local.Z)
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

    public override void TakeApart(List<Shape> into)
    {
        if (soft > 0)
            into.Add(this);
        else
            foreach (var m in members)
                m.TakeApart(into);
    }

    public override Shape Bare =>
        Array.ConvertAll(members, static m => m.Bare) is var bare && bare.AsSpan().SequenceEqual(members)
            ? this
            : new Group(bare, soft).BoundAs(this);

    public override V Far(in V3 p) => Nearer(p, Wide.Of(1e6f));

    public override V Nearer(in V3 p, V best)
    {
        if (soft > 0)
        {
            var own = Wide.Of(1e6f);
            foreach (var m in members)
                if (MayBeNearer(m, p, own))
                    own = Wide.SoftMin(own, m.Far(p), soft);
            return Wide.Min(best, own);
        }
        foreach (var m in members)
            if (MayBeNearer(m, p, best))
                best = m.Nearer(p, best);
        return best;
    }

    public override void Feel(in V3 p, ref Touch touch)
    {
        foreach (var m in members)
            if (MayBeNearer(m, p, touch.Far))
                m.Feel(p, ref touch);
    }

    bool MayBeNearer(Shape m, in V3 p, V best)
    {
        var to = p - new V3(m.Center);
        var reach = best + Wide.Of(m.Radius + soft);
        return Wide.Any(Vector256.LessThan(to.Dot(to), reach * Wide.Abs(reach)));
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
        this.scale = Wide.Of(scale);
        Bound(Vector3.Transform(body.Center * scale, turn) + at, body.Radius * scale);
    }

    public override void TakeApart(List<Shape> into)
    {
        var parts = new List<Shape>();
        body.TakeApart(parts);
        // Combine two moves into one.
        foreach (var part in parts)
            into.Add(
                part is Placed p
                    ? new Placed(p.body, Vector3.Transform(p.at * size, turn) + at, p.turn * turn, p.size * size)
                    : new Placed(part, at, turn, size)
            );
    }

    public override Shape Bare =>
        body.Bare is var bare && turn.IsIdentity && size == 1 ? new Moved(bare, at)
        : bare == body ? this
        : new Placed(bare, at, turn, size).BoundAs(this);

    public override V Far(in V3 p) => body.Far(Inside(p)) * scale;

    public override V Nearer(in V3 p, V best) => body.Nearer(Inside(p), best / scale) * scale;

    public override void Feel(in V3 p, ref Touch touch)
    {
        touch.Far /= scale;
        body.Feel(Inside(p), ref touch);
        touch.Far *= scale;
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

    public override V Far(in V3 p) => body.Far(p - move);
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

    public override V Far(in V3 p) => body.Far(new(Wide.Abs(p.X), p.Y, p.Z));

    public override void Feel(in V3 p, ref Touch touch) => body.Feel(new(Wide.Abs(p.X), p.Y, p.Z), ref touch);
}

/// <summary>A body with another one taken out of it.</summary>
sealed class Without : Shape
{
    readonly Shape body;
    readonly Shape hole;
    readonly float soft;

    public Without(Shape body, Shape hole, float soft = 0)
    {
        this.body = body;
        this.hole = hole;
        this.soft = soft;
        Bound(body.Center, body.Radius);
    }

    public override V Far(in V3 p) =>
        soft > 0 ? -Wide.SoftMin(-body.Far(p), hole.Far(p), soft) : Wide.Max(body.Far(p), -hole.Far(p));

    public override void Feel(in V3 p, ref Touch touch)
    {
        var own = new Touch { Far = Wide.Of(1e6f) };
        body.Feel(p, ref own);
        own.Far = Wide.Max(own.Far, -hole.Far(p));
        var nearer = Vector256.LessThan(own.Far, touch.Far);
        touch.Far = Wide.Pick(nearer, own.Far, touch.Far);
        touch.Matter = Wide.Pick(nearer, own.Matter, touch.Matter);
        touch.Local = new(
            Wide.Pick(nearer, own.Local.X, touch.Local.X),
            Wide.Pick(nearer, own.Local.Y, touch.Local.Y),
            Wide.Pick(nearer, own.Local.Z, touch.Local.Z)
        );
    }
}

/// <summary>The part that two bodies have in common.</summary>
sealed class Both : Shape
{
    readonly Shape a;
    readonly Shape b;

    public Both(Shape a, Shape b)
    {
        this.a = a;
        this.b = b;
        Bound(a.Center, a.Radius);
    }

    public override V Far(in V3 p) => Wide.Max(a.Far(p), b.Far(p));
}

/// <summary>A shell of a given thickness along the surface of a body.</summary>
sealed class Skin : Shape
{
    readonly Shape body;
    readonly V half;

    public Skin(Shape body, float thick)
    {
        this.body = body;
        half = Wide.Of(thick / 2);
        Bound(body.Center, body.Radius + thick);
    }

    public override V Far(in V3 p) => Wide.Abs(body.Far(p)) - half;
}

/// <summary>A body whose surface is raised and lowered by a function of the position.</summary>
sealed class Rough : Shape
{
    readonly Shape body;
    readonly Func<V3, V> swell;
    readonly float most;

    public Rough(Shape body, float most, Func<V3, V> swell)
    {
        this.body = body;
        this.swell = swell;
        this.most = most;
        Bound(body.Center, body.Radius + most);
    }

    public override V Far(in V3 p)
    {
        var far = body.Far(p);
        // Far from the surface its unevenness doesn't matter. Near it, return half of the distance, otherwise rays
        // could pass through a bump.
        if (!Wide.Any(Vector256.LessThan(far, Wide.Of(most * 3))))
            return far - Wide.Of(most);
        return (far - swell(p)) * Wide.Of(.5f);
    }
}

/// <summary>
/// Thin cloth that hangs in waves or is filled by the wind. It is moved forwards and back, and doesn't get thicker.
/// </summary>
sealed class Blown : Shape
{
    readonly Shape body;
    readonly Func<V3, V> way;

    public Blown(Shape body, float most, Func<V3, V> way)
    {
        this.body = body;
        this.way = way;
        Bound(body.Center, body.Radius + most);
    }

    /// <summary>
    /// Returns less than the computed distance, because slanting cloth is nearer than it seems along z.
    /// </summary>
    public override V Far(in V3 p) => body.Far(new(p.X, p.Y, p.Z - way(p))) * Wide.Of(.7f);
}
