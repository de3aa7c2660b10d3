/*
 * Builds single objects from solids and gives their parts materials through the model builder.
 * Make picks a builder by the recipe's painter and fills in defaults; the builders don't keep any
 * state and return one shape, mostly a group. Banner is also called directly, by Pavilion here and
 * by the ships, while boats and statues rely on Boats and People. Objects are built around the
 * origin, mostly standing on y = 0, and the caller places them. Heaps and piles derive the place
 * of a piece from its number, so a recipe's count alone decides how they grow.
 */
using System.Numerics;
using System.Runtime.Intrinsics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Tents, carts, goods and other objects. <see cref="Placing"/> explains the measures.</summary>
static class Things
{
    /// <summary>An eighth of a turn, in radians.</summary>
    const float EighthOfTurn = .785f;

    /// <summary>
    /// Angle between one piece of a heap and the next, in radians. Pieces that follow each other at this angle spread
    /// evenly.
    /// </summary>
    const float GoldenAngle = 2.4f;

    /// <summary>
    /// Only the tent uses the given size; the others take their measures from the recipe or have
    /// fixed ones. An unknown painter gives null, so a new object needs a case here.
    /// </summary>
    public static Shape? Make(ModelBuilder model, Recipe recipe, Vector3 size) =>
        recipe.Painter switch
        {
            "banner" => Banner(
                model,
                recipe.Text("of", "red"),
                recipe.Number("h", 2),
                recipe.Text("trim"),
                recipe.Text("sign"),
                recipe.Number("wind", 0),
                recipe.Has("tails")
            ),
            "tent" => Tent(model, size, recipe.Text("of", "canvas"), recipe.Text("trim", "red")),
            "pavilion" => Pavilion(
                model,
                recipe.Number("r", 1),
                recipe.Text("of", "canvas"),
                recipe.Text("trim", "red")
            ),
            "logs" => Logs(model, recipe.Count("count", 6), recipe.Number("long", 1.6f)),
            "ingots" => Ingots(model, recipe.Text("of", "iron"), recipe.Count("count", 6)),
            "stones" => Stones(model, recipe.Count("count", 7), recipe.Text("of", "marble")),
            "crate" => Crate(model),
            "barrel" => Barrel(model),
            "sack" => model.Of(
                "canvas",
                Nature.Lumpy(
                    new Group(
                        [Egg(.24f, .26f, .22f).At(0, .22f, 0), new Cone(.07f, .12f, .14f).At(0, .42f, 0)],
                        soft: .08f
                    ),
                    .02f,
                    9
                )
            ),
            "cart" => Cart(model, recipe.Text("load")),
            "wheel" => Wheel(model, recipe.Number("r", 1)),
            "sails" => Sails(model, recipe.Number("r", 2)),
            "campfire" => Campfire(model),
            "anvil" => Anvil(model),
            "target" => Target(model),
            "rack" => Rack(model),
            "well" => Well(model),
            "statue" => Statue(model, recipe.Text("of", "marble"), recipe.Text("hold")),
            "boat" => Boats.Boat(model, recipe.Text("of", "canvas")),
            "ship" => Boats.Ship(
                model,
                recipe.Text("of", "canvas"),
                recipe.Text("trim", "canvas"),
                recipe.Text("flag", "red")
            ),
            "gems" => Gems(model, recipe.Count("count", 5), recipe.Text("of", "gem")),
            "chest" => Chest(model, recipe.Number("open", 0)),
            _ => null,
        };

    /// <summary>Returns a crate: boards between beams along all edges.</summary>
    static Shape Crate(ModelBuilder model)
    {
        // The boards are .02 behind the beams at the sides and .04 at the top, which makes the
        // frame stand out.
        var boards = model.Of("wood", new Block(new(.5f, .5f, .5f), .02f));
        // Three shafts, one along each axis, are cut out of the .54 cube. Being .4 wide, they
        // leave beams of (.54 - .4) / 2 = .07. The upright one starts at -.2 so that it passes
        // through both bottom and top.
        var betweenBeams = new Group([
            new Block(new(.4f, .4f, 1)).At(0, .07f, 0),
            new Block(new(1, .4f, .4f)).At(0, .07f, 0),
            new Block(new(.4f, 1, .4f)).At(0, -.2f, 0),
        ]);
        return new Group([
            boards,
            model.Of("beam", new Difference(new Block(new(.54f, .54f, .54f), .02f), betweenBeams)),
        ]);
    }

