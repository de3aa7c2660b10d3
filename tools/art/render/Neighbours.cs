using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// A model taken apart into its single bodies, with a grid that knows which of them can be the nearest in each of its cells, nearest
/// first. A ray then asks a few of them instead of hundreds, and far from all of them none.
/// </summary>
sealed class Neighbours
{
    readonly record struct Body(float Far, int Number) : IComparable<Body>
    {
        public int CompareTo(Body other) => Far.CompareTo(other.Far);
    }

    static readonly Body[] none = [];

    readonly Shape[] bodies;
    readonly Body[][] near;
    /// <summary>Where no body is near: a distance that is certainly free round the cell's middle.</summary>
    readonly float[] free;
    readonly int side;
    readonly float cell, reach;
    readonly Vector3 low;
    readonly V3 middle;
    readonly V ball, apart, reachSquared;

    /// <param name="height">Of the picture, in pixels: a small one is not worth a fine grid.</param>
    public Neighbours(Shape model, int height)
    {
        var all = new List<Shape>();
        model.TakeApart(all);
        bodies = [.. all];
        var half = model.Radius * 1.001f;
        side = Math.Clamp(height / 12, 8, 48) / 8 * 8;
        low = model.Center - new Vector3(half);
        cell = 2 * half / side;
        // From a cell's middle to its corners, and a little farther: neighbouring rays then share one look.
        reach = cell * (.866f + .35f);
        (middle, ball, apart, reachSquared) = (new(model.Center), Wide.Of(model.Radius), Wide.Of(cell * .25f), Wide.Of(reach * reach));
        near = new Body[side * side * side][];
        free = new float[near.Length];
        Parallel.For(0, side, Fill);
    }

    void Fill(int z)
    {
        var far = new V[bodies.Length];
        Span<float> xs = stackalloc float[Wide.Lanes];
        var found = new List<Body>();
        for (var y = 0; y < side; y++)
            for (var x = 0; x < side; x += Wide.Lanes)
            {
                for (var i = 0; i < Wide.Lanes; i++) xs[i] = low.X + (x + i + .5f) * cell;
                var p = new V3(Vector256.Create<float>(xs), Wide.Of(low.Y + (y + .5f) * cell), Wide.Of(low.Z + (z + .5f) * cell));
                var least = Wide.Of(1e6f);
                for (var b = 0; b < bodies.Length; b++)
                {
                    // The ball round a body is enough to leave it out.
                    var at = (p - new V3(bodies[b].Center)).Length() - Wide.Of(bodies[b].Radius);
                    far[b] = Wide.Any(Vector256.LessThan(at, least + Wide.Of(2 * reach))) ? bodies[b].Far(p) : at;
                    least = Wide.Min(least, far[b]);
                }
                for (var i = 0; i < Wide.Lanes; i++)
                {
                    var place = (z * side + y) * side + x + i;
                    free[place] = least[i];
                    near[place] = none;
                    if (least[i] > 3 * reach) continue;
                    found.Clear();
                    for (var b = 0; b < bodies.Length; b++) if (far[b][i] < least[i] + 2 * reach) found.Add(new(far[b][i], b));
                    found.Sort();
                    near[place] = [.. found];
                }
            }
    }

    public V Far(in V3 p)
    {
        var best = Wide.Of(1e6f);
        var left = 0xFFu;
        while (left != 0)
        {
            var place = CellOf(p, ref left, out var inCell, out var toMiddle);
            if (near[place].Length == 0) best = Wide.Pick(inCell, Wide.Of(free[place]) - toMiddle, best);
            foreach (var body in near[place])
            {
                // All that follow lie farther away than what was found.
                if (!Wide.Any(Vector256.GreaterThan(best, Wide.Of(body.Far) - toMiddle) & inCell)) break;
                best = bodies[body.Number].Nearer(p, best);
            }
        }
        // Outside of the model's ball the grid says nothing, but the ball does.
        var outside = (p - middle).Length() - ball;
        return Wide.Pick(Vector256.GreaterThan(outside, apart), outside, best);
    }

    /// <summary>
    /// For shadows, which must not show the grid: far from all bodies the distance is drawn evenly from the cells round a point, where
    /// <see cref="Far"/> only says what is free for certain.
    /// </summary>
    public V Evenly(in V3 p)
    {
        Span<float> found = stackalloc float[Wide.Lanes];
        for (var i = 0; i < Wide.Lanes; i++) found[i] = Between((p.X[i] - low.X) / cell - .5f, (p.Y[i] - low.Y) / cell - .5f, (p.Z[i] - low.Z) / cell - .5f);
        var even = Vector256.Create<float>(found);
        var close = Vector256.LessThan(even, Wide.Of(cell * 1.8f));
        return Wide.Any(close) ? Wide.Pick(close, Far(p), even) : even;
    }

    float Between(float x, float y, float z)
    {
        float cx = Math.Clamp(x, 0, side - 1.001f), cy = Math.Clamp(y, 0, side - 1.001f), cz = Math.Clamp(z, 0, side - 1.001f);
        int ix = (int)cx, iy = (int)cy, iz = (int)cz, at = (iz * side + iy) * side + ix;
        float u = cx - ix, v = cy - iy, w = cz - iz;
        float a = free[at] + (free[at + 1] - free[at]) * u, b = free[at + side] + (free[at + side + 1] - free[at + side]) * u;
        at += side * side;
        float c = free[at] + (free[at + 1] - free[at]) * u, d = free[at + side] + (free[at + side + 1] - free[at + side]) * u;
        a += (b - a) * v;
        c += (d - c) * v;
        var inside = a + (c - a) * w;
        float dx = x - cx, dy = y - cy, dz = z - cz;
        return MathF.Abs(dx) + MathF.Abs(dy) + MathF.Abs(dz) < .01f ? inside : inside + MathF.Sqrt(dx * dx + dy * dy + dz * dz) * cell * .6f;
    }

    public void Feel(in V3 p, ref Touch touch)
    {
        var left = 0xFFu;
        while (left != 0)
            foreach (var body in near[CellOf(p, ref left, out _, out _)]) bodies[body.Number].Feel(p, ref touch);
    }

    /// <summary>The cell of the first point that is left, and which others are close enough to share it.</summary>
    int CellOf(in V3 p, ref uint left, out V inCell, out V toMiddle)
    {
        var lane = BitOperations.TrailingZeroCount(left);
        int x = Place(p.X[lane] - low.X), y = Place(p.Y[lane] - low.Y), z = Place(p.Z[lane] - low.Z);
        var to = p - new V3(low + new Vector3(x + .5f, y + .5f, z + .5f) * cell);
        var squared = to.Dot(to);
        inCell = Vector256.LessThan(squared, reachSquared);
        toMiddle = Vector256.Sqrt(squared);
        left &= ~(Vector256.ExtractMostSignificantBits(inCell) | 1u << lane);
        return (z * side + y) * side + x;
    }

    int Place(float at) => Math.Clamp((int)(at / cell), 0, side - 1);
}
