using System.Numerics;
using System.Runtime.Intrinsics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Plants, rocks, fields and ponds. <see cref="Placing"/> explains the measures.</summary>
static class Nature
{
    public static Shape? Make(ModelBuilder model, Recipe recipe, Vector3 size) =>
        recipe.Painter switch
        {
            "tree" => Tree(model, recipe.Number("h", 2.4f), recipe.Text("leaf", "leaf"), recipe.Count("kind", 0)),
            "pine" => Pine(model, recipe.Number("h", 3), recipe.Text("leaf", "needle"), recipe.Has("snow")),
            "palm" => Palm(model, recipe.Number("h", 3)),
            "bush" => Bush(model, recipe.Number("h", 1), recipe.Text("leaf", "leaf")),
            "rock" => Rock(model, size, recipe.Text("of", "rock"), recipe.Count("kind", 1)),
            "hill" => model.Of(
                recipe.Text("of", "grass"),
                Lumpy(Egg(size.X / 2, size.Y, size.Z / 2), size.Y * .12f, 1.2f)
            ),
            "stump" => new Group([
                model.Of("bark", new Cone(.24f, .18f, .34f)),
                model.Of("cutwood", new Cone(.16f, .16f, .36f)),
            ]),
            "field" => Field(model, size, recipe.Text("of", "wheat")),
            "pond" => new Group([
                model.Of("water", new Cone(size.X / 2, size.X / 2, .03f)),
                model.Of("earth", new Ring(size.X / 2, .12f, .6f)),
            ]),
            _ => null,
        };

    /// <summary>
    /// Returns the body with a lumpy surface, like foliage. It is made of sine waves, which are cheap to compute.
    /// </summary>
    public static Shape Lumpy(Shape body, float depth, float frequency) => new Displaced(body, depth, p =>
        {
            V Wave(V v) => Sine(v * Simd.Of(frequency * 2));
            var large =
                Wave(p.X + p.Y * Simd.Of(.3f)) * Wave(p.Y + p.Z * Simd.Of(.4f)) * Wave(p.Z + p.X * Simd.Of(.35f));
            var small =
                Sine(p.X * Simd.Of(frequency * 5.1f))
                * Sine(p.Y * Simd.Of(frequency * 4.7f))
                * Sine(p.Z * Simd.Of(frequency * 5.4f));
            return large * Simd.Of(depth) + small * Simd.Of(depth * .4f);
        });

    /// <summary>Returns the body with a surface of flat faces, like a rock.</summary>
    public static Shape Craggy(Shape body, float depth, float frequency, int kind) =>
        new Displaced(body, depth * 1.3f, p =>
        {
            // Three slanting rows of ridges, the last of them finer and flatter
            var shift = Simd.Of(kind * .37f);
            var first = p.X * Simd.Of(.9f) + p.Y * Simd.Of(.5f) - p.Z * Simd.Of(.2f);
            var second = p.Z * Simd.Of(.8f) - p.Y * Simd.Of(.6f) + p.X * Simd.Of(.3f);
            var third = p.Y * Simd.Of(.9f) + p.X * Simd.Of(-.4f) + p.Z * Simd.Of(.5f);
            var ridges =
                Saw(first * Simd.Of(frequency) + shift)
                + Saw(second * Simd.Of(frequency * 1.3f) + shift)
                + Saw(third * Simd.Of(frequency * 2.1f)) * Simd.Of(.5f);
            return ridges * Simd.Of(depth);
        });

    /// <summary>Returns a triangle wave from -.5 to .5.</summary>
    static V Saw(V v)
    {
        var t = v - Vector256.Floor(v);
        return Simd.Abs(t - Simd.Of(.5f)) * Simd.Of(2) - Simd.Of(.5f);
    }

    /// <summary>Returns an approximate sine, which is precise enough for shapes.</summary>
    static V Sine(V v)
    {
        var t = v * Simd.Of(1 / MathF.Tau);
        t = (t - Vector256.Floor(t) - Simd.Of(.5f)) * Simd.Of(2);
        return t * (Simd.Abs(t) - Simd.One) * Simd.Of(4);
    }

    static Shape Bush(ModelBuilder model, float h, string leaf) =>
        model.Of(leaf, Lumpy(new Ball(new Vector3(.5f, .36f, .5f) * h), .12f * h, 5), 0, .2f, 0);

