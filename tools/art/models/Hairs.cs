using System.Numerics;

namespace ArtTool.Models;

/// <summary>
/// Hair and beards, made of locks. Each lock follows the head from its root, and can hang down from its end.
/// <see cref="Placing"/> explains the measures.
/// </summary>
static class Hairs
{
    /// <summary>The middle of the head that the hair lies on. <see cref="size"/> has the radii of the head.</summary>
    static readonly Vector3 middle = new(0, .3f, .13f);

    static readonly Vector3 size = new(.8f, .86f, .95f);

    /// <summary>Returns a hero's hair.</summary>
    /// <param name="top">Whether the hair covers the head's top, or comes out from under a helmet.</param>
    public static Shape Hair(ModelBuilder model, string kind, string color, bool top)
    {
        if (kind == "bald")
            return Nothing;
        var face = new Group([
            Egg(.68f, .82f, .7f).At(0, -.25f, -.98f),
            new Block(new(3, 1.4f, 1.2f)).At(0, -1.75f, -.7f),
        ]);
        var scalp =
            top && kind != "fringe" ? Egg(.86f, .97f, .99f).At(0, .23f, .15f) : Egg(.83f, .7f, .84f).At(0, .02f, .28f);
        var parts = new List<Shape> { new Difference(scalp, face, .1f) };
        if (top)
            parts.AddRange(
                kind switch
                {
                    "short" => Short(model),
                    "swept" => Swept(),
                    "bun" => Bun(),
                    "curls" => Times(64, i => Curl(model, i)),
                    "fringe" => Fringe(model),
                    "long" or "braids" or "tucked" => Parted(kind != "long"),
                    _ => [],
                }
            );
        else if (kind is "long" or "braids")
            parts.AddRange(Times(9, i => Hanging(i, -1)).Concat(Times(9, i => Hanging(i, 1))));
        if (kind == "braids")
            parts.Add(new Mirrored(Braid()));
        return model.Of(color, new Group(parts, soft: kind == "braids" ? .012f : .035f));
    }

    /// <summary>Returns short, slightly untidy hair that runs from the crown to all sides.</summary>
    static IEnumerable<Shape> Short(ModelBuilder model) => Times(26, i =>
        {
            var angle = i / 26f * MathF.Tau;
            var frontShare = MathF.Max(0, MathF.Cos(angle));
            var end = Toward(
                angle + .25f + model.Chance(60 + i) * .2f,
                98 - 38 * frontShare * frontShare - model.Chance(90 + i) * 10
            );
            return Lock(
                .085f + model.Chance(60 + i) * .06f,
                .025f,
                0,
                .02f + model.Chance(120 + i) * .07f,
                new(-.3f, .9f, -.05f),
                end
            );
        });

    /// <summary>Returns the last hair of an old man, from one ear around the back of the head to the other.</summary>
    static IEnumerable<Shape> Fringe(ModelBuilder model) => Times(19, i =>
        {
            var angle = 1.25f + i * .21f;
            return Lock(
                .1f + model.Chance(60 + i) * .04f,
                .04f,
                0,
                .02f + model.Chance(120 + i) * .04f,
                Toward(angle, 64 + model.Chance(90 + i) * 9),
                Toward(angle + .12f, 108)
            );
        });

    /// <summary>Returns hair that is combed back from the forehead to the neck.</summary>
    static IEnumerable<Shape> Swept() => Times(13, i =>
        {
            var side = (i - 6) / 6f;
            return Lock(
                .17f,
                .09f,
                0,
                .12f * (1 - side * side) + .03f,
                Toward(side * 1.25f, 62 + 14 * side * side),
                Vector3.Normalize(new(side * .75f, -.1f, 1))
            );
        });

    /// <summary>Returns hair that is drawn back from the face into a bun.</summary>
    static IEnumerable<Shape> Bun()
    {
        var knotDirection = Vector3.Normalize(new(0, .72f, .7f));
        var knot = new Vector3(0, 1.02f, .86f);
        return
        [
            .. Times(21, i =>
                Lock(
                    .1f + i % 2 * .02f,
                    .09f,
                    0,
                    .03f,
                    Toward((i - 10) * .21f, 66 + MathF.Abs(i - 10) * 3.1f),
                    knotDirection
                )
            ),
            .. Times(3, i =>
                new Ring(.2f - i * .05f, .13f).At(knot + new Vector3(0, i, i) * .08f, lean: 42 + i * 9, turn: i * 20)
            ),
        ];
    }

    /// <summary>
    /// Returns hair that falls to both sides of a parting. For braids, all locks of a side run to the same place.
    /// </summary>
    static IEnumerable<Shape> Parted(bool braided)
    {
        var lockCount = braided ? 7 : 11;
        return new[] { -1, 1 }.SelectMany(side => Times(lockCount, i =>
            {
                var backShare = i / (lockCount - 1f);
                var startAngle = float.DegreesToRadians(-62 + backShare * 105);
                var to = braided
                    ? Toward(side * (1.35f + backShare * .35f), 112)
                    : Toward(side * (.95f + backShare * 2.05f), 100);
                var hangLength = braided ? 0 : 1.75f + i % 3 * .14f;
                return Lock(
                    braided ? .11f : .12f + i % 2 * .03f,
                    .05f,
                    hangLength,
                    .01f + i % 3 * (braided ? .035f : .02f),
                    Vector3.Normalize(new(side * .05f, MathF.Cos(startAngle), MathF.Sin(startAngle))),
                    to
                );
            }));
    }

    /// <summary>Returns a lock of long hair that hangs out from under a helmet.</summary>
    static Shape Hanging(int i, int side)
    {
        var angle = side * (1.1f + i * .22f);
        return Lock(.17f, .05f, 1.35f + i % 3 * .12f, 0, Toward(angle, 96), Toward(angle, 106));
    }

