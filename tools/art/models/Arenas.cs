/*
 * Builds a stone arena as one group of solid shapes from the few numbers in a recipe. Make reads
 * the recipe and Arena does the work: it traces the cross-section of wall, seats and back wall as
 * a list of points, spins that into a ring, cuts it open at the front and subtracts the gate and
 * the arches. The crowd and the box are placed from the same radii and row measures, so a change
 * to those moves stone and people together. PlaceAround turns an angle and a radius into a
 * position on the ring.
 */
using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// Arenas with their spectators. They are open towards -z, the side that the viewer sees. <see cref="Placing"/>
/// explains the measures.
/// </summary>
static class Arenas
{
    const float RowDepth = .8f;
    const float RowHeight = .52f;
    const float ArcadeHeight = 2.3f;

    /// <summary>
    /// Returns an arena; null for any other recipe. Recipe: arena r=RADIUS [rows=6] [high=1.4] [walls=sandstone]
    /// [crowd=.85] [trim=red].
    /// </summary>
    public static Shape? Make(ModelBuilder model, Recipe recipe) =>
        recipe.Painter != "arena"
            ? null
            : Arena(
                model,
                recipe.Number("r", 9),
                recipe.Count("rows", 6),
                recipe.Number("high", 1.4f),
                recipe.Text("walls", "sandstone"),
                recipe.Number("crowd", .85f),
                recipe.Text("trim", "red")
            );

