using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Parts of towns and castles.</summary>
static class Buildings
{
    public static Shape? Make(ModelBuilder b, Recipe r, Vector3 size) =>
        r.Painter switch
        {
            "house" => House(
                b,
                size,
                r.Text("walls", "plaster"),
                r.Text("roof", "tile"),
                r.Number("steep", .62f),
                r.Has("chimney"),
                r.Has("timber")
            ),
            "hall" => Hall(b, size, r.Text("walls", "stone"), r.Text("roof", "slate"), r.Number("steep", .7f)),
            "tower" => Tower(
                b,
                r.Number("r", 1),
                r.Number("h", 4),
                r.Text("walls", "stone"),
                r.Text("roof", ""),
                r.Text("flag", "")
            ),
            "keep" => Keep(b, size, r.Text("walls", "stone"), r.Text("roof", ""), r.Text("flag", "")),
            "wall" => Wall(b, size, r.Text("walls", "stone")),
            "gate" => Gate(b, r.Number("h", 2.2f), r.Text("walls", "stone"), r.Text("roof", ""), r.Text("flag", "")),
            "palisade" => Palisade(b, size.X, r.Number("h", 1.1f)),
            "dome" => Dome(b, r.Number("r", 1), r.Number("h", 1), r.Text("walls", "marble"), r.Text("roof", "copper")),
            "column" => Column(b, r.Number("h", 2), r.Text("walls", "marble")),
            "scaffold" => Scaffold(b, size),
            "arcade" => Arcade(
                b,
                size,
                r.Text("walls", "stone"),
                r.Count("count", 4),
                r.Numbers(r.Text("open", "1x2")),
                r.Number("sill", 0)
            ),
            _ => null,
        };

    static Shape Dome(ModelBuilder b, float r, float h, string walls, string roof) =>
        new Group([
            b.Of(walls, new Cone(r, r, h)),
            b.Of(roof, new Intersection(new Ball(r * 1.04f), new HalfSpace(-Vector3.UnitY, 0)), 0, h, 0),
            b.Of("gold", new Cone(.08f, 0, .6f), 0, h + r, 0),
        ]);

    static Shape House(ModelBuilder b, Vector3 size, string walls, string roof, float steep, bool chimney, bool timber)
    {
        var w = size.X;
        var h = size.Y;
        var d = size.Z;
        var rise = w * steep;
        var parts = new List<Shape>
        {
            b.Of(walls == "wood" ? "darkwood" : "stone", new Block(new(w + .1f, .28f, d + .1f), .03f)),
            b.Of(walls, new Block(new(w, h, d), .02f)),
            b.Of(walls, new Gable(new(w, rise, d)), 0, h, 0),
            b.Of(roof, Shell(new(w + .5f, rise * (w + .5f) / w, d + .4f), .12f), 0, h - .1f, 0),
            b.Of("beam", new Block(new(.09f, .1f, d + .5f), .02f), 0, h + rise * (w + .5f) / w - .12f, 0),
        };
        foreach (var side in new[] { -1f, 1f })
        {
            parts.Add(
                b.Of("darkwood", new Block(new(.52f, .95f, .06f), .01f), side < 0 ? 0 : w * .2f, 0, side * d / 2)
            );
            parts.Add(Window(b, w * -.28f, h * .55f, side * d / 2, 0));
            parts.Add(Window(b, side < 0 ? w * .28f : w * -.02f, h * .55f + (side < 0 ? 0 : .02f), side * d / 2, 0));
            if (rise > 1)
                parts.Add(Window(b, 0, h + rise * .25f, side * d / 2, 0));
            for (var z = -d / 2 + .7f; z < d / 2 - .3f; z += 1.15f)
                parts.Add(Window(b, side * w / 2, h * .5f, z, 90));
            if (!timber)
                continue;
            foreach (var x in new[] { -w / 2 + .06f, w / 2 - .06f })
                parts.Add(b.Of("beam", new Block(new(.11f, h, .06f)), x, 0, side * d / 2));
            parts.Add(b.Of("beam", new Block(new(w, .11f, .07f)), 0, h - .06f, side * d / 2));
            parts.Add(b.Of("beam", new Block(new(.1f, rise * .8f, .07f)), 0, h, side * d / 2));
            parts.Add(b.Of("beam", new Block(new(.07f, .11f, d)), side * w / 2, h - .12f, 0));
            for (var z = -d / 2; z <= d / 2 + .1f; z += d / 3)
                parts.Add(b.Of("beam", new Block(new(.07f, h, .1f)), side * w / 2, 0, z));
        }
        if (chimney)
            parts.Add(b.Of("stone", new Block(new(.42f, h + rise * 1.15f, .42f), .03f), w * .24f, 0, d * .18f));
        return new Group(parts);
    }