    /// <summary>
    /// The profile lists radius and height from the bottom to the top. It starts and ends at radius
    /// 0, which closes both ends. The hoops sit at .15 and .45, where the wood is about .26 wide.
    /// </summary>
    static Shape Barrel(ModelBuilder model) =>
        new Group([
            model.Of(
                "wood",
                new Lathed(
                    .02f,
                    new(0, 0),
                    new(.2f, 0),
                    new(.26f, .16f),
                    new(.27f, .3f),
                    new(.26f, .44f),
                    new(.2f, .6f),
                    new(0, .6f)
                )
            ),
            model.Of("iron", new Ring(.255f, .02f, 1.6f), 0, .15f, 0),
            model.Of("iron", new Ring(.255f, .02f, 1.6f), 0, .45f, 0),
        ]);

    /// <summary>
    /// One log, from .34 outside on the ground to .3 above the middle, is repeated in steps of 60
    /// degrees, so the six meet at the top.
    /// </summary>
    static Shape Campfire(ModelBuilder model) =>
        new Group([
            .. Times(6, i => model.Of("bark", new Rod(new(.34f, 0, 0), new(0, .3f, 0), .05f)).Turned(turn: i * 60)),
            model.Of("fire", Nature.Lumpy(new Cone(.16f, 0, .55f), .05f, 8)),
        ]);

    /// <summary>
    /// Stump, foot and top overlap a little: the foot starts at .4, where the stump ends, and
    /// reaches .54, while the top starts at .5.
    /// </summary>
    static Shape Anvil(ModelBuilder model) =>
        new Group([
            model.Of("bark", new Cone(.25f, .22f, .4f)),
            model.Of("darksteel", new Block(new(.62f, .14f, .2f), .02f), 0, .5f, 0),
            model.Of("darksteel", new Block(new(.26f, .14f, .16f)), 0, .4f, 0),
        ]);

    /// <summary>Returns a round target of straw on two legs.</summary>
    static Shape Target(ModelBuilder model) =>
        new Group([
            model.Of("straw", new Cone(.5f, .5f, .14f)).At(0, .95f, 0, lean: 80),
            model.Of("red", new Cone(.32f, .32f, .05f)).At(0, .95f, -.03f, lean: 80),
            model.Of("parch", new Cone(.18f, .18f, .07f)).At(0, .95f, -.03f, lean: 80),
            model.Of("beam", new Rod(new(-.3f, 0, .3f), new(0, 1.2f, .1f), .04f)),
            model.Of("beam", new Rod(new(.3f, 0, .3f), new(0, 1.2f, .1f), .04f)),
        ]);

    /// <summary>Returns spears and staffs that lean on a beam.</summary>
    static Shape Rack(ModelBuilder model) =>
        new Group([model.Of("beam", new Block(new(1.3f, .08f, .1f)), 0, .7f, 0), .. Times(5, i =>
            {
                var x = -.5f + i * .25f;
                // At the beam's height of .7 a rod is at z = -.2 + .32 * .7 / 1.5 = -.05, exactly
                // the front of the beam, so it touches the wood. A change to the rod's ends must
                // keep that.
                return model.Of(i % 2 == 0 ? "steel" : "bark", new Rod(new(x, 0, -.2f), new(x, 1.5f, .12f), .025f));
            })]);

    /// <summary>
    /// The shaft starts at .1, which leaves a floor, and ends above the wall, which opens the top.
    /// The water is .02 wider than the shaft so that no gap shows at its edge. The roof's ridge
    /// runs along z by itself; the turn of 90 lays it over both posts.
    /// </summary>
    static Shape Well(ModelBuilder model) =>
        new Group([
            model.Of("stone", new Difference(new Cone(.45f, .42f, .5f), new Cone(.3f, .3f, .6f).At(0, .1f, 0))),
            model.Of("water", new Cone(.32f, .32f, .3f)),
            model.Of("beam", new Rod(new(-.42f, 0, 0), new(-.42f, 1.2f, 0), .05f)),
            model.Of("beam", new Rod(new(.42f, 0, 0), new(.42f, 1.2f, 0), .05f)),
            model.Of("tile", new Gable(new(1.2f, .45f, 1)), 0, 1.15f, 0, turn: 90),
        ]);

