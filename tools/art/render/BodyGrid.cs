using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// A model split into its single bodies, with a grid that lists for each cell which bodies can be the nearest there,
/// nearest first. A ray then checks a few bodies instead of hundreds, and none far away from all of them.
/// </summary>
sealed class BodyGrid
{
    readonly record struct Body(float Distance, Shape Shape, Shape Unpainted) : IComparable<Body>
    {
        public int CompareTo(Body other) => Distance.CompareTo(other.Distance);
    }

    static readonly Body[] none = [];

    readonly Shape[] bodies;
    readonly Shape[] unpainted;

    /// <summary>
    /// For each cell, the bodies that can be the nearest there, nearest first. Empty if all bodies are far away.
    /// </summary>
    readonly Body[][] near;

    /// <summary>For each cell, a distance around its middle within which there is certainly no body.</summary>
    readonly float[] free;

    /// <summary>The number of cells along each side of the grid.</summary>
    readonly int side;

    /// <summary>The length of a cell's edge.</summary>
    readonly float cell;

    /// <summary>How far from the middle of a cell a point can be that uses the cell.</summary>
    readonly float reach;

    /// <summary>The corner of the grid with the lowest coordinates.</summary>
    readonly Vector3 low;

    // The ball around the model, and how far outside it the distance to it is good enough.
    readonly V3 middle;
    readonly V ball;
    readonly V apart;

    readonly V reachSquared;

    /// <param name="height">Height of the picture in pixels. A fine grid isn't worth its cost for a small
    /// picture.</param>
    public BodyGrid(Shape model, int height)
    {
        var all = new List<Shape>();
        model.CollectBodies(all);
        bodies = [.. all];
        unpainted = Array.ConvertAll(bodies, static body => body.Unpainted);
        var half = model.Radius * 1.001f;
        side = Math.Clamp(height / 12, 8, 48) / 8 * 8;
        low = model.Center - new Vector3(half);
        cell = 2 * half / side;
        // Reach a little beyond the corners of a cell, so that neighbouring rays can share one lookup.
        reach = cell * (.866f + .35f);
        (middle, ball, apart, reachSquared) = (
            new(model.Center),
            Simd.Of(model.Radius),
            Simd.Of(cell * .25f),
            Simd.Of(reach * reach)
        );
        near = new Body[side * side * side][];
        free = new float[near.Length];
        Parallel.For(0, side, FillLayer);
    }

    void FillLayer(int z)
    {
        var distances = new V[bodies.Length];
        Span<float> xs = stackalloc float[Simd.Lanes];
        var found = new List<Body>();
        for (var y = 0; y < side; y++)
        for (var x = 0; x < side; x += Simd.Lanes)
        {
            for (var i = 0; i < Simd.Lanes; i++)
                xs[i] = low.X + (x + i + .5f) * cell;
            var p = new V3(
                Vector256.Create<float>(xs),
                Simd.Of(low.Y + (y + .5f) * cell),
                Simd.Of(low.Z + (z + .5f) * cell)
            );
            var nearest = Simd.Of(1e6f);
            for (var b = 0; b < bodies.Length; b++)
            {
                // If even the ball around a body is too far away, its exact distance isn't needed.
                var at = (p - new V3(bodies[b].Center)).Length() - Simd.Of(bodies[b].Radius);
                distances[b] = Simd.Any(Vector256.LessThan(at, nearest + Simd.Of(2 * reach)))
                    ? bodies[b].DistanceTo(p)
                    : at;
                nearest = Simd.Min(nearest, distances[b]);
            }
            for (var i = 0; i < Simd.Lanes; i++)
            {
                var cellIndex = (z * side + y) * side + x + i;
                free[cellIndex] = nearest[i];
                near[cellIndex] = none;
                if (nearest[i] > 3 * reach)
                    continue;
                found.Clear();
                for (var b = 0; b < bodies.Length; b++)
                    if (distances[b][i] < nearest[i] + 2 * reach)
                        found.Add(new(distances[b][i], bodies[b], unpainted[b]));
                found.Sort();
                near[cellIndex] = [.. found];
            }
        }
    }

    public V DistanceTo(in V3 p)
    {
        var best = Simd.Of(1e6f);
        var remaining = 0xFFu;
        while (remaining != 0)
        {
            var cellIndex = CellOf(p, ref remaining, out var inCell, out var toMiddle);
            if (near[cellIndex].Length == 0)
                best = Simd.Select(inCell, Simd.Of(free[cellIndex]) - toMiddle, best);
            foreach (var body in near[cellIndex])
            {
                // The bodies are sorted, so all that follow are farther away than the nearest one found.
                if (!Simd.Any(Vector256.GreaterThan(best, Simd.Of(body.Distance) - toMiddle) & inCell))
                    break;
                best = Simd.Min(best, body.Unpainted.DistanceTo(p));
            }
        }
        // The grid ends at the ball around the model. Outside, use the distance to that ball.
        var outside = (p - middle).Length() - ball;
        return Simd.Select(Vector256.GreaterThan(outside, apart), outside, best);
    }