    /// <summary>Returns the two slopes of a roof, open below.</summary>
    static Shape Shell(Vector3 size, float thick)
    {
        var inside = new Gable(new(size.X - thick * 1.2f, size.Y - thick * 1.2f, size.Z + 1));
        return new Difference(new Gable(size), inside.At(0, -.01f, 0));
    }

    static Shape Window(ModelBuilder b, float x, float y, float z, float turn) =>
        new Group([
            b.Of("beam", new Block(new(.36f, .46f, .07f), .01f)),
            b.Of("dark", new Block(new(.26f, .36f, .1f)), 0, .05f, 0),
        ]).At(x, y, z, turn: turn);

    /// <summary>Returns a long stone building with buttresses and tall windows.</summary>
    static Shape Hall(ModelBuilder b, Vector3 size, string walls, string roof, float steep)
    {
        var w = size.X;
        var h = size.Y;
        var d = size.Z;
        var rise = w * steep;
        var parts = new List<Shape>
        {
            b.Of(walls, new Block(new(w, h, d), .02f)),
            b.Of(walls, new Gable(new(w, rise, d)), 0, h, 0),
            b.Of(roof, Shell(new(w + .4f, rise * (w + .4f) / w, d + .1f), .14f), 0, h - .08f, 0),
            b.Of("darkstone", new Block(new(w + .16f, .3f, d + .16f), .03f)),
            b.Of("darkwood", Arch(.9f, 1.4f, .12f), 0, 0, -d / 2),
            b.Of("dark", new Cone(.34f, .34f, .14f), 0, 0, 0),
        };
        parts[^1] = b.Of("window", new Cone(.34f, .34f, .1f)).At(0, h + rise * .3f, -d / 2 - .05f, lean: 90);
        for (var z = -d / 2 + .5f; z <= d / 2 - .3f; z += 1.3f)
            foreach (var side in new[] { -1f, 1f })
            {
                parts.Add(b.Of(walls, new Pyramid(new(.7f, h * 1.15f, .3f), new(.2f, .3f)), side * w / 2, 0, z));
                if (z + .65f < d / 2 - .2f)
                    parts.Add(b.Of("window", Arch(.3f, h * .5f, .06f), side * w / 2, h * .32f, z + .65f, 90));
            }
        return new Group(parts);
    }

    /// <summary>Returns an upright slab with a round top.</summary>
    static Shape Arch(float wide, float tall, float deep) =>
        new Group([
            new Block(new(wide, tall - wide / 2, deep)),
            new Cone(wide / 2, wide / 2, deep).At(0, tall - wide / 2, deep / 2, lean: -90),
        ]);

    /// <summary>
    /// Returns a wall along x with round-headed openings, as for windows or for the arches between columns.
    /// </summary>
    static Shape Arcade(ModelBuilder b, Vector3 size, string walls, int count, float[] open, float sill)
    {
        var opening = Arch(open[0], open[1], size.Z * 3);
        var openings = new Group(Times(count, i => opening.At((i + .5f - count / 2f) * size.X / count, sill, 0)));
        return b.Of(walls, new Difference(new Block(size, .01f), openings));
    }