    static Shape Rock(ModelBuilder model, Vector3 size, string of, int kind)
    {
        // Small stones get few faces. With many, they would look like folded cloth.
        var faces = MathF.Min(2.4f, .9f + size.X * .5f);
        var body = Craggy(new Ball(size / 2), MathF.Min(size.X, size.Y) * .1f, faces / size.X, kind);
        return model.Of(of, body, 0, size.Y * .2f, 0);
    }

    static Shape Tree(ModelBuilder model, float h, string leaf, int kind)
    {
        var parts = new List<Shape>
        {
            model.Of("bark", new Rod(default, new(.04f * h, h * .55f, 0), h * .055f, h * .03f)),
        };
        // Balls of leaves around a solid middle. Without the middle, there would be dark holes between them.
        var crown = new List<Shape> { new Ball(new Vector3(.27f, .23f, .27f) * h).At(0, h * .69f, 0) };
        foreach (var (count, far, high) in new[] { (3, .1f, .85f), (6, .22f, .71f), (4, .17f, .58f) })
            for (var i = 0; i < count; i++)
            {
                var angle = i * MathF.Tau / count + high * 9 + kind;
                var variation = MathF.Sin(i * 5 + high * 40 + kind * 3);
                crown.Add(
                    new Ball(new Vector3(.145f, .125f, .145f) * h * (1 + .16f * variation)).At(
                        MathF.Cos(angle) * far * h,
                        h * (high + .025f * variation),
                        MathF.Sin(angle) * far * h
                    )
                );
            }
        parts.Add(model.Of(leaf, Lumpy(new Group(crown, h * .04f), h * .024f, 12 / h)));
        return new Group(parts);
    }

    static Shape Pine(ModelBuilder model, float h, string leaf, bool snow)
    {
        var parts = new List<Shape> { model.Of("bark", new Cone(h * .04f, h * .03f, h * .3f)) };
        for (var i = 0; i < 5; i++)
        {
            var t = i / 5f;
            var tier = new Cone(h * (.24f - t * .17f), h * .015f, h * (.34f - t * .08f));
            parts.Add(model.Of(leaf, Lumpy(tier, h * .028f, 12 / h), 0, h * (.14f + t * .72f), 0, i * 40));
            if (!snow)
                continue;
            var cap = new Cone(h * (.17f - t * .12f), h * .01f, h * (.25f - t * .06f));
            parts.Add(model.Of("snow", Lumpy(cap, h * .02f, 12 / h), 0, h * (.245f + t * .72f), 0, i * 40));
        }
        return new Group(parts);
    }

    static Shape Palm(ModelBuilder model, float h)
    {
        var top = new Vector3(h * .12f, h * .85f, 0);
        var parts = new List<Shape> { model.Of("bark", new Rod(default, top, h * .04f, h * .025f)) };
        for (var i = 0; i < 9; i++)
        {
            var angle = i * MathF.Tau / 9;
            // A leaf rises, and then hangs down.
            var bend = top + new Vector3(MathF.Cos(angle), .35f, MathF.Sin(angle)) * h * .2f;
            var tip = top + new Vector3(MathF.Cos(angle) * .38f, -.02f, MathF.Sin(angle) * .38f) * h;
            parts.Add(
                model.Of(
                    "leaf",
                    new Group([new Rod(top, bend, h * .02f, h * .035f), new Rod(bend, tip, h * .035f, h * .006f)])
                )
            );
        }
        return new Group(parts);
    }

    /// <summary>
    /// Returns a field: rows of grain on earth. The rows are so close that the gaps between them don't look dark.
    /// </summary>
    static Shape Field(ModelBuilder model, Vector3 size, string of)
    {
        const float rowSpacing = .27f;
        var parts = new List<Shape> { model.Of("earth", Lumpy(new Block(new(size.X, .05f, size.Z), .03f), .04f, 3)) };
        var rows = Math.Max(2, (int)(size.X / rowSpacing));
        for (var i = 0; i < rows; i++)
        {
            // Give neighbouring rows different lengths, so that the field has an uneven edge.
            var shortening = .1f + model.Chance(i + 40) * .2f;
            parts.Add(
                model.Of(
                    of,
                    Lumpy(new Block(new(.21f, .2f * size.Y, size.Z - shortening), .08f), .035f, 7),
                    -size.X / 2 + (i + .5f) * size.X / rows,
                    .02f,
                    0
                )
            );
        }
        return new Group(parts);
    }
}