    /// <summary>Returns a statue of a person on a pedestal.</summary>
    static Shape Statue(ModelBuilder model, string material, string hold)
    {
        // Using one material for clothes and skin makes the figure look carved from one piece;
        // only marble gets a gold hat. Without something to hold, the arm hangs down and there is
        // no shield.
        var dress = new People.Dress(
            Shirt: material,
            Legs: material,
            Skin: material,
            Hat: material == "marble" ? "gold" : material
        )
        {
            Hold = hold,
            Shield = hold == "" ? "" : material,
            Pose = Pose.Walking(0, arm: hold == "" ? 0 : .9f),
        };
        return new Group([
            model.Of("marble", new Block(new(.8f, .6f, .8f), .02f)),
            People.Person(model, dress).At(0, .6f, 0, scale: 1.5f),
        ]);
    }

    /// <summary>Returns a heap of crystals, the smaller ones farther out.</summary>
    static Shape Gems(ModelBuilder model, int count, string material) => new Group(Times(count, i =>
            {
                // The height falls by .08 with each crystal: .9, .82, .74 and so on. It stays
                // above 0 for up to 12 crystals.
                var crystal = model.Of(material, new Pyramid(new(.26f, .9f - i * .08f, .26f), new(.1f, .1f)));
                // The distance from the middle grows evenly, by .11 for each crystal, so the first
                // and tallest stands in the centre and the fifth at .44.
                var x = MathF.Cos(i * GoldenAngle) * .22f * i * .5f;
                var z = MathF.Sin(i * GoldenAngle) * .22f * i * .5f;
                // The tilt to the side alternates between -10 and 10 degrees, and the lean grows
                // from -10 by 7 each time, so neighbours don't stand parallel.
                return crystal.At(x, 0, z, lean: i * 7 - 10, turn: i * 40, roll: i % 2 * 20 - 10);
            }));

    /// <summary>Returns a chest with a round lid and three gold bands.</summary>
    /// <param name="open">How far the lid is open, in degrees. An open chest is full of gold.</param>
    static Shape Chest(ModelBuilder model, float open)
    {
        // Half the depth of the box and also the radius of the lid, so the hinge lies on the back
        // edge of both.
        const float hingeZ = .28f;
        const float boxHeight = .42f;
        // A lying cylinder as long as the box, of which the upper half is kept. Its flat side is
        // at y = 0, ready to be put on the box.
        var lid = model.Of(
            "wood",
            new Intersection(new Cone(.28f, .28f, .9f).At(-.45f, 0, 0, roll: -90), new HalfSpace(-Vector3.UnitY, 0))
        );
        float[] bandPositions = [-.38f, 0, .38f];
        // The hoops are .02 wider than the lid. The block has its base at y = 0 and cuts away
        // their lower half.
        var hoops = bandPositions.Select(x =>
            model.Of(
                "gold",
                new Intersection(new Cone(.3f, .3f, .08f).At(-.04f, 0, 0, roll: -90), new Block(new(1, 2, 1))),
                x,
                0,
                0
            )
        );
        // At .6 deep against .56 for the box, the straps stand out by .02 and meet the hoops of
        // the closed lid.
        var straps = bandPositions.Select(x => model.Of("gold", new Block(new(.08f, boxHeight, .6f)), x, 0, 0));
        // A turn goes around the origin. So the hinge is first moved there, then the lid is
        // turned, then it goes back and up onto the box. In another order the lid would swing
        // around its own middle. With open = 0 the two moves along z cancel out.
        var cover = new Group([lid, .. hoops]).At(0, 0, -hingeZ).Turned(lean: open).At(0, boxHeight, hingeZ);
        // The box is a solid block, so the gold is a mound in its top: its centre at .38 and its
        // radius of .14 bring it about .1 above the edge. A closed chest gets an empty shape,
        // which keeps the group below the same in both cases.
        var gold =
            open > 0
                ? model.Of("gold", Nature.Lumpy(Egg(.4f, .14f, .22f), .05f, 7), 0, boxHeight - .04f, 0)
                : Placing.Nothing;
        return new Group([model.Of("wood", new Block(new(.9f, boxHeight, .56f), .03f)), .. straps, cover, gold]);
    }

