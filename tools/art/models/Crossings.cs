/*
 * Builds a stone bridge or a wooden pier from a recipe, as a group of simple solids with
 * materials. Make chooses by the recipe's Painter and returns null for other names. Bridge is
 * centred on x = 0 and approximates a curved top with short straight pieces, then cuts the arches
 * out of its body only. Pier runs from x = 0 to its length and borrows barrel, crates and boats
 * from Things.
 */
using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Bridges and piers. They lie along x. <see cref="Placing"/> explains the measures.</summary>
static class Crossings
{
    const float Width = 2.3f;

    public static Shape? Make(ModelBuilder model, Recipe recipe) =>
        recipe.Painter switch
        {
            "bridge" => Bridge(
                model,
                recipe.Number("long", 16),
                recipe.Number("rise", 1.5f),
                recipe.Count("arches", 3)
            ),
            "pier" => Pier(model, recipe.Number("long", 9)),
            _ => null,
        };

    /// <summary>Returns a stone bridge that is highest in the middle.</summary>
    static Shape Bridge(ModelBuilder model, float length, float rise, int arches)
    {
        const int pieces = 16;
        // Places the parapets at z = 1.05 on either side, so that, being .26 thick, they overhang
        // the body by .03.
        const float parapetZ = Width / 2 - .1f;
        float Top(float x) => .35f + rise * (1 - 4 * x * x / (length * length));
        var step = length / pieces;
        List<Shape> body = [];
        List<Shape> deck = [];
        for (var i = 0; i < pieces; i++)
        {
            var x = -length / 2 + (i + .5f) * step;
            // Neighbouring pieces compute the same height at their shared edge, so the sloping
            // deck has no jumps. With length 16 and rise 1.5, the first piece climbs from .35 to
            // about .70, a slope of about 19 degrees.
            float startHeight = Top(x - step / 2);
            float endHeight = Top(x + step / 2);
            var middleHeight = (startHeight + endHeight) / 2;
            var slope = MathF.Atan2(endHeight - startHeight, step) * 180 / MathF.PI;
            // The small extra length makes neighbours overlap and closes the seams. The tops are
            // level, so the body forms steps, which the sloping deck covers.
            body.Add(model.Of("stone", new Block(new(step + .02f, middleHeight, Width)), x, 0, 0));
            deck.Add(
                model
                    .Of("sandstone", new Block(new(step * 1.06f, .12f, Width - .4f)))
                    .At(x, middleHeight, 0, roll: slope)
            );
            foreach (var side in new[] { -1f, 1f })
                deck.Add(
                    model
                        .Of("stone", new Block(new(step * 1.06f, .5f, .26f), .02f))
                        .At(x, middleHeight - .02f, side * parapetZ, roll: slope)
                );
        }
        var holes = new List<Shape>();
        var archSpacing = length * .72f / arches;
        for (var i = 0; i < arches; i++)
        {
            // Dividing by 2f keeps the arches centred for even counts too: three stand at -1, 0
            // and 1 spacings, two at -.5 and .5.
            var x = (i - (arches - 1) / 2f) * archSpacing;
            // The first limit leaves a pillar between arches, the second leaves stone above them.
            // With the default numbers the middle arch gets 1.54 from the first, and the outer
            // ones about 1.29 from the second, as the bridge is lower there.
            var radius = MathF.Min(archSpacing * .4f, Top(x) * .86f);
            // The lean lays the cylinder along z. It starts and ends well outside the body, so it
            // cuts right through, and its axis at y = 0 leaves a half circle above the ground.
            holes.Add(new Cone(radius, radius, Width * 2).At(x, 0, -Width, lean: 90));
        }
        foreach (var x in new[] { -length / 2, length / 2 })
        foreach (var side in new[] { -1f, 1f })
            deck.Add(model.Of("stone", new Block(new(.5f, 1.15f, .5f), .03f), x, 0, side * parapetZ));
        return new Group([new Difference(new Group(body), new Group(holes)), .. deck]);
    }

    /// <summary>Returns a wooden pier with boats beside it. It begins on land, at x = 0.</summary>
    static Shape Pier(ModelBuilder model, float length)
    {
        const float deckHeight = .55f;
        // Top of the boards, which are .1 thick; the cargo stands on it.
        const float deckTop = deckHeight + .1f;
        // The pier ends in a crosspiece.
        var headX = length - .7f;
        var parts = new List<Shape>
        {
            model.Of("wood", new Block(new(length, .1f, 1.3f)), length / 2, deckHeight, 0),
            model.Of("wood", new Block(new(1.3f, .1f, 4)), headX, deckHeight, 0),
        };
        for (var x = .2f; x < length; x += .42f)
            parts.Add(model.Of("beam", new Block(new(.05f, .03f, 1.34f)), x, deckTop, 0));
        for (var x = .4f; x <= length; x += 1.6f)
            foreach (var side in new[] { -1f, 1f })
                parts.Add(model.Of("beam", new Cone(.11f, .11f, deckHeight + .45f), x, 0, side * .68f));
        foreach (var side in new[] { -1f, 1f })
            parts.Add(model.Of("beam", new Cone(.12f, .12f, deckHeight + .6f), headX, 0, side * 1.95f));
        parts.Add(Thing("barrel", length - 1, deckTop, 1.3f, 0));
        parts.Add(Thing("crate", length - .6f, deckTop, -1.3f, 20));
        parts.Add(Thing("crate", length - 1.2f, deckTop, -1.5f, 0));
        parts.Add(Thing("boat", length * .62f, .05f, 1.7f, 90));
        parts.Add(Thing("boat", length * .4f, .05f, -1.8f, 95));
        return new Group(parts);

        Shape Thing(string name, float x, float y, float z, float turn) =>
            Things.Make(model, new() { Painter = name }, Vector3.One)!.At(x, y, z, turn: turn);
    }
}