    /// <summary>
    /// Returns the distance to the nearest body for shadows, which must not show the cells of the grid. Far from all
    /// bodies it is interpolated between the cells around a point, where <see cref="DistanceTo"/> only returns a
    /// distance that is certainly free.
    /// </summary>
    public V SmoothDistanceTo(in V3 p)
    {
        var even = Interpolate(
            (p.X - Simd.Of(low.X)) / Simd.Of(cell) - Simd.Of(.5f),
            (p.Y - Simd.Of(low.Y)) / Simd.Of(cell) - Simd.Of(.5f),
            (p.Z - Simd.Of(low.Z)) / Simd.Of(cell) - Simd.Of(.5f)
        );
        var close = Vector256.LessThan(even, Simd.Of(cell * 1.8f));
        return Simd.Any(close) ? Simd.Select(close, DistanceTo(p), even) : even;
    }

    V Interpolate(V x, V y, V z)
    {
        V cx = Simd.Clamp(x, 0, side - 1.001f);
        V cy = Simd.Clamp(y, 0, side - 1.001f);
        V cz = Simd.Clamp(z, 0, side - 1.001f);
        Vector256<int> ix = Vector256.ConvertToInt32(cx);
        Vector256<int> iy = Vector256.ConvertToInt32(cy);
        Vector256<int> iz = Vector256.ConvertToInt32(cz);
        V u = cx - Vector256.ConvertToSingle(ix);
        V v = cy - Vector256.ConvertToSingle(iy);
        V w = cz - Vector256.ConvertToSingle(iz);
        var places = (iz * side + iy) * side + ix;
        // Read two neighbouring values as one long, so that four reads return all eight corners.
        Span<long> pairs = stackalloc long[4 * Simd.Lanes];
        ref var all = ref MemoryMarshal.GetArrayDataReference(free);
        for (var i = 0; i < Simd.Lanes; i++)
        {
            ref var at = ref Unsafe.Add(ref all, places[i]);
            pairs[i] = Unsafe.As<float, long>(ref at);
            pairs[Simd.Lanes + i] = Unsafe.As<float, long>(ref Unsafe.Add(ref at, side));
            pairs[2 * Simd.Lanes + i] = Unsafe.As<float, long>(ref Unsafe.Add(ref at, side * side));
            pairs[3 * Simd.Lanes + i] = Unsafe.As<float, long>(ref Unsafe.Add(ref at, side * side + side));
        }
        V a = InterpolatePairs(pairs, u);
        V b = InterpolatePairs(pairs[Simd.Lanes..], u);
        V c = InterpolatePairs(pairs[(2 * Simd.Lanes)..], u);
        V d = InterpolatePairs(pairs[(3 * Simd.Lanes)..], u);
        a += (b - a) * v;
        c += (d - c) * v;
        var inside = a + (c - a) * w;
        V dx = x - cx;
        V dy = y - cy;
        V dz = z - cz;
        return inside + Vector256.Sqrt(dx * dx + dy * dy + dz * dz) * Simd.Of(cell * .6f);
    }

    static V InterpolatePairs(ReadOnlySpan<long> pairs, V part)
    {
        Vector256<long> first = Vector256.Create(pairs);
        Vector256<long> second = Vector256.Create(pairs[4..]);
        Vector256<long> low = Vector256.Create(0xFFFFFFFFL);
        V from = Vector256.Narrow((first & low).AsUInt64(), (second & low).AsUInt64()).AsSingle();
        V to = Vector256.Narrow((first >>> 32).AsUInt64(), (second >>> 32).AsUInt64()).AsSingle();
        return from + (to - from) * part;
    }

    public void UpdateNearest(in V3 p, ref NearestSurface touch)
    {
        var remaining = 0xFFu;
        while (remaining != 0)
            foreach (var body in near[CellOf(p, ref remaining, out _, out _)])
                body.Shape.UpdateNearest(p, ref touch);
    }

    /// <summary>
    /// Returns the cell of the first point that is left, and finds the other points that are close enough to share it.
    /// </summary>
    int CellOf(in V3 p, ref uint left, out V inCell, out V toMiddle)
    {
        var lane = BitOperations.TrailingZeroCount(left);
        int x = Place(p.X[lane] - low.X);
        int y = Place(p.Y[lane] - low.Y);
        int z = Place(p.Z[lane] - low.Z);
        var fromMiddle = p - new V3(low + new Vector3(x + .5f, y + .5f, z + .5f) * cell);
        var squared = fromMiddle.Dot(fromMiddle);
        inCell = Vector256.LessThan(squared, reachSquared);
        toMiddle = Vector256.Sqrt(squared);
        left &= ~(Vector256.ExtractMostSignificantBits(inCell) | 1u << lane);
        return (z * side + y) * side + x;
    }

    int Place(float at) => Math.Clamp((int)(at / cell), 0, side - 1);
}