    /// <summary>Returns a pole with a banner that waves in the wind.</summary>
    /// <param name="sign">Material of the disc in the middle; empty for none.</param>
    /// <param name="wind">Phase of the waves that run through the cloth, from 0 to 1.</param>
    public static Shape Banner(
        ModelBuilder model,
        string color,
        float height,
        string trim = "",
        string sign = "",
        float wind = 0,
        bool tails = false
    )
    {
        // All measures follow from the height. The cloth hangs with its middle at .26 and is .5
        // wide, so it begins at .01 of the height from the pole's axis, inside the wood.
        var clothWidth = height * .5f;
        var clothHeight = height * .3f;
        var parts = new List<Shape>
        {
            model.Of("beam", new Cone(height * .018f, height * .014f, height)),
            model.Of("gold", new Ball(height * .03f), 0, height, 0),
        };
        Hang("cloth:" + color, Cut(new Block(new(clothWidth, clothHeight, .03f))));
        // Two strips, each .16 of the cloth high, along its lower and upper edge (.84 + .16 = 1).
        // They are thicker than the cloth and so show on both sides, and they get the same notch.
        if (trim != "")
            foreach (var y in new[] { 0, clothHeight * .84f })
                Hang("cloth:" + trim, Cut(new Block(new(clothWidth, clothHeight * .16f, .05f)).At(0, y, 0)));
        // The disc sits a little nearer to the pole than the middle, and isn't cut by the notch.
        if (sign != "")
            Hang(sign, Egg(clothHeight * .22f, clothHeight * .22f, .04f).At(-clothWidth * .08f, clothHeight / 2, 0));
        return new Group(parts);

        // Cloth, trim and sign are bent in the same space before they are moved to the pole, so
        // they follow the same wave and stay on each other.
        void Hang(string material, Shape cloth) =>
            parts.Add(model.Of(material, Waving(cloth), height * .26f, height * .64f, 0));

        // The cloth is still at the pole, and waves more towards its end.
        Shape Waving(Shape cloth) => new Billowing(cloth, height * .05f, p =>
            {
                // The cloth is half as wide as the pole is high, so .5 * 1.6 = .8 of a wave fits
                // on it. Adding the wind shifts the wave; 0 and 1 give the same picture, so frames
                // between them form a loop.
                var wave = p.X * Simd.Of(1.6f / height) + Simd.Of(wind);
                // Keeps only the fraction and maps it from 0..1 to -1..1.
                wave = (wave - Vector256.Floor(wave) - Simd.Of(.5f)) * Simd.Of(2);
                // 0 at the edge by the pole, 1 at the free end.
                var fromPole = Simd.Clamp(p.X * Simd.Of(1 / clothWidth) + Simd.Of(.5f), 0, 1);
                // The product wave * (|wave| - 1) is a cheap curve like a sine: 0 at -1, 0 and 1,
                // with peaks of .25 at -.5 and .5. The largest shift is .25 * .17 = .0425 of the
                // height, which is below the .05 given to Billowing; a stronger wave needs a
                // larger value there too.
                return wave * (Simd.Abs(wave) - Simd.One) * fromPole * Simd.Of(height * .17f);
            });

        // With tails, a notch is cut into the end.
        Shape Cut(Shape cloth)
        {
            if (!tails)
                return cloth;
            // The square turns around the middle of its lower edge. At 45 degrees its centre moves
            // by .3 * .707 = .21 of the cloth's height towards the pole and up. The offsets of .21
            // and .29 make up for this, so the centre lands on the end of the cloth at half its
            // height, and a corner points at the pole.
            var notch = new Block(new(clothHeight * .6f, clothHeight * .6f, 1)).At(
                clothWidth / 2 + clothHeight * .21f,
                clothHeight * .29f,
                0,
                roll: 45
            );
            return new Difference(cloth, notch);
        }
    }

    /// <summary>
    /// The trim is the tent's own profile at a fifth of its size. At .82 of the height the tent is
    /// .18 as wide, the trim .2, so it covers the ridge from outside. The dark entrance is centred
    /// on the front wall and stands out by .05.
    /// </summary>
    static Shape Tent(ModelBuilder model, Vector3 size, string clothMaterial, string trim) =>
        new Group([
            model.Of(clothMaterial, new Gable(new(size.X, size.Y, size.Z))),
            model.Of("cloth:" + trim, new Gable(new(size.X * .2f, size.Y * .2f, size.Z + .04f)), 0, size.Y * .82f, 0),
            model.Of("dark", new Gable(new(size.X * .34f, size.Y * .72f, .1f)), 0, 0, -size.Z / 2),
            model.Of("beam", new Cone(.04f, .04f, size.Y + .25f), 0, 0, -size.Z / 2),
        ]);

