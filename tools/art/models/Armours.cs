using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// Armour and clothes of heroes, for chest and shoulders. <see cref="Placing"/> explains the measures.
/// </summary>
/// <param name="trim">The colour of cloak and cloth.</param>
/// <param name="wide">Width of the shoulders; 1 is very broad.</param>
sealed class Armours(ModelBuilder model, string metal, string trim, float wide)
{
    readonly Shape chest = Chest(wide);
    readonly Shape collar = new Ring(.62f, .12f, 2.2f).At(0, -1.72f, .22f, lean: -10);
    readonly Shape cloak = model.Of("cloth:" + trim, Cloak(wide));
    readonly Shape clasp = model.Of("gold", new Mirrored(Egg(.13f, .13f, .07f).At(.82f * wide, -2.12f, -.42f)));

    public Shape Make(string kind) =>
        kind switch
        {
            "plate" => Plate(),
            "mail" => new Group([
                model.Of(Mail, chest),
                model.Of(Mail, new Cone(.95f, .55f, .75f).At(0, -2.2f, .25f)),
                cloak,
                clasp,
            ]),
            "scale" => new Group([
                model.Of(metal, new Group(Times(60, Scale))),
                model.Of("darkleather", chest),
                model.Of("darkleather", collar),
                cloak,
                clasp,
            ]),
            "leather" => Leather(),
            "fur" => Fur(),
            _ => Robe(),
        };

    /// <summary>Chain mail. Its rings have the same size on every side of the body.</summary>
    Material Mail =>
        model.MaterialOf("mail") with
        {
            Pattern = (c, p, n) =>
            {
                const float size = .12f;
                var side = Vector3.Abs(n);
                var (u, v) =
                    side.Y > .75f ? (p.X, p.Z)
                    : side.X > .75f ? (p.Z, p.Y)
                    : (p.X, p.Y);
                v /= size * .8f;
                var row = MathF.Floor(v);
                u = u / size + row * .5f;
                var far = new Vector2(u - MathF.Floor(u) - .5f, v - row - .5f).Length();
                return c * (.35f + .8f * MathF.Exp(-MathF.Pow((far - .36f) * 7, 2)));
            },
        };

    static Shape Chest(float wide) =>
        new Group(
            [
                Egg(1.55f * wide, 1.3f, .95f).At(0, -3.15f, .35f),
                Egg(1.45f * wide, .75f, .8f).At(0, -2.5f, .35f),
                // Shoulders and arms
                new Mirrored(Egg(.56f, .46f, .56f).At(1.35f * wide, -2.35f, .35f)),
                new Mirrored(new Rod(new(1.5f * wide, -2.5f, .35f), new(1.85f * wide, -3.9f, .25f), .48f)),
            ],
            soft: .35f
        );

    /// <summary>Returns a cloak that is open in front, with a roll of cloth around the neck.</summary>
    static Shape Cloak(float wide)
    {
        var opening = Egg(1.7f, 2.4f, 1.9f).At(0, -2.6f, -1.25f);
        return new Group(
            [
                new Shell(new Difference(Egg(2.05f * wide, 1.5f, 1.2f).At(0, -3.1f, .7f), opening, .1f), .07f),
                new Ring(.95f, .19f, 1.1f).At(0, -1.98f, .42f, lean: -14),
            ],
            soft: .12f
        );
    }

    Shape Plate()
    {
        var shoulder = new Group(Times(4, ShoulderPlate));
        return new Group([
            model.Of(metal, chest),
            model.Of(metal, new Mirrored(shoulder)),
            model.Of("gold", new Mirrored(new Ring(.73f, .035f, 1).At(1.42f * wide, -2.3f, .3f, roll: -22))),
            model.Of(metal, collar),
            model.Of("gold", new Ring(.64f, .035f, 1).At(0, -1.5f, .18f, lean: -10)),
            // Gold trim from the shoulders to the middle of the chest
            model.Of("gold", OnChest(new Mirrored(new Block(new(.09f, 3, 3)).At(0, -3.35f, -1, roll: -38)), .11f)),
            model.Of("gold", OnChest(new Block(new(.09f, 3, 3)).At(0, -6.3f, -1), .11f)),
            model.Of("cloth:" + trim, Egg(.13f, .13f, .07f).At(0, -3.27f, -.68f)),
            cloak,
        ]);
    }

