using System.Numerics;

namespace ArtTool.Models;

/// <summary>
/// Helmets, hats and other things that heroes wear on their heads. <see cref="Placing"/> explains the measures.
/// </summary>
/// <param name="trim">The colour of plumes and cloth.</param>
sealed class Helmets(ModelBuilder model, string metal, string trim)
{
    readonly Shape rim = model.Of(
        "gold",
        new Intersection(new Shell(Bowl(.05f), .07f), new Block(new(4, .13f, 4), .02f).At(0, .13f, 0))
    );

    public Shape Make(string kind) =>
        kind switch
        {
            "barbute" => Barbute(),
            "great" => Great(),
            "winged" => new Group([
                Great(),
                new Mirrored(
                    new Group(
                        Times(5, i =>
                            Feather(model)
                                .At(.95f, .05f + i * .03f, .1f, lean: 8, roll: -12 - i * 17, scale: 1.25f - i * .13f)
                        )
                    )
                ),
            ]),
            "kettle" => Kettle(),
            "sallet" => Sallet(),
            "nasal" => Nasal(),
            "plumed" => Plumed(),
            "cap" => Cap(),
            "hood" => Hood(),
            "crown" => Crown(),
            "circlet" => Circlet(),
            "turban" => Turban(),
            "wolf" => Wolf(),
            "horned" => new Group([Plain(), model.Of("parch", new Mirrored(Horn()))]).At(0, .08f, .04f, lean: 5),
            "wreath" => Wreath(),
            "scarf" => Scarf(),
            "strawhat" => StrawHat(),
            _ => Nothing,
        };

    /// <summary>Returns a bowl that covers the skull, larger than the tightest one by a given thickness.</summary>
    static Shape Bowl(float thickness) => Egg(.9f + thickness, .93f + thickness, 1.04f + thickness).At(0, .32f, .12f);

    /// <summary>Returns everything above the eyebrows. Helmets that leave the face open are cut to this.</summary>
    static Shape AboveBrows() => new HalfSpace(-Vector3.UnitY, -.12f);

    /// <summary>Returns a plume of feathers that arches from front to back.</summary>
    Shape Plume(float y, float z, float size)
    {
        var feathers = Times(8, i =>
        {
            var angle = -.5f + i * .34f;
            return Egg(.13f + .02f * i, size * .3f, size * .3f)
                .At(0, y + MathF.Cos(angle) * size * .95f - size * .3f, z + MathF.Sin(angle) * size);
        });
        return model.Of("cloth:" + trim, Nature.Lumpy(new Group(feathers, soft: .2f), .07f, 7));
    }

    /// <summary>Returns an upright feather with a tip that bends back.</summary>
    public static Shape Feather(ModelBuilder model)
    {
        static Vector3 PointAt(float t) => new(.1f * t * t, 1.15f * t, .3f * t * t);
        return new Group([
            model.Of(
                "parch",
                new Group(
                    Times(9, i =>
                        Egg(.05f + .075f * MathF.Sin((i + 1) * .32f), .13f, .03f)
                            .At(PointAt((i + 2) / 10f), lean: 5 + i * 4, roll: -i)
                    ),
                    soft: .02f
                )
            ),
            model.Of("gold", new Rod(default, PointAt(.5f), .022f)),
        ]);
    }

    /// <summary>Returns a helmet that is closed except for the eyes and a slit down to the chin.</summary>
    Shape Barbute()
    {
        var opening = new Group(
            [
                new Block(new(.34f, 1.5f, 1), .05f).At(0, -1.35f, -1),
                new Mirrored(Egg(.29f, .23f, .5f).At(.32f, -.03f, -1f)),
            ],
            soft: .08f
        );
        var below = new Block(new(4, 2, 4)).At(0, -3.05f, 0);
        var bell = new Group(
            [Egg(.96f, .96f, 1.1f).At(0, .3f, .06f), new Cone(.88f, .95f, 1.3f).At(0, -1.1f, .02f)],
            soft: .15f
        );
        return new Group([
            model.Of(metal, new Difference(new Shell(bell, .08f), new Group([opening, below]), .03f)),
            model.Of("gold", new Rod(new(0, .2f, -1.05f), new(0, 1.28f, .1f), .05f)),
            model.Of("gold", new Rod(new(0, 1.28f, .1f), new(0, .4f, 1.15f), .05f)),
        ]);
    }

