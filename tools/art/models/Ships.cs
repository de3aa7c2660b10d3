/*
 * Builds one large sailing ship from simple solids that are joined, cut and bent. Make reads the
 * materials from the recipe and passes them to Merchantman, which collects hull, cabin, masts,
 * rigging and crew in one list and returns it as a group. Its local functions share the work: Body
 * and Line give the solids from which the bands of the hull are cut, and Sail adds cloth and yard
 * straight to that list. The crew, the flags and the captain's pose come from People, Things and
 * Pose.
 */
using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// Large, detailed ships that are seen from near. They sail towards -z; y = 0 is the water. <see cref="Placing"/>
/// explains the measures.
/// </summary>
static class Ships
{
    /// <summary>
    /// Returns a large merchant ship; null for any other recipe. Recipe: merchantman [sail=canvas]
    /// [trim=cloth:red] [flag=red].
    /// </summary>
    public static Shape? Make(ModelBuilder model, Recipe recipe) =>
        recipe.Painter != "merchantman"
            ? null
            : Merchantman(
                model,
                recipe.Text("sail", "canvas"),
                recipe.Text("trim", "cloth:red"),
                recipe.Text("flag", "red")
            );

    /// <summary>
    /// Many numbers here depend on each other. The deck planks start at .78 and are .1 thick, so
    /// their top is deckY; whoever moves one of the two must move the other.
    /// </summary>
    static Shape Merchantman(ModelBuilder model, string sail, string trim, string flag)
    {
        // The positions of the deck, the cabin, its lantern and its railing
        const float deckY = .88f;
        const float cabinZ = 2.5f;
        const float lanternZ = 3.3f;
        const float railingX = .88f;
        const float railingY = 2.74f;

        // The deck's line rises to bow and stern.
        Shape Line(float y) => new Cone(7, 7, 6).At(-3, 7 + y, .2f, roll: -90);
        // An ellipsoid cut off at the water, so only the part above y = 0 stays. A thickness above
        // 0 widens all three radii, which makes a band cut from it stand out from the plain hull.
        Shape Body(float thickness) =>
            new Intersection(
                Egg(1.12f + thickness, 1.7f + thickness, 3.7f + thickness).At(0, 1.1f, 0),
                new HalfSpace(-Vector3.UnitY, 0)
            );
        // Line(y) is a lying cylinder of radius 7 whose lowest point is at y, near the middle of
        // the ship. Subtracting it removes what is above the curve, intersecting keeps it, so both
        // together leave a band: the flag's colour runs from .7 to .86, the gold below it from
        // .64. At 3 units from the middle the curve is 7 - sqrt(49 - 9) = .68 higher.
        var parts = new List<Shape>
        {
            model.Of("wood", new Difference(Body(0), new Group([Line(1.15f), Egg(1, 1.1f, 3.5f).At(0, 1.7f, 0)]))),
            model.Of(
                "darkwood",
                new Difference(
                    new Intersection(Body(.05f), Line(1)),
                    new Group([Line(1.18f), Egg(1, 1.6f, 3.6f).At(0, 1.2f, 0)])
                )
            ),
            model.Of("cloth:" + flag, new Difference(new Intersection(Body(.025f), Line(.7f)), Line(.86f))),
            model.Of("gold", new Difference(new Intersection(Body(.04f), Line(.64f)), Line(.7f))),
            model.Of("cutwood", new Block(new(1.7f, .1f, 5.4f)), 0, .78f, 0),
            // The captain's cabin and its lantern
            model.Of("wood", new Pyramid(new(1.5f, 1.1f, 1.3f), new(1.7f, 1.5f)), 0, 1.25f, cabinZ),
            model.Of("darkwood", new Block(new(1.86f, .1f, 1.7f)), 0, 2.35f, cabinZ),
            model.Of("gold", new Block(new(1.9f, .05f, 1.74f)), 0, 2.3f, cabinZ),
            model.Of("fire", new Ball(.12f), 0, 2.95f, lanternZ),
            model.Of("darksteel", new Rod(new(0, 2.3f, lanternZ), new(0, 2.85f, lanternZ), .03f)),
            model.Of("wood", new Block(new(1.1f, .55f, .9f), .04f), 0, 1.35f, -2.7f),
            model.Of("beam", new Rod(new(0, 1.6f, -2.9f), new(0, 2.7f, -5), .07f, .04f)),
            model.Of("gold", Egg(.12f, .2f, .3f), 0, 1.65f, -3.62f),
        };
        foreach (var side in new[] { -1f, 1f })
        {
            // Gives three windows on a side, at 2.1, 2.48 and 2.86.
            for (var z = 2.1f; z < 3.1f; z += .38f)
                parts.Add(model.Of("window", new Block(new(.06f, .34f, .2f)), side * .81f, 1.7f, z));
            // Seven posts from 1.75 to 3.31. They end at 2.72, inside the rail, which is .035
            // thick around railingY.
            for (var z = 1.75f; z < 3.4f; z += .26f)
                parts.Add(model.Of("gold", new Cone(.025f, .025f, .32f), side * railingX, 2.4f, z));
            parts.Add(
                model.Of(
                    "darkwood",
                    new Rod(new(side * railingX, railingY, 1.7f), new(side * railingX, railingY, 3.35f), .035f)
                )
            );
        }
        // The bow is at -z, so the foremast comes first. Mast, sails and their widths grow with
        // the size, while the places where the shrouds start on the hull stay the same.
        foreach (var (z, size) in new[] { (-1.75f, .84f), (.1f, 1f), (1.75f, .68f) })
        {
            var mast = 6.6f * size;
            // The sails of smaller masts hang a little higher.
            var raised = (1 - size) * .5f;
            parts.Add(model.Of("beam", new Cone(.1f, .05f, mast), 0, .7f, z));
            // For size 1 the lower sail reaches from 1.75 to 3.85 and the upper one starts at
            // 4.05. The comparison with 1 is exact because the size is the literal 1f, so the sun
            // is on the middle mast.
            Sail(3 * size, 2.1f * size, 1.75f + raised, z, hasSun: size == 1);
            Sail(2.2f * size, 1.5f * size, 1.95f + 2.1f * size + raised, z, hasSun: false);
            parts.Add(model.Of("darkwood", new Cone(.2f, .26f, .2f), 0, 1.85f + 2.1f * size + raised, z));
            // The mast starts at .7 and so ends at mast + .7; the flagpole begins .1 below that
            // and leaves no gap.
            parts.Add(Things.Banner(model, flag, .9f, "gold", tails: true).At(0, mast + .6f, z, turn: 100));
            foreach (var side in new[] { -1f, 1f })
                for (var i = 0; i < 3; i++)
                {
                    var shroud = new Rod(
                        new(side * .98f, 1.15f, z + .1f + i * .26f),
                        new(0, mast * .82f, z + .05f),
                        .014f
                    );
                    parts.Add(model.Of("darkwood", shroud));
                }
        }
        foreach (
            var (x, z, shirt) in new[]
            {
                (.5f, -.8f, "cloth:parch"),
                (-.4f, -1.2f, "cloth:q3"),
                (.45f, .9f, "cloth:amber"),
            }
        )
            parts.Add(
                People
                    .Person(model, new(shirt, "darkleather", "skin:2", "hair:wood"))
                    .At(x, deckY, z, turn: x * 150, scale: .72f)
            );
        var captain = new People.Dress(Shirt: "cloth:red", Legs: "darkleather", Skin: "skin:1", Hat: "gold")
        {
            Pose = Pose.Walking(0, arm: .6f),
        };
        // The cabin's roof ends at 2.45, so the captain's feet are just sunk into it.
        parts.Add(People.Person(model, captain).At(.3f, 2.44f, 2.2f, turn: 60, scale: .75f));
        return new Group(parts);

        // Adds a striped sail full of wind, if wanted with a sun on it.
        void Sail(float width, float height, float y, float z, bool hasSun)
        {
            // Bends the cloth in its own space, where y runs from 0 at the foot to the height.
            // That is why the sail is moved to its place only afterwards, and why stripes and sun,
            // bent by the same function, stay together.
            Shape Full(Shape cloth) => new Billowing(cloth, height * .3f, p =>
                {
                    // Two parabolas: this one is 0 at foot and head, the next one 0 at the side
                    // edges. Their peaks add up to .1875 * height + .075 * width, which is .62 for
                    // the 3 by 2.1 sail and below the .3 * height = .63 given to Billowing. This
                    // holds while the width is at most 1.5 times the height.
                    var upright = p.Y * (Simd.Of(height) - p.Y) * Simd.Of(.75f / height);
                    var across = (Simd.Of(width * width / 4) - p.X * p.X) * Simd.Of(.3f / width);
                    return (upright + across) * Simd.Of(-1);
                });
            // Has to be odd: stripes / 2 is a whole number, 3, so the stripes lie evenly at -3 to
            // 3 around the mast and both outer ones have the sail's colour.
            const int stripes = 7;
            var sailZ = z - .12f;
            for (var i = 0; i < stripes; i++)
            {
                // The extra .01 lets neighbours overlap, so that no slit opens between them.
                var stripe = new Block(new(width / stripes + .01f, height, .04f)).At(
                    (i - stripes / 2) * width / stripes,
                    0,
                    0
                );
                parts.Add(model.Of(i % 2 == 0 ? sail : trim, Full(stripe), 0, y, sailZ));
            }
            // With a half depth of .06 against .02 for the stripes, the sun shows on both faces of
            // the sail.
            if (hasSun)
                parts.Add(
                    model.Of(
                        "cloth:gold",
                        Full(Egg(height * .24f, height * .24f, .06f).At(0, height * .52f, 0)),
                        0,
                        y,
                        sailZ
                    )
                );
            parts.Add(
                model.Of(
                    "beam",
                    new Rod(new(-width * .54f, y + height, z - .1f), new(width * .54f, y + height, z - .1f), .05f)
                )
            );
        }
    }
}