    /// <summary>Returns one of the overlapping shoulder plates. Each comes out from under the one above it.</summary>
    Shape ShoulderPlate(int i)
    {
        var upperPart = new HalfSpace(new(-.25f, -1, 0), -.02f + i * .02f);
        var plate = new Intersection(new Shell(Egg(.72f + i * .03f, .62f, .72f), .07f), upperPart);
        return plate.At(1.42f * wide + i * .09f, -2.3f - i * .19f, .3f, roll: -22 - i * 9);
    }

    /// <summary>
    /// Returns one scale of the armour. There are ten in a row, and every other row is shifted by half a scale.
    /// </summary>
    Shape Scale(int i)
    {
        int row = i / 10;
        int column = i % 10;
        var angle = (column - 4.5f + row % 2 * .5f) * .24f;
        return Egg(.2f, .23f, .06f)
            .At(
                MathF.Sin(angle) * 1.5f * wide,
                -2.05f - row * .24f,
                .3f - MathF.Cos(angle) * .95f,
                lean: 12,
                turn: -angle * 50
            );
    }

    /// <summary>Returns a padded coat in the hero's colour, with leather on its shoulders.</summary>
    Shape Leather() =>
        new Group([
            model.Of("cloth:" + trim, Quilted(chest)),
            model.Of("darkleather", collar),
            // A belt across the chest, with its buckle
            model.Of("darkleather", OnChest(new Block(new(.26f, 6, 3)).At(1.35f, -5.2f, -1, roll: 37), .2f)),
            model.Of("gold", Egg(.17f, .17f, .07f).At(-.3f, -2.72f, -.7f)),
            model.Of("darkleather", new Mirrored(Egg(.72f, .56f, .7f).At(1.4f * wide, -2.26f, .3f))),
            model.Of("leather", new Ring(.8f, .2f, .9f).At(0, -1.9f, .32f, lean: -14)),
        ]);

    Shape Fur() =>
        new Group([
            model.Of("leather", Quilted(chest)),
            model.Of(
                "darkleather",
                OnChest(new Mirrored(new Block(new(.2f, 3, 3)).At(.62f, -4.6f, -1, roll: 14)), .1f)
            ),
            model.Of("hair:wood", Nature.Lumpy(new Ring(1.08f, .36f, .8f).At(0, -2.05f, .45f, lean: -16), .05f, 7)),
            model.Of("gold", Egg(.17f, .17f, .08f).At(0, -2.32f, -.98f)),
        ]);

    /// <summary>Returns a robe with two embroidered seams below a clasp with a gem.</summary>
    Shape Robe() =>
        new Group([
            model.Of("cloth:" + trim, Folds(chest)),
            model.Of("gold", OnChest(new Mirrored(new Block(new(.1f, 3, 3)).At(.24f, -4.8f, -1)), .13f)),
            model.Of("parch", new Ring(.64f, .12f, 1.8f).At(0, -1.75f, .2f, lean: -12)),
            model.Of("gold", Egg(.24f, .2f, .09f).At(0, -2.16f, -.42f, lean: -30)),
            model.Of("gem", Egg(.13f, .11f, .08f).At(0, -2.15f, -.49f, lean: -30)),
        ]);

    /// <summary>Returns a layer that lies flat on the chest, cut to the outline of another shape.</summary>
    Shape OnChest(Shape within, float thick) => new Intersection(new Shell(chest, thick), within);

    /// <summary>Returns the body in quilted cloth, with slanting seams and padding between them.</summary>
    static Shape Quilted(Shape body) => new Displaced(body, .05f, p =>
        {
            V Seam(V along) => Simd.Of(.5f) - Simd.Abs(along - Vector256.Floor(along) - Simd.Of(.5f));
            var side = p.X * Simd.Of(2.3f);
            var up = p.Y * Simd.Of(1.7f);
            return Simd.Min(Simd.Min(Seam(side + up), Seam(side - up)) * Simd.Of(.3f), Simd.Of(.045f));
        });

    /// <summary>Returns the body in cloth that hangs from the shoulders in folds.</summary>
    static Shape Folds(Shape body) => new Displaced(body, .09f, p =>
        {
            var across = p.X * Simd.Of(1.5f) + p.Y * Simd.Of(.22f);
            var fold = Simd.Abs(across - Vector256.Floor(across) - Simd.Of(.5f));
            var belowShoulders = Simd.Clamp((Simd.Of(-1.7f) - p.Y) * Simd.Of(.8f), 0, 1);
            return (fold - Simd.Of(.25f)) * belowShoulders * Simd.Of(.28f);
        });
}
