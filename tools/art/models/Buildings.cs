/*
 * Builds town and castle models by adding simple solids together, each tagged with the material it
 * is drawn in. Make is the way in: it reads measures and materials from a recipe and hands them to
 * one builder, which returns a single shape. In the builders x and z run both ways from the
 * middle, and y counts up from the ground at 0. Larger buildings reuse smaller ones: Gate joins
 * two Towers and a Wall, House and Hall share the hollow roof of Shell, and Arch serves for doors,
 * windows and openings. Neighbouring parts mostly overlap a little, so that no gap shows between
 * them.
 */
using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Parts of towns and castles. <see cref="Placing"/> explains the measures.</summary>
static class Buildings
{
    /// <summary>
    /// Returns null when the painter isn't a building, so the caller must handle that case. Tower,
    /// gate, dome and column ignore the size and take their measures from "h" and, for tower and
    /// dome, "r"; a palisade uses only its x. Roof and flag have no default for towers, keeps and
    /// gates, where an empty text leaves that part out.
    /// </summary>
    public static Shape? Make(ModelBuilder model, Recipe recipe, Vector3 size) =>
        recipe.Painter switch
        {
            "house" => House(
                model,
                size,
                recipe.Text("walls", "plaster"),
                recipe.Text("roof", "tile"),
                recipe.Number("steep", .62f),
                recipe.Has("chimney"),
                recipe.Has("timber")
            ),
            "hall" => Hall(
                model,
                size,
                recipe.Text("walls", "stone"),
                recipe.Text("roof", "slate"),
                recipe.Number("steep", .7f)
            ),
            "tower" => Tower(
                model,
                recipe.Number("r", 1),
                recipe.Number("h", 4),
                recipe.Text("walls", "stone"),
                recipe.Text("roof"),
                recipe.Text("flag")
            ),
            "keep" => Keep(model, size, recipe.Text("walls", "stone"), recipe.Text("roof"), recipe.Text("flag")),
            "wall" => Wall(model, size, recipe.Text("walls", "stone")),
            "gate" => Gate(
                model,
                recipe.Number("h", 2.2f),
                recipe.Text("walls", "stone"),
                recipe.Text("roof"),
                recipe.Text("flag")
            ),
            "palisade" => Palisade(model, size.X, recipe.Number("h", 1.1f)),
            "dome" => Dome(
                model,
                recipe.Number("r", 1),
                recipe.Number("h", 1),
                recipe.Text("walls", "marble"),
                recipe.Text("roof", "copper")
            ),
            "column" => Column(model, recipe.Number("h", 2), recipe.Text("walls", "marble")),
            "scaffold" => Scaffold(model, size),
            "arcade" => Arcade(
                model,
                size,
                recipe.Text("walls", "stone"),
                recipe.Count("count", 4),
                recipe.Numbers(recipe.Text("open", "1x2")),
                recipe.Number("sill", 0)
            ),
            _ => null,
        };

    /// <summary>
    /// The half-space keeps only the upper half of the ball, whose centre is at the top of the
    /// drum. The ball is 4% wider than the drum, so it forms a small rim, and the gold spike starts
    /// at the drum's radius, just under the ball's surface.
    /// </summary>
    static Shape Dome(ModelBuilder model, float radius, float height, string walls, string roof) =>
        new Group([
            model.Of(walls, new Cone(radius, radius, height)),
            model.Of(roof, new Intersection(new Ball(radius * 1.04f), new HalfSpace(-Vector3.UnitY, 0)), 0, height, 0),
            model.Of("gold", new Cone(.08f, 0, .6f), 0, height + radius, 0),
        ]);