    /// <summary>Returns a direction from the middle of the head.</summary>
    /// <param name="angle">Angle around the head, in radians; 0 is the face.</param>
    /// <param name="down">Angle from the top of the head, in degrees.</param>
    static Vector3 Toward(float angle, float down)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(down));
        return new(MathF.Sin(angle) * sin, cos, -MathF.Cos(angle) * sin);
    }

    /// <summary>Returns a lock of hair that lies on the head between two directions from its middle.</summary>
    /// <param name="thickness">Half the lock's width at its widest place.</param>
    /// <param name="hangLength">How far the hair hangs down after it has left the head.</param>
    /// <param name="lift">How far the lock stands off the head on its way.</param>
    static Group Lock(float thickness, float end, float hangLength, float lift, Vector3 from, Vector3 to)
    {
        const int steps = 6;
        var points = new List<Vector3>();
        for (var i = 0; i <= steps; i++)
        {
            var t = i / (float)steps;
            points.Add(
                middle + Vector3.Normalize(Vector3.Lerp(from, to, t)) * size * (1 + lift * MathF.Sin(t * MathF.PI))
            );
        }
        // The hanging part is wavy. Locks that begin in front also move forward, to lie on the chest.
        for (var i = 1; i <= 6 && hangLength > 0; i++)
        {
            var wave = MathF.Sin(i * 1.3f) * .09f;
            points.Add(
                points[steps]
                    + new Vector3(
                        to.X * wave,
                        -hangLength * i / 6,
                        to.Z * wave - MathF.Max(0, -to.Z) * MathF.Max(0, i - 2) * .13f
                    )
            );
        }
        float ThicknessAt(int i)
        {
            var t = i / (points.Count - 1f);
            return t < .3f
                ? float.Lerp(thickness * .6f, thickness, t / .3f)
                : float.Lerp(thickness, end, (t - .3f) / .7f * ((t - .3f) / .7f));
        }
        return new(Times(points.Count - 1, i => new Rod(points[i], points[i + 1], ThicknessAt(i), ThicknessAt(i + 1))));
    }

    /// <summary>Returns a braid of two crossing strands.</summary>
    static Shape Braid() =>
        new Group(
            Times(10, i =>
                Egg(.13f, .17f, .12f)
                    .At(.755f + i * .015f + i % 2 * .09f, -.3f - i * .17f, -.12f - i * .07f, roll: i % 2 * 70 - 35)
            ),
            soft: .03f
        );

    /// <summary>Returns one of the curls, which spiral around the head from the top down.</summary>
    static Shape Curl(ModelBuilder model, int i)
    {
        var down = 12 + i * 1.42f;
        var angle = i * 2.4f;
        // Keep the curls out of the face.
        if (MathF.Cos(angle) > .45f && down > 58)
            down = 50;
        var radius = .15f + model.Chance(60 + i) * .07f;
        return Egg(radius, radius, radius).At(middle + Toward(angle, down) * size * 1.08f);
    }

    /// <summary>Returns a hero's beard.</summary>
    /// <param name="mouth">The area of the mouth, which the beard leaves free.</param>
    public static Shape Beard(ModelBuilder model, string kind, string color, Shape mouth)
    {
        if (kind == "none")
            return Nothing;
        var moustache = new Mirrored(
            new Group(
                [
                    new Rod(new(.03f, -.5f, -.97f), new(.2f, -.54f, -.9f), .05f, .06f),
                    new Rod(new(.2f, -.54f, -.9f), new(.33f, kind == "moustache" ? -.62f : -.74f, -.76f), .06f, .03f),
                    kind == "moustache"
                        ? new Rod(new(.33f, -.62f, -.76f), new(.45f, -.52f, -.68f), .03f, .012f)
                        : Nothing,
                ],
                soft: .03f
            )
        );
        if (kind == "moustache")
            return model.Of(color, moustache);
        var (length, wide) = kind switch
        {
            "goatee" => (.32f, .3f),
            "short" => (.16f, 1f),
            "long" => (1.25f, 1f),
            _ => (.5f, 1f),
        };
        var locks = kind == "goatee" ? 5 : 15;
        var parts = new List<Shape> { moustache, Egg(.13f, .14f, .1f).At(0, -.86f, -.7f) };
        if (kind != "goatee")
            parts.Add(Whiskers(Egg(.645f, .66f, .67f).At(0, -.5f, -.2f), cheeks: .58f, upTo: -.32f));
        parts.AddRange(Times(locks, i =>
            {
                var across = (i - locks / 2) / (locks / 2f) * wide;
                var around = across * 1.45f;
                var from = new Vector3(
                    MathF.Sin(around) * .58f,
                    -.8f + .42f * MathF.Abs(across),
                    -.2f - MathF.Cos(around) * .54f
                );
                var fall = length * (1.1f - MathF.Abs(across) * .75f);
                var mid = from + new Vector3(MathF.Sin(around) * .06f, -.18f - fall * .3f, -.06f);
                var end = new Vector3(from.X * (length > 1 ? .12f : .5f), -.98f - fall, mid.Z * .9f - .04f);
                return new Group([new Rod(from, mid, .1f, .13f), new Rod(mid, end, .13f, .035f)], soft: .04f);
            }));
        return model.Of(color, new Difference(new Group(parts), mouth, .03f));
    }

    /// <summary>Returns hair around the jaw that leaves the cheeks free and ends at a given height.</summary>
    static Shape Whiskers(Shape jaw, float cheeks, float upTo)
    {
        var free = new Group([Egg(cheeks, .52f, .5f).At(0, -.05f, -.95f), new Block(new(3, 2, 3)).At(0, upTo, 0)]);
        return new Difference(jaw, free, .1f);
    }
}