    /// <summary>
    /// Returns a great helm, which covers the whole head: it has a slit for the eyes and holes to breathe through.
    /// </summary>
    Shape Great()
    {
        var slit = new Mirrored(new Block(new(.52f, .07f, 1)).At(.34f, -.06f, -1.1f));
        var holes = Times(8, i => new Mirrored(
            new Cone(.035f, .035f, 1).At(.22f + i % 2 * .16f, -.42f - i / 2 * .16f, -1.6f, lean: 90)
        ));
        var pot = new Group([
            new Cone(.92f, 1f, 1.25f, .04f).At(0, -1.15f, .02f),
            new Cone(1f, .72f, 1.1f, .06f).At(0, .08f, .02f),
        ]);
        return new Group([
            model.Of(metal, new Difference(pot, new Group([slit, .. holes]))),
            model.Of("gold", new Rod(new(0, -1.05f, -.92f), new(0, .06f, -1f), .06f)),
            model.Of("gold", new Rod(new(0, .06f, -1f), new(0, 1.05f, -.74f), .06f)),
            model.Of("gold", new Ring(1f, .05f, 1.3f).At(0, .09f, .02f)),
            model.Of("dark", Egg(.8f, .8f, .85f).At(0, -.1f, .05f)),
            Plume(1.25f, .35f, .62f),
        ]);
    }

    /// <summary>Returns a kettle hat, pushed back so that light falls on the face.</summary>
    Shape Kettle() =>
        new Group([
            new Group([
                model.Of(metal, new Intersection(Bowl(.02f), AboveBrows())),
                model.Of(metal, new Cone(1.36f, .95f, .24f, .02f).At(0, .04f, .12f)),
            ]).At(0, .16f, .06f, lean: 13),
            model.Of("leather", new Mirrored(new Rod(new(.88f, .1f, 0), new(.5f, -1.0f, -.3f), .05f))),
        ]);

    /// <summary>Returns a helmet with a long tail that protects the neck.</summary>
    Shape Sallet()
    {
        var tail = new Rod(new(0, -.3f, .9f), new(0, -.75f, 1.5f), .3f, .12f);
        var open = new Group([Egg(1.0f, .82f, 1.1f).At(0, -.75f, -.85f), new Block(new(4, 2, 4)).At(0, -2.9f, 0)]);
        return new Group([
            model.Of(metal, new Difference(new Shell(new Group([Bowl(.04f), tail], soft: .5f), .08f), open, .04f)),
            Plume(1.2f, .46f, .56f),
        ]).At(0, .1f, .05f, lean: 9);
    }

    /// <summary>Returns a pointed helmet with a nose guard, and with mail around neck and cheeks.</summary>
    Shape Nasal()
    {
        var point = new Cone(.6f, .02f, .75f).At(0, .95f, .12f);
        var mail = new Group(
            [Egg(.95f, .95f, 1f).At(0, 0, .2f), new Cone(1.1f, .9f, 1.7f).At(0, -1.8f, .3f)],
            soft: .2f
        );
        var open = new Group([Egg(.66f, .85f, .8f).At(0, -.5f, -1f), new Block(new(3, 2, 3)).At(0, .2f, 0)]);
        return new Group([
            model.Of(metal, new Intersection(new Group([Bowl(0), point], soft: .3f), AboveBrows())),
            model.Of(metal, new Rod(new(0, .25f, -.98f), new(0, -.34f, -1.17f), .075f)),
            rim,
            model.Of("mail", new Difference(new Shell(mail, .09f), open, .05f)),
        ]);
    }

    Shape Plumed()
    {
        var cheekPlates = new Mirrored(new Rod(new(.82f, -.1f, -.1f), new(.6f, -1f, -.35f), .22f, .12f));
        var face = Egg(.62f, .86f, .75f).At(0, -.55f, -1f);
        return new Group([
            model.Of(
                metal,
                new Difference(new Shell(new Group([Bowl(.03f), cheekPlates], soft: .12f), .09f), face, .05f)
            ),
            rim,
            Plume(1.1f, .26f, .74f),
        ]);
    }