    static Shape Tower(ModelBuilder b, float r, float h, string walls, string roof, string flag)
    {
        var parts = new List<Shape>
        {
            b.Of(walls, new Cone(r * 1.12f, r, h * .25f)),
            b.Of(walls, new Cone(r, r * .94f, h)),
            b.Of(walls, new Cone(r * .94f, r * 1.14f, r * .3f), 0, h - r * .3f, 0),
            b.Of(walls, new Cone(r * 1.14f, r * 1.14f, r * .3f), 0, h, 0),
        };
        var top = h + r * .3f;
        var merlons = Math.Max(8, (int)(r * 9));
        for (var i = 0; i < merlons; i++)
        {
            var a = i * MathF.Tau / merlons;
            var merlon = b.Of(walls, new Block(new(r * .3f, r * .3f, r * .2f), .01f));
            parts.Add(merlon.At(MathF.Sin(a) * r * 1.04f, top, MathF.Cos(a) * r * 1.04f, turn: a * 180 / MathF.PI));
        }
        for (var i = 0; i < 5; i++)
        {
            var a = i * 1.9f + .6f;
            var loophole = b.Of("dark", new Block(new(.12f, .42f, .1f)));
            parts.Add(
                loophole.At(
                    MathF.Sin(a) * r * .97f,
                    h * (.22f + .14f * i),
                    MathF.Cos(a) * r * .97f,
                    turn: a * 180 / MathF.PI
                )
            );
        }
        if (roof != "")
        {
            parts.Add(b.Of(walls, new Cone(r * .8f, r * .8f, r * .5f), 0, top, 0));
            parts.Add(b.Of(roof, new Cone(r * 1.02f, .02f, r * 1.9f), 0, top + r * .42f, 0));
            parts.Add(b.Of("gold", new Ball(r * .07f), 0, top + r * 2.32f, 0));
            top += r * 2.2f;
        }
        if (flag != "")
            parts.Add(Things.Banner(b, flag, r * 1.5f).At(0, top, 0));
        return new Group(parts);
    }

    static Shape Keep(ModelBuilder b, Vector3 size, string walls, string roof, string flag)
    {
        var w = size.X;
        var h = size.Y;
        var d = size.Z;
        var parts = new List<Shape>
        {
            b.Of(walls, new Pyramid(new(w * 1.1f, h * .3f, d * 1.1f), new(w, d))),
            b.Of(walls, new Block(new(w, h, d), .02f)),
            b.Of(walls, new Pyramid(new(w, .3f, d), new(w + .3f, d + .3f)), 0, h - .3f, 0),
            b.Of(walls, new Block(new(w + .3f, .25f, d + .3f), .02f), 0, h, 0),
        };
        Merlons(b, parts, walls, w + .3f, d + .3f, h + .25f);
        foreach (var side in new[] { -1f, 1f })
            for (var level = .35f; level < .8f; level += .3f)
            {
                for (var x = -w / 2 + .7f; x < w / 2 - .3f; x += 1.1f)
                    parts.Add(b.Of("dark", Arch(.2f, .55f, .08f), x, h * level, side * d / 2));
                for (var z = -d / 2 + .7f; z < d / 2 - .3f; z += 1.1f)
                    parts.Add(b.Of("dark", Arch(.2f, .55f, .08f), side * w / 2, h * level, z, 90));
            }
        var top = h + .25f;
        if (roof != "")
        {
            parts.Add(b.Of(walls, new Block(new(w * .8f, .6f, d * .8f)), 0, top, 0));
            parts.Add(b.Of(roof, new Pyramid(new(w * .95f, MathF.Max(w, d) * .72f, d * .95f)), 0, top + .5f, 0));
            top += .4f + MathF.Max(w, d) * .72f;
        }
        if (flag != "")
            parts.Add(Things.Banner(b, flag, MathF.Max(1.1f, w * .45f)).At(0, top, 0));
        return new Group(parts);
    }