    /// <summary>
    /// Windows and doors are laid onto solid walls, not cut out of them, so a part must stick out
    /// of the wall to be seen.
    /// </summary>
    static Shape House(
        ModelBuilder model,
        Vector3 size,
        string walls,
        string roof,
        float steep,
        bool chimney,
        bool timber
    )
    {
        var width = size.X;
        var height = size.Y;
        var depth = size.Z;
        // Steepness is roof height divided by wall width. The wider roof below is heightened by
        // the same factor to keep its slope parallel to the gable: a width of 2 at .62 gives a
        // gable 1.24 high and a roof 2.5 wide and 1.55 high.
        var roofHeight = width * steep;
        // The roof reaches beyond the walls.
        var roofWidth = width + .5f;
        // The roof is sunk .1 into the top of the walls. The ridge beam starts .12 lower than the
        // roof's full height, which puts its foot .02 under the ridge and leaves .08 showing.
        var parts = new List<Shape>
        {
            model.Of(walls == "wood" ? "darkwood" : "stone", new Block(new(width + .1f, .28f, depth + .1f), .03f)),
            model.Of(walls, new Block(new(width, height, depth), .02f)),
            model.Of(walls, new Gable(new(width, roofHeight, depth)), 0, height, 0),
            model.Of(
                roof,
                Shell(new(roofWidth, roofHeight * roofWidth / width, depth + .4f), .12f),
                0,
                height - .1f,
                0
            ),
            model.Of(
                "beam",
                new Block(new(.09f, .1f, depth + .5f), .02f),
                0,
                height + roofHeight * roofWidth / width - .12f,
                0
            ),
        };
        // One pass handles two walls: the gable wall at wallZ and the long wall at wallX. Both
        // signs together cover the four walls.
        foreach (var side in new[] { -1f, 1f })
        {
            var wallX = side * width / 2;
            var wallZ = side * depth / 2;
            // The door at -z is in the middle, while the one at +z is moved aside by a fifth of
            // the width.
            parts.Add(
                model.Of("darkwood", new Block(new(.52f, .95f, .06f), .01f), side < 0 ? 0 : width * .2f, 0, wallZ)
            );
            parts.Add(Window(model, width * -.28f, height * .55f, wallZ, 0));
            // The second window has to avoid the door. At -z it mirrors the first window; at +z,
            // where the door is off-centre, it moves next to the middle.
            parts.Add(
                Window(model, side < 0 ? width * .28f : width * -.02f, height * .55f + (side < 0 ? 0 : .02f), wallZ, 0)
            );
            // A low gable has no room for a window. At a steepness of .62, a width of 2 gives a
            // roof of 1.24 and a window, but a width of 1.5 gives .93 and none.
            if (roofHeight > 1)
                parts.Add(Window(model, 0, height + roofHeight * .25f, wallZ, 0));
            // A depth of 3 gives windows at -.8 and .35. A house no deeper than 1 gets none on its
            // long walls.
            for (var z = -depth / 2 + .7f; z < depth / 2 - .3f; z += 1.15f)
                parts.Add(Window(model, wallX, height * .5f, z, 90));
            // What follows in this loop is timber framing only; parts meant for plain houses too
            // must be added before this line.
            if (!timber)
                continue;
            foreach (var x in new[] { -width / 2 + .06f, width / 2 - .06f })
                parts.Add(model.Of("beam", new Block(new(.11f, height, .06f)), x, 0, wallZ));
            parts.Add(model.Of("beam", new Block(new(width, .11f, .07f)), 0, height - .06f, wallZ));
            parts.Add(model.Of("beam", new Block(new(.1f, roofHeight * .8f, .07f)), 0, height, wallZ));
            parts.Add(model.Of("beam", new Block(new(.07f, .11f, depth)), wallX, height - .12f, 0));
            // Four posts divide the wall into thirds. The extra .1 in the limit keeps rounding in
            // the repeated additions from dropping the last post.
            for (var z = -depth / 2; z <= depth / 2 + .1f; z += depth / 3)
                parts.Add(model.Of("beam", new Block(new(.07f, height, .1f)), wallX, 0, z));
        }
        // The chimney stands on the ground and runs up through the house. It is beside the ridge,
        // where the roof is lower: with width 2 and steepness .62 the slope there is about .85
        // above the walls, and the chimney reaches 1.43.
        if (chimney)
            parts.Add(
                model.Of(
                    "stone",
                    new Block(new(.42f, height + roofHeight * 1.15f, .42f), .03f),
                    width * .24f,
                    0,
                    depth * .18f
                )
            );
        return new Group(parts);
    }

