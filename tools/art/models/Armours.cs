using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>What heroes wear over chest and shoulders.</summary>
/// <param name="trim">The colour of cloak and cloth.</param>
/// <param name="wide">Of the shoulders: 1 is a man's.</param>
sealed class Armours(ModelBuilder b, string metal, string trim, float wide)
{
    readonly Shape chest = Chest(wide);
    readonly Shape collar = new Ring(.62f, .12f, 2.2f).At(0, -1.72f, .22f, lean: -10);
    readonly Shape cloak = b.Of("cloth:" + trim, Cloak(wide));
    readonly Shape clasp = b.Of("gold", new Mirrored(Egg(.13f, .13f, .07f).At(.82f * wide, -2.12f, -.42f)));

    public Shape Make(string kind) => kind switch
    {
        "plate" => Plate(),
        "mail" => new Group([b.Of("mail", chest), b.Of("mail", new Cone(.95f, .55f, .75f).At(0, -2.2f, .25f)), cloak, clasp]),
        "scale" => new Group([b.Of(metal, new Group(Times(60, Scale))), b.Of("darkleather", chest), b.Of("darkleather", collar), cloak, clasp]),
        "leather" => Leather(),
        "fur" => Fur(),
        _ => Robe(),
    };

    static Shape Chest(float wide) => new Group([
        Egg(1.55f * wide, 1.3f, .95f).At(0, -3.15f, .35f),
        Egg(1.45f * wide, .75f, .8f).At(0, -2.5f, .35f),
        // Shoulders and arms
        new Mirrored(Egg(.56f, .46f, .56f).At(1.35f * wide, -2.35f, .35f)),
        new Mirrored(new Rod(new(1.5f * wide, -2.5f, .35f), new(1.85f * wide, -3.9f, .25f), .48f)),
    ], soft: .35f);

    /// <summary>Open in front, with a roll of cloth round the neck.</summary>
    static Shape Cloak(float wide)
    {
        var opening = Egg(1.7f, 2.4f, 1.9f).At(0, -2.6f, -1.25f);
        return new Group([
            new Skin(new Without(Egg(2.05f * wide, 1.5f, 1.2f).At(0, -3.1f, .7f), opening, .1f), .07f),
            new Ring(.95f, .19f, 1.1f).At(0, -1.98f, .42f, lean: -14),
        ], soft: .12f);
    }

    Shape Plate()
    {
        var shoulder = new Group(Times(4, ShoulderPlate));
        return new Group([
            b.Of(metal, chest),
            b.Of(metal, new Mirrored(shoulder)),
            b.Of("gold", new Mirrored(new Ring(.73f, .035f, 1).At(1.42f * wide, -2.3f, .3f, roll: -22))),
            b.Of(metal, collar),
            b.Of("gold", new Ring(.64f, .035f, 1).At(0, -1.5f, .18f, lean: -10)),
            b.Of("gold", new Rod(new(0, -2.2f, -.52f), new(0, -3.4f, -.62f), .045f)),
            cloak,
        ]);
    }

    /// <summary>Each plate comes out from under the one above it.</summary>
    Shape ShoulderPlate(int i)
    {
        var upperPart = new Beyond(new(-.25f, -1, 0), -.02f + i * .02f);
        var plate = new Both(new Skin(Egg(.72f + i * .03f, .62f, .72f), .07f), upperPart);
        return plate.At(1.42f * wide + i * .09f, -2.3f - i * .19f, .3f, roll: -22 - i * 9);
    }

    /// <summary>Ten in a row, every other row half a scale aside.</summary>
    Shape Scale(int i)
    {
        int row = i / 10, column = i % 10;
        var angle = (column - 4.5f + row % 2 * .5f) * .24f;
        return Egg(.2f, .23f, .06f).At(MathF.Sin(angle) * 1.5f * wide, -2.05f - row * .24f, .3f - MathF.Cos(angle) * .95f, lean: 12, turn: -angle * 50);
    }

    Shape Leather() => new Group([
        b.Of("leather", chest),
        b.Of("darkleather", collar),
        // A belt across the chest, with its buckle
        b.Of("darkleather", new Rod(new(-1.2f, -2f, -.3f), new(.9f, -3.6f, -.7f), .12f)),
        b.Of("gold", Egg(.14f, .14f, .06f).At(-.25f, -2.72f, -.74f)),
        b.Of("darkleather", new Mirrored(Egg(.66f, .52f, .62f).At(1.42f * wide, -2.3f, .3f))),
        b.Of("cloth:" + trim, new Ring(.8f, .24f, .9f).At(0, -1.9f, .32f, lean: -14)),
    ]);

    Shape Fur() => new Group([
        b.Of("leather", chest),
        b.Of("hair:wood", Nature.Lumpy(new Ring(1.08f, .36f, .8f).At(0, -2.05f, .45f, lean: -16), .05f, 7)),
        b.Of("gold", Egg(.17f, .17f, .08f).At(0, -2.32f, -.98f)),
    ]);

    Shape Robe() => new Group([
        b.Of("cloth:" + trim, Folds(chest)),
        b.Of("gold", new Mirrored(new Rod(new(.08f, -1.9f, -.5f), new(.34f, -3.6f, -.72f), .06f))),
        b.Of("parch", new Ring(.64f, .12f, 1.8f).At(0, -1.75f, .2f, lean: -12)),
        // A chain with a stone
        b.Of("gold", new Ring(.95f, .05f, 1.4f).At(0, -2.15f, .35f, lean: -16)),
        b.Of("q3", Egg(.14f, .16f, .08f).At(0, -2.5f, -.86f)),
    ]);

    /// <summary>Cloth that hangs from the shoulders.</summary>
    static Shape Folds(Shape body) => new Rough(body, .09f, p =>
    {
        var across = p.X * Wide.Of(1.5f) + p.Y * Wide.Of(.22f);
        var fold = Wide.Abs(across - Vector256.Floor(across) - Wide.Of(.5f));
        var belowShoulders = Wide.Clamp((Wide.Of(-1.7f) - p.Y) * Wide.Of(.8f), 0, 1);
        return (fold - Wide.Of(.25f)) * belowShoulders * Wide.Of(.28f);
    });
}