    /// <summary>
    /// The pieces overlap: the wall ends at .95 of the radius, the trim covers .88 to 1.06, and the
    /// roof goes from 1.02 to 2.07. The flagpole starts at 1.9, inside the tip. Banner adds
    /// "cloth:" itself, so it gets the bare colour.
    /// </summary>
    static Shape Pavilion(ModelBuilder model, float radius, string clothMaterial, string trim) =>
        new Group([
            model.Of(clothMaterial, new Cone(radius, radius * .96f, radius * .95f)),
            model.Of("cloth:" + trim, new Cone(radius * 1.14f, radius * 1.1f, radius * .18f), 0, radius * .88f, 0),
            model.Of(clothMaterial, new Cone(radius * 1.12f, .03f, radius * 1.05f), 0, radius * 1.02f, 0),
            model.Of(
                "dark",
                new Pyramid(new(radius * .5f, radius * .85f, .3f), new(radius * .2f, .3f)),
                0,
                0,
                -radius * .9f
            ),
            Banner(model, trim, radius * .9f).At(0, radius * 1.9f, 0),
        ]);

    /// <summary>Returns a pile of logs. Each row has fewer logs than the row below it.</summary>
    static Shape Logs(ModelBuilder model, int count, float length)
    {
        // The core is thinner but .01 longer at each end, so the light wood shows only where the
        // log is cut.
        var log = new Group([
            model.Of("bark", new Cone(.17f, .165f, length)),
            model.Of("cutwood", new Cone(.14f, .14f, length + .02f)).At(0, -.01f, 0),
        ]);
        var logs = new List<Shape>();
        // The smallest n for which n + (n - 1) + ... + 1 holds all logs. For 6 logs: (sqrt(49) -
        // 1) / 2 = 3, so rows of 3, 2 and 1. For 7 it is 3.27, rounded up to 4, so rows of 4 and
        // 3.
        var lowestRowCount = (int)MathF.Ceiling((MathF.Sqrt(8 * count + 1) - 1) / 2);
        for (int row = 0, remaining = count; remaining > 0; row++)
        {
            // The last row takes only what is left. The number is fixed before the inner loop,
            // because that loop lowers remaining. A count of 0 never gets here and gives an empty
            // pile.
            var inRow = Math.Max(1, Math.Min(remaining, lowestRowCount - row));
            // Logs are .34 apart, twice their radius, and centred, so a row with one log less lies
            // in the gaps below. The row height of .29 is about .34 * sin 60. The lean of 90 lays
            // the log along z, and Chance shifts it a little lengthwise.
            for (var i = 0; i < inRow; i++, remaining--)
                logs.Add(
                    log.At(
                        (i - (inRow - 1) / 2f) * .34f,
                        .17f + row * .29f,
                        -length / 2 - (model.Chance(remaining) - .5f) * .15f,
                        lean: 90
                    )
                );
        }
        return new Group(logs);
    }

    static Shape Ingots(ModelBuilder model, string material, int count)
    {
        var bars = new List<Shape>();
        for (int row = 0, remaining = count; remaining > 0; row++)
        {
            // Rows of 3, 2 and 1; higher rows still get one bar each, so the loop goes on.
            var inRow = Math.Max(1, Math.Min(remaining, 3 - row));
            for (var i = 0; i < inRow; i++, remaining--)
            {
                // Odd rows lie crosswise. The number of bars left differs for each bar and gives
                // it its own small deviation.
                var turn = row % 2 * 90 + (model.Chance(remaining) - .5f) * 8;
                bars.Add(
                    model.Of(
                        material,
                        new Pyramid(new(.24f, .16f, .62f), new(.17f, .54f)),
                        (i - (inRow - 1) / 2f) * .27f,
                        row * .165f,
                        0,
                        turn
                    )
                );
            }
            // Limits the tower to six rows, which hold 3 + 2 + 1 + 1 + 1 + 1 = 9 bars. A larger
            // count adds nothing.
            if (row > 4)
                break;
        }
        return new Group(bars);
    }

    static Shape Stones(ModelBuilder model, int count, string material) => new Group(Times(count, i =>
            {
                // With the root of the number as distance, each stone gets about the same area,
                // while in the heap of gems the distance grows evenly and the pieces thin out.
                var x = MathF.Cos(i * GoldenAngle) * .3f * MathF.Sqrt(i);
                var z = MathF.Sin(i * GoldenAngle) * .3f * MathF.Sqrt(i);
                // The first five stones lie on the ground; later ones are raised by .3, the height
                // of a stone.
                return model.Of(material, new Block(new(.42f, .3f, .34f), .04f), x, i > 4 ? .3f : 0, z, i * 37);
            }));