    /// <summary>Returns the two slopes of a roof, open below.</summary>
    static Shape Shell(Vector3 size, float thickness)
    {
        // The gable that is cut away is longer than the roof, so it opens both ends, and it is
        // lowered by .01 so that the two undersides don't coincide and leave a skin.
        var inside = new Gable(new(size.X - thickness * 1.2f, size.Y - thickness * 1.2f, size.Z + 1));
        return new Difference(new Gable(size), inside.At(0, -.01f, 0));
    }

    /// <summary>
    /// The dark pane is deeper than the frame, .1 against .07, so it shows in front of it on both
    /// sides. That lets the same window serve opposite walls; y is the foot of the frame, and a
    /// turn of 90 suits the long walls.
    /// </summary>
    static Shape Window(ModelBuilder model, float x, float y, float z, float turn) =>
        new Group([
            model.Of("beam", new Block(new(.36f, .46f, .07f), .01f)),
            model.Of("dark", new Block(new(.26f, .36f, .1f)), 0, .05f, 0),
        ]).At(x, y, z, turn: turn);

    /// <summary>Returns a long stone building with buttresses and tall windows.</summary>
    static Shape Hall(ModelBuilder model, Vector3 size, string walls, string roof, float steep)
    {
        var width = size.X;
        var height = size.Y;
        var depth = size.Z;
        var roofHeight = width * steep;
        // The roof reaches beyond the walls.
        var roofWidth = width + .4f;
        var parts = new List<Shape>
        {
            model.Of(walls, new Block(new(width, height, depth), .02f)),
            model.Of(walls, new Gable(new(width, roofHeight, depth)), 0, height, 0),
            model.Of(
                roof,
                Shell(new(roofWidth, roofHeight * roofWidth / width, depth + .1f), .14f),
                0,
                height - .08f,
                0
            ),
            model.Of("darkstone", new Block(new(width + .16f, .3f, depth + .16f), .03f)),
            model.Of("darkwood", Arch(.9f, 1.4f, .12f), 0, 0, -depth / 2),
            model.Of("dark", new Cone(.34f, .34f, .14f), 0, 0, 0),
        };
        // This replaces the last entry of the list above with the round window, leaned so that its
        // disc faces along z. Keep that entry last, or another part is lost.
        parts[^1] = model
            .Of("window", new Cone(.34f, .34f, .1f))
            .At(0, height + roofHeight * .3f, -depth / 2 - .05f, lean: 90);
        // Buttresses are 1.3 apart, with a window halfway after each if it stays clear of the
        // corner. A depth of 4 puts buttresses at -1.5, -.2 and 1.1, and windows at -.85, .45 and
        // 1.75.
        for (var z = -depth / 2 + .5f; z <= depth / 2 - .3f; z += 1.3f)
            foreach (var side in new[] { -1f, 1f })
            {
                // Centred on the wall's face, so half of the buttress is inside the wall. It
                // tapers from .7 to .2 and ends above the eaves.
                parts.Add(
                    model.Of(walls, new Pyramid(new(.7f, height * 1.15f, .3f), new(.2f, .3f)), side * width / 2, 0, z)
                );
                if (z + .65f < depth / 2 - .2f)
                    parts.Add(
                        model.Of("window", Arch(.3f, height * .5f, .06f), side * width / 2, height * .32f, z + .65f, 90)
                    );
            }
        return new Group(parts);
    }

    /// <summary>Returns an upright slab with a round top.</summary>
    static Shape Arch(float width, float height, float depth) =>
        new Group([
            new Block(new(width, height - width / 2, depth)),
            new Cone(width / 2, width / 2, depth).At(0, height - width / 2, depth / 2, lean: -90),
        ]);