    static void Merlons(ModelBuilder b, List<Shape> parts, string walls, float w, float d, float y)
    {
        var block = new Block(new(.26f, .3f, .2f), .01f);
        var alongX = Math.Max(2, (int)(w / .52f));
        var alongZ = Math.Max(2, (int)(d / .52f));
        var row = new List<Shape>();
        for (var i = 0; i <= alongX; i++)
        {
            var x = -w / 2 + .13f + i * (w - .26f) / alongX;
            foreach (var side in new[] { -1f, 1f })
                row.Add(b.Of(walls, block, x, y, side * (d / 2 - .1f)));
        }
        for (var i = 1; i < alongZ; i++)
        {
            var z = -d / 2 + .13f + i * (d - .26f) / alongZ;
            foreach (var side in new[] { -1f, 1f })
                row.Add(b.Of(walls, block, side * (w / 2 - .1f), y, z, 90));
        }
        parts.Add(new Group(row));
    }

    /// <summary>Returns a wall along x with battlements. Its size is length, height and thickness.</summary>
    static Shape Wall(ModelBuilder b, Vector3 size, string walls)
    {
        var merlon = new Block(new(.26f, .28f, .16f), .01f);
        var count = Math.Max(2, (int)(size.X / .5f));
        return new Group([
            b.Of(walls, new Pyramid(new(size.X, size.Y * .35f, size.Z * 1.35f), new(size.X, size.Z))),
            b.Of(walls, new Block(size, .01f)),
            .. Merlons(-size.Z / 2 + .08f),
            .. Merlons(size.Z / 2 - .08f),
        ]);

        IEnumerable<Shape> Merlons(float z) =>
            Times(count, i => b.Of(walls, merlon, -size.X / 2 + (i + .5f) * size.X / count, size.Y, z));
    }

    static Shape Gate(ModelBuilder b, float h, string walls, string roof, string flag) =>
        new Group([
            Tower(b, .6f, h * 1.25f, walls, roof, flag).At(-1.25f, 0, 0),
            Tower(b, .6f, h * 1.25f, walls, roof, flag).At(1.25f, 0, 0),
            new Difference(Wall(b, new(2, h, .9f), walls).At(0, 0, 0), Arch(1.05f, h * .7f, 3)),
            b.Of("darkwood", new Intersection(Arch(1.05f, h * .7f, .1f), new Block(new(2, h, 1))), 0, 0, .1f),
        ]);

    static Shape Palisade(ModelBuilder b, float length, float h)
    {
        var posts = new List<Shape>();
        for (var x = -length / 2; x <= length / 2; x += .2f)
        {
            var high = h * (.92f + b.Chance((int)(x * 10)) * .12f);
            posts.Add(b.Of("bark", new Group([new Cone(.1f, .1f, high), new Cone(.1f, 0, .22f).At(0, h, 0)]), x, 0, 0));
        }
        posts.Add(b.Of("beam", new Block(new(length, .08f, .08f)), 0, h * .6f, .12f));
        return new Group(posts);
    }

    static Shape Column(ModelBuilder b, float h, string walls) =>
        new Group([
            b.Of(walls, new Block(new(.5f, .14f, .5f), .01f)),
            b.Of(walls, new Cone(.19f, .16f, h)),
            b.Of(walls, new Cone(.17f, .26f, .16f), 0, h - .08f, 0),
            b.Of(walls, new Block(new(.52f, .12f, .52f), .01f), 0, h + .06f, 0),
        ]);

    static Shape Scaffold(ModelBuilder b, Vector3 size)
    {
        var parts = new List<Shape>();
        for (var x = -1; x <= 1; x++)
            foreach (var side in new[] { -1, 1 })
                parts.Add(b.Of("beam", new Cone(.05f, .05f, size.Y), x * size.X / 2, 0, side * size.Z / 2));
        for (var y = .8f; y < size.Y; y += .9f)
            parts.Add(b.Of("wood", new Block(new(size.X + .2f, .06f, size.Z + .1f)), 0, y, 0));
        return new Group(parts);
    }
}
