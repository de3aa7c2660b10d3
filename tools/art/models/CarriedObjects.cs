/*
 * Builds the objects beside a hero's shoulder out of simple solids with materials, and moves them
 * into place. Make picks builder and placement by kind: birds, rope and shield have their own arms
 * there, and the remaining kinds go through Thing, which throws an ArgumentException for a name it
 * does not know. Thing joins long weapons from a Pole and fittings at heights that suit that pole,
 * and leaves larger objects to methods such as Sword, Bow and Quiver. Builders work in the
 * object's own coordinates, so only Make deals with shoulders and the viewer.
 */
using System.Numerics;

namespace ArtTool.Models;

/// <summary>
/// Objects that heroes carry over a shoulder. They tell heroes apart better than faces do. Most stand on y = 0 and are
/// up to about 4 high. <see cref="Placing"/> explains the measures.
/// </summary>
/// <param name="metal">Material of weapons.</param>
/// <param name="trim">Colour of the cloth on the objects.</param>
sealed class CarriedObjects(ModelBuilder model, string metal, string trim)
{
    /// <summary>Returns an object over one of the hero's shoulders.</summary>
    /// <param name="shoulderWidth">Width of the hero's shoulders.</param>
    /// <param name="viewer">Angle from which the hero is seen, in degrees. Objects behind a shoulder turn with it, so
    /// that they stay in the picture.</param>
    public Shape Make(string kind, float shoulderWidth, bool left, float viewer)
    {
        // The sign mirrors offsets and angles between the shoulders. With a shoulderWidth of 1, a
        // falcon sits at x = -1.5 with a turn of -25 on the left, and at x = 1.5 with a turn of 25
        // on the right.
        var side = left ? -1 : 1;
        // Where At is called twice, the first call moves the object out to the shoulder and the
        // second turns the result about the origin, so that the object circles the hero instead of
        // spinning on the spot. Swapping the calls would lose that. A y of -2.7 sinks the lower
        // part: of a pole 4.1 high, about 1.4 rises above the origin. The banner's cloth spans x =
        // .03 to 1.23 beside its pole, so on the left the pole moves out by 1.6 shoulder widths,
        // while on the right it stays at .62.
        return kind switch
        {
            "falcon" => Bird("#8A6240", "#E8DCC0")
                .At(side * 1.5f * shoulderWidth, -1.9f, .2f, turn: side * 25, scale: 1.35f),
            "raven" => Bird("#1B1A20", "#34323F")
                .At(side * 1.5f * shoulderWidth, -1.9f, .2f, turn: side * 25, scale: 1.35f),
            "rope" => model.Of("straw", Coil()).At(side * .95f * shoulderWidth, -2.25f, .2f, roll: side * 38),
            "shield" => Shield().At(side * 1.05f * shoulderWidth, -1.25f, 1.1f).At(0, 0, 0, turn: -viewer),
            // The cloth always blows to the same side, so the pole stands where all of the cloth stays in the picture.
            "banner" or "pennon" => Thing(kind)
                .At(left ? -1.6f * shoulderWidth : .62f, -2.7f, 1.05f, roll: side * -3)
                .At(0, 0, 0, turn: -viewer),
            "axe" or "greataxe" => Thing(kind)
                .At(side * 1.05f * shoulderWidth, -2.7f, 1.05f, roll: side * -3)
                .At(0, 0, 0, turn: -viewer),
            _ => Thing(kind).At(side * 1.3f * shoulderWidth, -2.7f, 1.05f, roll: side * -5).At(0, 0, 0, turn: -viewer),
        };
    }