    /// <summary>
    /// Returns a wall along x with round-headed openings, as for windows or for the arches between columns.
    /// </summary>
    static Shape Arcade(ModelBuilder model, Vector3 size, string walls, int count, float[] openingSize, float sill)
    {
        // Three times the wall's thickness, so that the cut surely passes through both faces. The
        // two numbers are the opening's width and its full height, including the round top.
        var opening = Arch(openingSize[0], openingSize[1], size.Z * 3);
        // Each opening is in the middle of its equal share of the length: 4 openings in a length
        // of 8 are at -3, -1, 1 and 3. Openings wider than their share run into each other.
        var openings = new Group(Times(count, i => opening.At((i + .5f - count / 2f) * size.X / count, sill, 0)));
        return model.Of(walls, new Difference(new Block(size, .01f), openings));
    }

    static Shape Tower(ModelBuilder model, float radius, float height, string walls, string roof, string flag)
    {
        // From below: a spreading foot, a tapering shaft, a collar that widens up to the full
        // height, and the parapet on top of it. The battlements therefore stand higher than the
        // given height.
        var parts = new List<Shape>
        {
            model.Of(walls, new Cone(radius * 1.12f, radius, height * .25f)),
            model.Of(walls, new Cone(radius, radius * .94f, height)),
            model.Of(walls, new Cone(radius * .94f, radius * 1.14f, radius * .3f), 0, height - radius * .3f, 0),
            model.Of(walls, new Cone(radius * 1.14f, radius * 1.14f, radius * .3f), 0, height, 0),
        };
        var top = height + radius * .3f;
        // Thin towers still get 8 merlons: a radius of .6 would give only 5, while a radius of 1
        // gives 9.
        var merlons = Math.Max(8, (int)(radius * 9));
        for (var i = 0; i < merlons; i++)
        {
            // Sine goes to x and cosine to z, so turning the block by the same angle, in degrees,
            // makes its thin side point outwards. At 1.04 of the radius its outer face meets the
            // parapet's edge at 1.14.
            var angle = i * MathF.Tau / merlons;
            var merlon = model.Of(walls, new Block(new(radius * .3f, radius * .3f, radius * .2f), .01f));
            parts.Add(
                merlon.At(
                    MathF.Sin(angle) * radius * 1.04f,
                    top,
                    MathF.Cos(angle) * radius * 1.04f,
                    turn: angle * 180 / MathF.PI
                )
            );
        }
        for (var i = 0; i < 5; i++)
        {
            // Steps of 1.9 radians, about 109 degrees, wind the loopholes around the tower while
            // they climb from .22 to .78 of its height.
            var angle = i * 1.9f + .6f;
            var loophole = model.Of("dark", new Block(new(.12f, .42f, .1f)));
            parts.Add(
                loophole.At(
                    MathF.Sin(angle) * radius * .97f,
                    height * (.22f + .14f * i),
                    MathF.Cos(angle) * radius * .97f,
                    turn: angle * 180 / MathF.PI
                )
            );
        }
        // The roof rests on a narrower drum inside the battlements and overlaps it by .08 of the
        // radius. Its tip is at 2.32 radii, and top moves up by only 2.2, so that a flagpole
        // starts inside the cone.
        if (roof != "")
        {
            parts.Add(model.Of(walls, new Cone(radius * .8f, radius * .8f, radius * .5f), 0, top, 0));
            parts.Add(model.Of(roof, new Cone(radius * 1.02f, .02f, radius * 1.9f), 0, top + radius * .42f, 0));
            parts.Add(model.Of("gold", new Ball(radius * .07f), 0, top + radius * 2.32f, 0));
            top += radius * 2.2f;
        }
        if (flag != "")
            parts.Add(Things.Banner(model, flag, radius * 1.5f).At(0, top, 0));
        return new Group(parts);
    }