    static Shape Arena(
        ModelBuilder model,
        float radius,
        int rows,
        float wallHeight,
        string walls,
        float crowd,
        string trim
    )
    {
        // The inner edge and the height of the lowest row of seats.
        var firstRowRadius = radius + .22f;
        // The seats start .35 below the top of the wall, which leaves a parapet in front of the
        // first row. By default the wall is 1.4 high and the first row 1.05.
        var firstRowHeight = wallHeight - .35f;
        var profile = new List<Vector2> { new(radius, 0), new(radius, wallHeight), new(firstRowRadius, wallHeight) };
        for (var i = 0; i < rows; i++)
        {
            var x = firstRowRadius + i * RowDepth;
            var y = firstRowHeight + i * RowHeight;
            profile.Add(new(x, y));
            profile.Add(new(x + RowDepth, y));
        }
        // These lie one step beyond the last row. With r=9 and 6 rows, backRadius is 9.22 + 4.8 =
        // 14.02 and arcadeBase is 1.05 + 3.12 = 4.17, while the last seat is at 3.65.
        var backRadius = firstRowRadius + rows * RowDepth;
        var arcadeBase = firstRowHeight + rows * RowHeight;
        profile.AddRange([
            new(backRadius, arcadeBase + ArcadeHeight),
            new(backRadius + .9f, arcadeBase + ArcadeHeight),
            new(backRadius + .9f, 0),
        ]);
        var gate = new Group([
            new Block(new(1.7f, wallHeight * .62f, 5)).At(0, 0, radius),
            new Cone(.85f, .85f, 5).At(0, wallHeight * .6f, radius - 2, lean: 90),
        ]);
        // The cone's radius is half the block's width, so the round top meets the straight sides.
        // It ends 1.4 + .575 = 1.975 above arcadeBase, below the wall's top at 2.3. The depth of
        // 1.4 pierces the back wall, which is .9 thick.
        var arch = new Group([
            new Block(new(1.15f, 1.15f, 1.4f)).At(0, arcadeBase + .25f, backRadius + .3f),
            new Cone(.575f, .575f, 1.4f).At(0, arcadeBase + 1.4f, backRadius - .4f, lean: 90),
        ]);
        // Keeps what lies behind z = -radius / 2, so the ring runs on a little past a half circle
        // at both ends.
        var half = new HalfSpace(-Vector3.UnitZ, radius * .5f);
        var holes = new List<Shape> { gate };
        // The sand reaches under the wall so that no gap shows at its foot. The dark block closes
        // the gate's tunnel and is wider than the opening.
        var parts = new List<Shape>
        {
            model.Of("sand", new Cone(radius + 1, radius + 1, .04f)),
            model.Of("dark", new Block(new(2, wallHeight, .1f)), 0, 0, radius + 1.4f),
        };
        // Arches sit at the angle itself, cloths and banners 4 degrees further, on the pier
        // between two arches.
        for (var angle = -104f; angle <= 104; angle += 8)
        {
            var everySecond = angle % 16 == 0;
            holes.Add(arch.Turned(turn: angle));
            var hanging = model.Of(
                everySecond ? "cloth:" + trim : "cloth:gold",
                new Block(new(.62f, 1.5f, .05f), .02f)
            );
            parts.Add(PlaceAround(hanging, angle + 4, backRadius - .08f, arcadeBase + .55f));
            // PlaceAround turns the banner by angle + 4. Its own turn of -angle cancels all but 4
            // degrees of that, so the banners all face the same way instead of the middle.
            if (everySecond)
                parts.Add(
                    PlaceAround(
                        Things.Banner(model, trim, 2.4f, "gold").Turned(turn: -angle),
                        angle + 4,
                        backRadius + .45f,
                        arcadeBase + ArcadeHeight
                    )
                );
        }
        // This has to follow the loop, which collects the arches in holes.
        parts.Add(
            model.Of(walls, new Difference(new Intersection(new Lathed(0, [.. profile]), half), new Group(holes)))
        );
        parts.Add(Ledge(radius - .07f, radius + .26f, wallHeight - .12f, wallHeight + .04f));
        parts.Add(
            Ledge(backRadius - .14f, backRadius + 1, arcadeBase + ArcadeHeight - .2f, arcadeBase + ArcadeHeight + .05f)
        );

        // The spectators: from this distance, shoulders and a head are enough.
        string[] shirts =
        [
            "cloth:wood",
            "cloth:parch",
            "cloth:bronze",
            "cloth:red",
            "cloth:stone",
            "cloth:slate4",
            "leather",
        ];
        string[] hair = ["hair:wood", "dark", "hair:amber"];
        // Each seat owns four numbers for its random draws. The seed also advances for empty
        // seats, so another crowd value leaves the remaining spectators as they were.
        var seatSeed = 0;
        for (var row = 0; row < rows; row++)
        {
            var rowRadius = firstRowRadius + (row + .5f) * RowDepth;
            // Dividing by the radius keeps the seats equally far apart in every row: 30 /
            // rowRadius degrees is an arc of about .52.
            for (var angle = -100f; angle < 100; angle += 30 / rowRadius)
            {
                seatSeed += 4;
                // Some seats stay empty, and so does the place for the box over the gate.
                if (model.Chance(seatSeed) > crowd || (MathF.Abs(angle) * rowRadius < 118 && row is > 0 and < 4))
                    continue;
                // Shifts a spectator by at most 5 / rowRadius degrees, a sixth of the seat
                // spacing, so neighbours keep their order.
                var seatAngle = angle + (model.Chance(seatSeed + 1) - .5f) * 10 / rowRadius;
                var seatHeight = firstRowHeight + row * RowHeight + model.Chance(seatSeed + 2) * .12f;
                // The factor 6.99 keeps the index within the seven shirts: even a draw of 1 gives
                // 6.
                parts.Add(
                    PlaceAround(
                        model.Of(shirts[(int)(model.Chance(seatSeed + 3) * 6.99f)], Egg(.19f, .34f, .15f)),
                        seatAngle,
                        rowRadius,
                        seatHeight + .3f
                    )
                );
                parts.Add(
                    PlaceAround(
                        model.Of("skin:" + seatSeed / 4 % 3, new Ball(.12f)),
                        seatAngle,
                        rowRadius - .04f,
                        seatHeight + .72f
                    )
                );
                // The hair is a ball as large as the head, moved .05 outwards and .04 up, so the
                // face stays bare towards the arena.
                parts.Add(
                    PlaceAround(
                        model.Of(hair[seatSeed / 4 % 3], new Ball(.12f)),
                        seatAngle,
                        rowRadius + .01f,
                        seatHeight + .76f
                    )
                );
            }
        }

        // The box over the gate
        var boxY = firstRowHeight + RowHeight;
        // The box starts just behind the front edge of the second row, at that row's height. The
        // seat loop leaves rows 1 to 3 free for it, about 2.06 to each side.
        var boxZ = firstRowRadius + RowDepth * 1.1f;
        parts.Add(model.Of("marble", new Block(new(3.6f, .7f, 2.6f), .03f), 0, boxY - .1f, boxZ + 1.2f));
        parts.Add(model.Of("cloth:" + trim, new Block(new(3.2f, 1, .06f), .02f), 0, boxY - .45f, boxZ - .16f));
        parts.Add(model.Of("gold", Egg(.34f, .34f, .05f), 0, boxY + .05f, boxZ - .2f));
        foreach (var x in new[] { -1.6f, 1.6f })
            parts.Add(model.Of("gold", new Cone(.07f, .07f, 2.4f), x, boxY + .5f, boxZ));
        parts.Add(model.Of("cloth:" + trim, new Pyramid(new(4, 1.1f, 2.8f), new(.3f, .3f)), 0, boxY + 2.8f, boxZ + 1));
        parts.Add(model.Of("cloth:gold", new Block(new(4.05f, .2f, 2.85f)), 0, boxY + 2.68f, boxZ + 1));
        var lord = new People.Dress(Shirt: "cloth:q4", Legs: "darkleather", Skin: "skin:1", Hat: "gold");
        var guard = new People.Dress(
            Shirt: "cloth:q3",
            Legs: "darkleather",
            Skin: "skin:1",
            Hat: "steel",
            Hold: "spear"
        );
        // The feet are at boxY + .6, the top of the marble floor, which starts at boxY - .1 and is
        // .7 thick.
        for (var i = -1; i <= 1; i++)
            parts.Add(
                People
                    .Person(model, i == 0 ? lord : guard)
                    .At(i * .95f, boxY + .6f, boxZ + .5f, scale: i == 0 ? 1.35f : 1.2f)
            );
        return new Group(parts);

        // A marble ledge around the arena
        Shape Ledge(float inner, float outer, float low, float up) =>
            model.Of(
                "marble",
                new Intersection(
                    new Lathed(.02f, new(inner, low), new(outer, low), new(outer, up), new(inner, up)),
                    half
                )
            );
    }

    /// <summary>Places a shape around the middle of the arena, facing it. 0 degrees lies along z.</summary>
    static Placed PlaceAround(Shape shape, float angle, float radius, float height) =>
        new(
            shape,
            new(MathF.Sin(angle * MathF.PI / 180) * radius, height, MathF.Cos(angle * MathF.PI / 180) * radius),
            new(0, angle, 0)
        );
}