    /// <summary>Returns a cap of cloth and fur with a brooch and a feather.</summary>
    Shape Cap() =>
        new Group([
            model.Of(
                "cloth:" + trim,
                Nature.Lumpy(
                    new Intersection(Egg(1.08f, .66f, 1.1f).At(.1f, .62f, .2f), new HalfSpace(-Vector3.UnitY, -.32f)),
                    .04f,
                    3
                )
            ),
            model.Of("hair:wood", Nature.Lumpy(new Ring(.9f, .16f, 1.2f).At(0, .38f, .12f, lean: -6), .05f, 8)),
            model.Of("gold", Egg(.1f, .12f, .06f).At(-.2f, .42f, -1f)),
            Feather(model).At(-.55f, .45f, -.75f, lean: 14, roll: 34, scale: 1.2f),
        ]);

    Shape Hood()
    {
        var cloth = new Group(
            [Egg(1.06f, 1.1f, 1.16f).At(0, .25f, .12f), new Cone(1.5f, .9f, 1.9f).At(0, -2.1f, .2f)],
            soft: .35f
        );
        var face = new Group([Egg(.68f, .98f, .9f).At(0, -.22f, -1.05f)]);
        return model.Of("cloth:" + trim, Nature.Lumpy(new Difference(new Shell(cloth, .12f), face, .08f), .03f, 2.2f));
    }

    /// <summary>Returns a crown with eight points. Each has a ball on its tip and a red stone at its foot.</summary>
    Shape Crown()
    {
        const int points = 8;
        const float angleStep = .785f;
        var point = new Group([
            new Pyramid(new(.36f, .5f, .09f), new(.02f, .05f)),
            Egg(.07f, .07f, .07f).At(0, .52f, 0),
        ]);
        var band = new Ring(.9f, .06f, 3.2f);
        var ring = Times(points, i =>
            point.At(MathF.Sin(i * angleStep) * .92f, .12f, MathF.Cos(i * angleStep) * .92f, turn: i * 45)
        );
        var stones = Times(points, i =>
            Egg(.08f, .09f, .08f).At(MathF.Sin(i * angleStep) * .95f, .64f, .12f + MathF.Cos(i * angleStep) * .95f)
        );
        return new Group([
            model.Of("gold", new Group([band, .. ring]).At(0, .62f, .12f, lean: -6)),
            model.Of("red", new Group(stones)),
        ]).At(0, -.06f, -.01f, scale: 1.09f);
    }

    static readonly Shape withinCirclet = Egg(.97f, 1.02f, 1.05f).At(0, .3f, .17f);

    /// <summary>The area that a circlet presses down. No hair is drawn there.</summary>
    public static Shape Pressed { get; } =
        new Difference(new Block(new(4, .13f, 4)).At(0, .405f, 0, lean: -7), withinCirclet);

    /// <summary>Returns a thin band around forehead and hair, with a gem.</summary>
    Shape Circlet() =>
        new Group([
            model.Of(
                "gold",
                new Intersection(
                    new Shell(withinCirclet, .06f),
                    new Block(new(4, .1f, 4), .02f).At(0, .42f, 0, lean: -7)
                )
            ),
            model.Of("gold", Egg(.12f, .15f, .05f).At(0, .5f, -.88f)),
            model.Of("gem", Egg(.08f, .11f, .06f).At(0, .5f, -.92f)),
        ]);

    Shape Turban()
    {
        // Each turn of the cloth crosses the one below it over the brow.
        var windings = Times(6, i =>
            new Ring(.9f - i / 2 * .1f, .15f, 1.15f).At(0, .5f + i / 2 * .2f, .14f, lean: 4, roll: i % 2 * 26 - 13)
        );
        return new Group([
            model.Of("cloth:parch", new Group([.. windings, Egg(.92f, .62f, .96f).At(0, .6f, .14f)], soft: .03f)),
            model.Of("cloth:" + trim, Egg(.6f, .55f, .6f).At(0, .95f, .12f)),
            model.Of("gold", Egg(.13f, .16f, .08f).At(0, .62f, -.96f)),
            Feather(model).At(0, .7f, -.98f, lean: 14, roll: -6),
        ]);
    }