    static Shape Keep(ModelBuilder model, Vector3 size, string walls, string roof, string flag)
    {
        var width = size.X;
        var height = size.Y;
        var depth = size.Z;
        // The battlements reach beyond the walls.
        var topWidth = width + .3f;
        var topDepth = depth + .3f;
        var top = height + .25f;
        var roofHeight = MathF.Max(width, depth) * .72f;
        var parts = new List<Shape>
        {
            model.Of(walls, new Pyramid(new(width * 1.1f, height * .3f, depth * 1.1f), new(width, depth))),
            model.Of(walls, new Block(new(width, height, depth), .02f)),
            model.Of(walls, new Pyramid(new(width, .3f, depth), new(topWidth, topDepth)), 0, height - .3f, 0),
            model.Of(walls, new Block(new(topWidth, .25f, topDepth), .02f), 0, height, 0),
        };
        // Appends the battlements to the list, and needs the measures of the overhanging parapet,
        // not those of the walls.
        Merlons(model, parts, walls, topWidth, topDepth, top);
        const float windowSpacing = 1.1f;
        // Two rows of windows, at .35 and .65 of the height, go on the four walls. A side 3 long
        // has them at -.8 and .3; a side no longer than 1 has none.
        foreach (var side in new[] { -1f, 1f })
            for (var level = .35f; level < .8f; level += .3f)
            {
                for (var x = -width / 2 + .7f; x < width / 2 - .3f; x += windowSpacing)
                    parts.Add(model.Of("dark", Arch(.2f, .55f, .08f), x, height * level, side * depth / 2));
                for (var z = -depth / 2 + .7f; z < depth / 2 - .3f; z += windowSpacing)
                    parts.Add(model.Of("dark", Arch(.2f, .55f, .08f), side * width / 2, height * level, z, 90));
            }
        if (roof != "")
        {
            parts.Add(model.Of(walls, new Block(new(width * .8f, .6f, depth * .8f)), 0, top, 0));
            parts.Add(model.Of(roof, new Pyramid(new(width * .95f, roofHeight, depth * .95f)), 0, top + .5f, 0));
            // The tip is .5 plus the roof's height above the battlements' foot, so the flagpole
            // starts .1 below it, inside the roof.
            top += .4f + roofHeight;
        }
        if (flag != "")
            parts.Add(Things.Banner(model, flag, MathF.Max(1.1f, width * .45f)).At(0, top, 0));
        return new Group(parts);
    }

    static void Merlons(ModelBuilder model, List<Shape> parts, string walls, float width, float depth, float y)
    {
        const float merlonWidth = .26f;
        var block = new Block(new(merlonWidth, .3f, .2f), .01f);
        // This counts the steps between merlons, so a row has one block more. A width of 3.3 gives
        // 6 steps of about .51 and 7 blocks, with gaps nearly as wide as the blocks, and the end
        // blocks are flush with the corners.
        var alongX = Math.Max(2, (int)(width / (2 * merlonWidth)));
        var alongZ = Math.Max(2, (int)(depth / (2 * merlonWidth)));
        var row = new List<Shape>();
        for (var i = 0; i <= alongX; i++)
        {
            var x = -width / 2 + merlonWidth / 2 + i * (width - merlonWidth) / alongX;
            foreach (var side in new[] { -1f, 1f })
                row.Add(model.Of(walls, block, x, y, side * (depth / 2 - .1f)));
        }
        // The first and last positions are left out, because the rows along x already fill the
        // corners.
        for (var i = 1; i < alongZ; i++)
        {
            var z = -depth / 2 + merlonWidth / 2 + i * (depth - merlonWidth) / alongZ;
            foreach (var side in new[] { -1f, 1f })
                row.Add(model.Of(walls, block, side * (width / 2 - .1f), y, z, 90));
        }
        parts.Add(new Group(row));
    }