    /// <summary>
    /// Fittings overlap the end of their pole, so a new pole length needs new heights for them too:
    /// the hammer's pole ends at 3.7, inside a head that reaches from 3.5 to 4. The mace's six
    /// plates pass through the axis, so steps of 30 degrees over half a turn give twelve ridges. On
    /// the lute, i % 2 picks the side and the integer division i / 2 the row, which puts the pegs
    /// in pairs at y = 3.85, 4.02 and 4.19.
    /// </summary>
    Shape Thing(string kind) =>
        kind switch
        {
            "none" => Nothing,
            "sword" => Sword(),
            "axe" => new Group([Pole(4.1f), Blade(1), model.Of(metal, new Cone(.07f, 0, .4f)).At(0, 4.05f, 0)]),
            "greataxe" => new Group([
                Pole(4.1f),
                Blade(1),
                Blade(-1),
                model.Of("gold", new Cone(.1f, 0, .5f)).At(0, 4.05f, 0),
            ]),
            "hammer" => new Group([
                Pole(3.7f),
                model.Of(metal, new Block(new(1.05f, .5f, .5f), .06f)).At(0, 3.5f, 0),
                model.Of("gold", new Block(new(.2f, .56f, .56f), .04f)).At(0, 3.47f, 0),
            ]),
            "mace" => new Group([
                Pole(3.3f),
                model.Of(metal, Egg(.3f, .34f, .3f)).At(0, 3.5f, 0),
                model.Of(
                    metal,
                    new Group(Times(6, i => new Block(new(.1f, .6f, .82f), .03f).At(0, 3.2f, 0, turn: i * 30)))
                ),
            ]),
            "spear" => new Group([
                Pole(3.9f),
                model.Of(metal, new Pyramid(new(.3f, .75f, .08f))).At(0, 3.85f, 0),
                model.Of("cloth:" + trim, Nature.Lumpy(new Ring(.07f, .1f, 1.5f), .04f, 9)).At(0, 3.75f, 0),
            ]),
            "pennon" => new Group([
                Pole(4.2f),
                model.Of(metal, new Pyramid(new(.22f, .4f, .08f))).At(0, 4.15f, 0),
                model.Of("cloth:" + trim, Pennon()).At(0, 3.35f, 0),
            ]),
            "banner" => new Group([
                Pole(4.4f),
                model.Of("gold", Egg(.11f, .14f, .11f)).At(0, 4.45f, 0),
                model.Of("cloth:" + trim, new Block(new(1.2f, 1.5f, .05f), .01f)).At(.63f, 2.8f, 0),
                model.Of("gold", new Block(new(1.2f, .12f, .08f), .01f)).At(.63f, 2.86f, 0),
                model.Of("gold", Egg(.3f, .3f, .06f)).At(.63f, 3.62f, 0),
            ]),
            "trident" => new Group([
                Pole(3.5f),
                model.Of(
                    metal,
                    new Group([
                        new Rod(new(-.36f, 3.5f, 0), new(.36f, 3.5f, 0), .06f),
                        .. Times(3, i => new Rod(
                            new(i * .36f - .36f, 3.5f, 0),
                            new(i * .36f - .36f, 4.3f, 0),
                            .06f,
                            .015f
                        )),
                    ])
                ),
            ]),
            "staff" => new Group([
                model.Of("bark", Nature.Lumpy(new Cone(.1f, .09f, 3.7f), .03f, 4)),
                model.Of("gold", new Ring(.3f, .05f, 1.2f)).At(0, 4f, 0, lean: 90),
                model.Of("gem", Egg(.17f, .22f, .17f)).At(0, 4f, 0),
            ]),
            "crook" => new Group([
                model.Of("bark", new Cone(.09f, .08f, 3.6f)),
                model
                    .Of(
                        "bark",
                        new Difference(
                            new Ring(.32f, .08f).At(0, 0, 0, lean: 90),
                            new Block(new(1, 1, 1)).At(-.5f, -1, 0)
                        )
                    )
                    .At(.3f, 3.6f, 0),
            ]),
            "torch" => new Group([
                Pole(3.1f),
                model.Of("iron", new Cone(.16f, .28f, .35f)).At(0, 3, 0),
                model.Of(fire, Nature.Lumpy(flame, .06f, 4)).At(0, 3.25f, 0),
            ]),
            "bow" => Bow(),
            "quiver" => Quiver().At(0, .5f, 0),
            "maps" => Maps(),
            "quill" => Helmets.Feather(model).At(0, 1.7f, 0, roll: -8, scale: 2.1f),
            "lute" => new Group([
                model.Of("cutwood", Egg(.62f, .8f, .3f)).At(0, 1.3f, 0),
                model.Of("darkwood", new Block(new(.2f, 2, .12f), .03f)).At(0, 1.9f, 0),
                model.Of("darkwood", new Block(new(.3f, .6f, .1f), .04f)).At(0, 3.75f, .12f, lean: -25),
                model.Of(
                    "gold",
                    new Group(Times(6, i => Egg(.05f, .05f, .05f).At(i % 2 * .4f - .2f, 3.85f + i / 2 * .17f, .2f)))
                ),
            ]),
            _ => throw new ArgumentException($"nobody carries \"{kind}\""),
        };