    /// <summary>Returns a plain helmet with a gold band.</summary>
    Shape Plain() => new Group([model.Of(metal, new Intersection(Bowl(.02f), AboveBrows())), rim]);

    static Shape Horn() =>
        new Group(
            [
                new Rod(new(.85f, .62f, .1f), new(1.3f, .72f, 0), .2f, .16f),
                new Rod(new(1.3f, .72f, 0), new(1.56f, 1.15f, -.1f), .16f, .1f),
                new Rod(new(1.56f, 1.15f, -.1f), new(1.5f, 1.66f, -.2f), .1f, .015f),
            ],
            soft: .06f
        );

    /// <summary>Returns a wolf's hide: its head lies on the hero's forehead, the rest falls to the shoulders.</summary>
    Shape Wolf()
    {
        var hide = new Difference(
            new Shell(
                new Group(
                    [Egg(1.06f, 1.02f, 1.14f).At(0, .34f, .14f), new Cone(1.4f, .9f, 1.8f).At(0, -2f, .3f)],
                    soft: .35f
                ),
                .12f
            ),
            Egg(.72f, 1.1f, .95f).At(0, -.45f, -1.05f),
            .08f
        );
        var snout = new Group(
            [Egg(.42f, .3f, .5f).At(0, 1.02f, -.72f), Egg(.24f, .18f, .42f).At(0, .88f, -1.16f)],
            soft: .16f
        );
        return new Group([
            model.Of(
                "hair:#6E6A66",
                Nature.Lumpy(
                    new Group(
                        [hide, snout, new Mirrored(new Pyramid(new(.42f, .62f, .2f)).At(.5f, 1.2f, -.1f, roll: -14))],
                        soft: .1f
                    ),
                    .05f,
                    6
                )
            ),
            model.Of("#0A0808", Egg(.1f, .07f, .08f).At(0, .94f, -1.56f)),
            model.Of("gold", new Mirrored(Egg(.06f, .05f, .05f).At(.26f, 1.14f, -1.04f))),
            model.Of("parch", new Mirrored(new Cone(.05f, 0, .2f).At(.16f, .78f, -1.22f, lean: 180))),
        ]);
    }

    /// <summary>Returns a wreath with two rows of laurel leaves.</summary>
    Shape Wreath() => model.Of("gold", new Group(Times(28, i =>
                {
                    var angle = i / 2 * .449f;
                    return Egg(.07f, .2f, .035f)
                        .At(
                            MathF.Sin(angle) * .93f,
                            .5f + i % 2 * .17f,
                            .14f + MathF.Cos(angle) * 1.02f,
                            lean: 20,
                            turn: angle * 57.3f,
                            roll: i % 2 * 70 - 35
                        );
                })));

    /// <summary>Returns a headscarf with a knot at the side.</summary>
    Shape Scarf() =>
        model.Of(
            "cloth:" + trim,
            Nature.Lumpy(
                new Group(
                    [
                        new Intersection(Bowl(.05f), new HalfSpace(-Vector3.UnitY, -.3f)),
                        Egg(.17f, .17f, .17f).At(.92f, .3f, .42f),
                        new Rod(new(.95f, .28f, .45f), new(1.22f, -.5f, .5f), .1f, .17f),
                        new Rod(new(.95f, .28f, .45f), new(1.02f, -.75f, .62f), .1f, .15f),
                    ],
                    soft: .06f
                ),
                .03f,
                5
            )
        );

    Shape StrawHat() =>
        new Group([
            model.Of(
                "straw",
                new Group(
                    [
                        new Intersection(Bowl(.03f), new HalfSpace(-Vector3.UnitY, -.3f)),
                        new Cone(1.55f, 1.0f, .2f, .03f).At(0, .26f, .12f),
                    ],
                    soft: .05f
                )
            ),
            model.Of("cloth:" + trim, new Ring(.98f, .07f, 1.8f).At(0, .52f, .12f)),
        ]).At(0, .1f, .1f, lean: 14);
}