    /// <summary>Returns a wall along x with battlements. Its size is length, height and thickness.</summary>
    static Shape Wall(ModelBuilder model, Vector3 size, string walls)
    {
        var merlon = new Block(new(.26f, .28f, .16f), .01f);
        // About two merlons for each unit of length, and at least 2. The inset of .08 below is
        // half a merlon's thickness, which keeps both rows flush with the wall's faces.
        var count = Math.Max(2, (int)(size.X / .5f));
        return new Group([
            model.Of(walls, new Pyramid(new(size.X, size.Y * .35f, size.Z * 1.35f), new(size.X, size.Z))),
            model.Of(walls, new Block(size, .01f)),
            .. Merlons(-size.Z / 2 + .08f),
            .. Merlons(size.Z / 2 - .08f),
        ]);

        // Inside Wall this local function hides the class's method of the same name. It centres
        // each merlon in its share of the length, so walls of equal spacing set end to end
        // continue the rhythm: a length of 2 gives -.75, -.25, .25 and .75.
        IEnumerable<Shape> Merlons(float z) =>
            Times(count, i => model.Of(walls, merlon, -size.X / 2 + (i + .5f) * size.X / count, size.Y, z));
    }

    static Shape Gate(ModelBuilder model, float height, string walls, string roof, string flag)
    {
        // These belong together with the tower radius of .6. The towers' feet reach in to about
        // .58 from the middle, which leaves room for half a door, .525, while the wall's ends at 1
        // are hidden inside the towers.
        const float towerX = 1.25f;
        const float doorWidth = 1.05f;
        return new Group([
            Tower(model, .6f, height * 1.25f, walls, roof, flag).At(-towerX, 0, 0),
            Tower(model, .6f, height * 1.25f, walls, roof, flag).At(towerX, 0, 0),
            new Difference(Wall(model, new(2, height, .9f), walls).At(0, 0, 0), Arch(doorWidth, height * .7f, 3)),
            model.Of(
                "darkwood",
                new Intersection(Arch(doorWidth, height * .7f, .1f), new Block(new(2, height, 1))),
                0,
                0,
                .1f
            ),
        ]);
    }

    static Shape Palisade(ModelBuilder model, float length, float height)
    {
        var posts = new List<Shape>();
        // Posts of radius .1 stand .2 apart, so that neighbours just touch.
        for (var x = -length / 2; x <= length / 2; x += .2f)
        {
            // The number is picked by the post's position, which varies the trunks along the row.
            var postHeight = height * (.92f + model.Chance((int)(x * 10)) * .12f);
            posts.Add(
                model.Of(
                    "bark",
                    new Group([new Cone(.1f, .1f, postHeight), new Cone(.1f, 0, .22f).At(0, height, 0)]),
                    x,
                    0,
                    0
                )
            );
        }
        // The rail lies on the +z side and sinks .02 into the posts.
        posts.Add(model.Of("beam", new Block(new(length, .08f, .08f)), 0, height * .6f, .12f));
        return new Group(posts);
    }

    /// <summary>
    /// The height is that of the shaft alone; the slab on top brings the whole column to .18 more.
    /// </summary>
    static Shape Column(ModelBuilder model, float height, string walls) =>
        new Group([
            model.Of(walls, new Block(new(.5f, .14f, .5f), .01f)),
            model.Of(walls, new Cone(.19f, .16f, height)),
            model.Of(walls, new Cone(.17f, .26f, .16f), 0, height - .08f, 0),
            model.Of(walls, new Block(new(.52f, .12f, .52f), .01f), 0, height + .06f, 0),
        ]);

    static Shape Scaffold(ModelBuilder model, Vector3 size)
    {
        var parts = new List<Shape>();
        for (var x = -1; x <= 1; x++)
            foreach (var side in new[] { -1, 1 })
                parts.Add(model.Of("beam", new Cone(.05f, .05f, size.Y), x * size.X / 2, 0, side * size.Z / 2));
        // Floors start at .8 and stay below the top of the poles: a height of 3 has them at .8,
        // 1.7 and 2.6, and one of .8 or less has none.
        for (var y = .8f; y < size.Y; y += .9f)
            parts.Add(model.Of("wood", new Block(new(size.X + .2f, .06f, size.Z + .1f)), 0, y, 0));
        return new Group(parts);
    }
}