    /// <summary>
    /// The flame reaches from about y = 0 to 1.05 because the material below fades from y = 0 to 1.
    /// A taller flame would be plain red above 1.
    /// </summary>
    static readonly Shape flame = new Group(
        [Egg(.25f, .3f, .25f).At(0, .25f, 0), new Rod(new(0, .3f, 0), new(.06f, 1.05f, 0), .17f, .01f)],
        soft: .15f
    );

    /// <summary>The material of flames: nearly white at the foot, red at the tip.</summary>
    static readonly Material fire = new(new(1, .55f, .12f), Glow: 1.5f)
    {
        Pattern = (c, p, _) => Vector3.Lerp(c * 1.6f, new(.9f, .06f, .01f), Math.Clamp(p.Y, 0, 1)),
    };

    /// <summary>
    /// Tapers slightly from the foot at y = 0 to the top at y = high.
    /// </summary>
    Shape Pole(float high) => model.Of("darkwood", new Cone(.085f, .075f, high));

    /// <summary>Returns a sword with its hilt on top, where it shows over the shoulder.</summary>
    Shape Sword() =>
        new Group([
            model.Of("darkleather", new Block(new(.3f, 1.5f, .12f), .04f)),
            model.Of("gold", new Block(new(1.05f, .15f, .17f), .05f)).At(0, 1.5f, 0),
            model.Of("leather", new Cone(.085f, .07f, .75f)).At(0, 1.62f, 0),
            model.Of("gold", Egg(.16f, .16f, .12f)).At(0, 2.45f, 0),
        ]);

    /// <summary>Returns an axe blade on one side of the pole.</summary>
    Shape Blade(int side) =>
        model.Of(
            metal,
            new Slab(
                .1f,
                .02f,
                new(side * .04f, 3.34f),
                new(side * .4f, 3.22f),
                new(side * .72f, 2.82f),
                new(side * .9f, 3.2f),
                new(side * .95f, 3.5f),
                new(side * .9f, 3.8f),
                new(side * .72f, 4.18f),
                new(side * .4f, 3.78f),
                new(side * .04f, 3.66f)
            )
        );

    /// <summary>Returns a small flag with two tails.</summary>
    static Shape Pennon() =>
        new Difference(
            new Block(new(1.05f, .62f, .05f), .01f),
            new Block(new(.44f, .44f, 1)).At(.58f, 0, 0, roll: 45)
        ).At(.55f, 0, 0);

    /// <summary>
    /// The stave, the grip and the string take their ends from the same BowPoint, so a change of
    /// the curve moves them together.
    /// </summary>
    Shape Bow()
    {
        // Points 0 to 10 climb evenly from y = .35 to 4.25 along a parabola. The middle, i = 5,
        // bulges to x = .62; both ends lie at .62 - .85 = -.23.
        static Vector3 BowPoint(int i) => new(.62f - MathF.Pow((i - 5) / 5f, 2) * .85f, .35f + i * .39f, 0);
        // Ten rods join the eleven points. Their radius grows from .05 at the ends to .07 for i =
        // 4 and 5, so the grip's .095 encloses the wood. The string runs straight between the end
        // points.
        return new Group([
            model.Of(
                "wood",
                new Group(
                    Times(10, i => new Rod(BowPoint(i), BowPoint(i + 1), .05f + .02f * MathF.Min(i, 9 - i) / 4)),
                    soft: .03f
                )
            ),
            model.Of("leather", new Rod(BowPoint(4), BowPoint(6), .095f)),
            model.Of("parch", new Rod(BowPoint(0), BowPoint(10), .014f)),
        ]);
    }

