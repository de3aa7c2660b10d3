using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// The distances round a model, measured once on a grid. Most of a ray's way runs through empty space, where this is enough; near a
/// surface the model itself answers.
/// </summary>
sealed class Field
{
    readonly int side;
    readonly Shape model;
    readonly float[] grid;
    readonly Vector3 low;
    readonly float cell;
    readonly V close, margin;

    /// <param name="height">Of the picture, in pixels: a small one needs no fine grid.</param>
    public Field(Shape model, int height)
    {
        this.model = model;
        side = Math.Clamp(height / 40 * 8, 24, 96);
        grid = new float[side * side * side];
        var half = model.Radius * 1.01f;
        low = model.Center - new Vector3(half);
        cell = 2 * half / (side - 1);
        close = Wide.Of(cell * 1.75f);
        margin = Wide.Of(cell * .5f);
        Parallel.For(0, side, z =>
        {
            Span<float> xs = stackalloc float[Wide.Lanes];
            for (var y = 0; y < side; y++)
                for (var x = 0; x < side; x += Wide.Lanes)
                {
                    for (var i = 0; i < Wide.Lanes; i++) xs[i] = low.X + (x + i) * cell;
                    model.Far(new(Vector256.Create<float>(xs), Wide.Of(low.Y + y * cell), Wide.Of(low.Z + z * cell))).CopyTo(grid.AsSpan((z * side + y) * side + x));
                }
        });
    }

    /// <summary>How fine the grid is: shadows that fall from farther than this need no more.</summary>
    public float Cell => cell;

    public V Far(in V3 p)
    {
        var rough = Roughly(p);
        var near = Vector256.LessThan(rough, close);
        return Wide.Any(near) ? Wide.Pick(near, model.Far(p), rough - margin) : rough - margin;
    }

    public V Roughly(in V3 p)
    {
        Span<float> found = stackalloc float[Wide.Lanes];
        for (var i = 0; i < Wide.Lanes; i++) found[i] = At((p.X[i] - low.X) / cell, (p.Y[i] - low.Y) / cell, (p.Z[i] - low.Z) / cell);
        return Vector256.Create<float>(found);
    }

    float At(float x, float y, float z)
    {
        float cx = Math.Clamp(x, 0, side - 1.001f), cy = Math.Clamp(y, 0, side - 1.001f), cz = Math.Clamp(z, 0, side - 1.001f);
        int ix = (int)cx, iy = (int)cy, iz = (int)cz, at = (iz * side + iy) * side + ix;
        float u = cx - ix, v = cy - iy, w = cz - iz;
        float a = grid[at] + (grid[at + 1] - grid[at]) * u, b = grid[at + side] + (grid[at + side + 1] - grid[at + side]) * u;
        at += side * side;
        float c = grid[at] + (grid[at + 1] - grid[at]) * u, d = grid[at + side] + (grid[at + side + 1] - grid[at + side]) * u;
        a += (b - a) * v;
        c += (d - c) * v;
        var inside = a + (c - a) * w;
        var beyond = MathF.Abs(x - cx) + MathF.Abs(y - cy) + MathF.Abs(z - cz);
        return beyond < .01f ? inside : inside + new Vector3(x - cx, y - cy, z - cz).Length() * cell * .5f;
    }
}