    /// <summary>Returns a mill wheel with eight spokes and eight boards.</summary>
    static Shape Wheel(ModelBuilder model, float radius)
    {
        // The wheel is built lying flat, with its axle upright and its middle at y = 0. This is
        // why the parts are lowered by half their height.
        var parts = new List<Shape>
        {
            model.Of("darkwood", new Ring(radius, radius * .05f, 2.6f)),
            model.Of("beam", new Cone(radius * .1f, radius * .1f, radius * .4f), 0, -radius * .2f, 0),
        };
        for (var i = 0; i < 8; i++)
        {
            // A spoke is centred at half the radius and slightly longer than it, so it reaches
            // into both hub and rim. EighthOfTurn and 45 degrees are the same angle in two units
            // and must change together. The turn is negative so that the spoke points along its
            // own radius.
            var spoke = model.Of("wood", new Block(new(radius * 1.02f, radius * .06f, radius * .06f)));
            parts.Add(
                spoke.At(
                    MathF.Cos(i * EighthOfTurn) * radius / 2,
                    -radius * .03f,
                    MathF.Sin(i * EighthOfTurn) * radius / 2,
                    turn: -i * 45
                )
            );
        }
        for (var i = 0; i < 8; i++)
        {
            // The boards are centred on the rim and reach .1 of the radius beyond it.
            var board = model.Of("wood", new Block(new(radius * .2f, radius * .34f, radius * .05f)));
            parts.Add(
                board.At(
                    MathF.Cos(i * EighthOfTurn) * radius,
                    -radius * .17f,
                    MathF.Sin(i * EighthOfTurn) * radius,
                    turn: -i * 45
                )
            );
        }
        // Only now is the wheel stood up, and raised by its radius so that the rim's circle
        // touches y = 0.
        return new Group(parts).At(0, radius, 0, lean: 90);
    }

    /// <summary>Returns the four sails of a windmill.</summary>
    static Shape Sails(ModelBuilder model, float radius)
    {
        var parts = new List<Shape>();
        for (var i = 0; i < 4; i++)
        {
            // The canvas lies on one side of the beam, from .02 to .28 of the radius, and leaves
            // the part near the hub bare.
            var sail = new Group([
                model.Of("beam", new Block(new(.07f, radius, .07f))),
                model.Of("canvas", new Block(new(radius * .26f, radius * .74f, .03f)), radius * .15f, radius * .22f, 0),
            ]);
            // The hub stays at the origin, so the caller can put it on a mill. The first 20
            // degrees keep the cross from standing straight.
            parts.Add(sail.Turned(roll: 20 + i * 90));
        }
        return new Group(parts);
    }

    static Shape Cart(ModelBuilder model, string load)
    {
        const float axleY = .34f;
        const float axleZ = .1f;
        // Leaves walls of .06 and a floor of .08, and sticks out at the top so the box is open. It
        // is cut before the box is raised, so its position counts from the bottom of the box.
        var hollow = new Block(new(.78f, .5f, 1.28f)).At(0, .08f, 0);
        var parts = new List<Shape>
        {
            model.Of("wood", new Difference(new Block(new(.9f, .36f, 1.4f), .02f), hollow), 0, .36f, 0),
            model.Of("beam", new Rod(new(-.3f, .4f, -.7f), new(-.25f, .2f, -1.5f), .04f)),
            model.Of("beam", new Rod(new(.3f, .4f, -.7f), new(.25f, .2f, -1.5f), .04f)),
        };
        foreach (var x in new[] { -.52f, .52f })
        {
            // A ring lies flat by itself; the roll of 90 puts its axle along x. The wheels at .52
            // clear the box, which ends at .45.
            parts.Add(model.Of("darkwood", new Ring(.32f, .045f, 1.4f)).At(x, axleY, axleZ, roll: 90));
            for (var i = 0; i < 4; i++)
            {
                // A rod runs through the axle to the opposite side, so four rods, an eighth of a
                // turn apart, make eight spokes.
                var spokeY = MathF.Cos(i * EighthOfTurn) * .3f;
                var spokeZ = MathF.Sin(i * EighthOfTurn) * .3f;
                parts.Add(
                    model.Of(
                        "beam",
                        new Rod(new(x, axleY + spokeY, axleZ + spokeZ), new(x, axleY - spokeY, axleZ - spokeZ), .025f)
                    )
                );
            }
        }
        // The load is a material name; empty leaves the cart empty. The lump reaches from about
        // .36 to .96, so it fills the box, whose edge is at .72, and rises above it.
        if (load != "")
            parts.Add(model.Of(load, Nature.Craggy(Egg(.4f, .3f, .62f), .07f, 3, 2), 0, .66f, 0));
        return new Group(parts);
    }
}