    /// <summary>
    /// The arrows start at y = 1.2, inside the case, which is 1.7 high, so their lower ends stay
    /// hidden.
    /// </summary>
    Shape Quiver() =>
        new Group([
            model.Of("leather", new Cone(.26f, .32f, 1.7f)),
            model.Of("gold", new Ring(.32f, .04f, 1.4f)).At(0, 1.65f, 0),
            .. Times(6, i =>
            {
                // Steps of 1.05 radians are about 60 degrees, so six arrows fill the circle. Their
                // distance of .19 from the axis keeps them inside the case, whose radius is at
                // least .26.
                var x = MathF.Cos(i * 1.05f) * .19f;
                var z = MathF.Sin(i * 1.05f) * .19f;
                // The integer part is evaluated from left to right: i * 5 % 4 gives 0, 1, 2, 3, 0,
                // 1. The arrows therefore end at uneven heights between 2.4 and 2.76.
                var y = 2.4f + i * 5 % 4 * .12f;
                // The shaft spreads outwards in x only, to 1.5 times its start. The feathers sit
                // at 1.45 times x to follow it, and begin .42 below y so that they end level with
                // its tip.
                return new Group([
                    model.Of("cutwood", new Rod(new(x, 1.2f, z), new(x * 1.5f, y, z), .03f)),
                    model
                        .Of("cloth:" + trim, new Block(new(.22f, .42f, .04f), .01f))
                        .At(x * 1.45f, y - .42f, z, turn: i * 35),
                ]);
            }),
        ]);

    /// <summary>Returns rolls of parchment in a leather case.</summary>
    Shape Maps() =>
        new Group([
            model.Of("leather", new Cone(.36f, .44f, 1.5f)),
            model.Of("gold", new Ring(.44f, .04f, 1.4f)).At(0, 1.45f, 0),
            .. Times(4, i =>
                new Group([
                    model.Of("parch", new Cone(.13f, .13f, 2 + i * 3 % 4 * .22f)),
                    model.Of("red", new Ring(.135f, .03f, 1.6f)).At(0, 1.8f, 0),
                ]).At(i % 2 * .34f - .17f, .4f, i / 2 * .34f - .17f, roll: i * 5 - 8)
            ),
        ]);

    /// <summary>
    /// Centred on the origin instead of standing on y = 0, which is why Make lowers it by only
    /// 1.25. The rim is a flat ring set upright by the lean of 90, and the boss, .36 deep against
    /// .22 for the disc, stands out from the cloth.
    /// </summary>
    Shape Shield() =>
        new Group([
            model.Of("cloth:" + trim, new Intersection(Egg(1.05f, 1.05f, .22f), new HalfSpace(-Vector3.UnitY, .9f))),
            model.Of(metal, new Ring(1.02f, .07f).At(0, 0, 0, lean: 90)),
            model.Of(metal, Egg(.3f, .3f, .36f)),
        ]);

    /// <summary>
    /// Rings .12 apart with a tube radius of .075 touch one another and read as one rope. Radii
    /// alternate between .95 and 1, and each ring leans 2 degrees more than the one below, so the
    /// coil looks loosely wound.
    /// </summary>
    static Shape Coil() =>
        new Group(Times(4, i => new Ring(.95f + i % 2 * .05f, .075f, 1).At(0, i * .12f, 0, lean: i * 2)));

    /// <summary>Returns a bird that sits on the hero's shoulder and looks in the same direction.</summary>
    Shape Bird(string feathers, string breast) =>
        new Group([
            model.Of(
                feathers,
                new Group(
                    [Egg(.27f, .46f, .32f).At(0, .5f, .04f, lean: -14), Egg(.2f, .2f, .21f).At(0, 1.02f, -.06f)],
                    soft: .14f
                )
            ),
            model.Of(breast, Egg(.2f, .34f, .2f).At(0, .5f, -.14f, lean: -10)),
            model.Of(feathers, new Mirrored(Egg(.1f, .46f, .24f).At(.25f, .42f, .12f, lean: -24))),
            model.Of(feathers, new Block(new(.26f, .6f, .07f), .03f).At(0, -.28f, .34f, lean: -20)),
            model.Of("gold", new Rod(new(0, 1.02f, -.24f), new(0, .94f, -.4f), .055f, .01f)),
            model.Of("#0A0808", new Mirrored(Egg(.034f, .034f, .034f).At(.14f, 1.07f, -.2f))),
            model.Of("gold", new Mirrored(new Rod(new(.1f, .1f, 0), new(.12f, -.06f, -.06f), .04f))),
        ]);
}
