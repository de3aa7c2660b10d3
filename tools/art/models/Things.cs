using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Tents, carts, goods and other things that people leave standing.</summary>
static class Things
{
    public static Shape? Make(ModelBuilder b, Recipe r, Vector3 size) => r.Painter switch
    {
        "banner" => Banner(b, r.Text("of", "red"), r.Number("h", 2), r.Text("trim", ""), r.Text("sign", ""), r.Number("wind", 0), r.Has("tails")),
        "tent" => Tent(b, size, r.Text("of", "canvas"), r.Text("trim", "red")),
        "pavilion" => Pavilion(b, r.Number("r", 1), r.Text("of", "canvas"), r.Text("trim", "red")),
        "logs" => Logs(b, r.Count("count", 6), r.Number("long", 1.6f)),
        "ingots" => Ingots(b, r.Text("of", "iron"), r.Count("count", 6)),
        "stones" => Stones(b, r.Count("count", 7), r.Text("of", "marble")),
        "crate" => new Group([b.Of("wood", new Block(new(.5f, .5f, .5f), .02f)), b.Of("beam", new Without(new Block(new(.54f, .54f, .54f), .02f), new Group([new Placed(new Block(new(.4f, .4f, 1)), new(0, .07f, 0)), new Placed(new Block(new(1, .4f, .4f)), new(0, .07f, 0)), new Placed(new Block(new(.4f, 1, .4f)), new(0, -.2f, 0))])))]),
        "barrel" => new Group([b.Of("wood", new Turned(.02f, new(0, 0), new(.2f, 0), new(.26f, .16f), new(.27f, .3f), new(.26f, .44f), new(.2f, .6f), new(0, .6f))), b.Of("iron", new Ring(.255f, .02f, 1.6f), 0, .15f, 0), b.Of("iron", new Ring(.255f, .02f, 1.6f), 0, .45f, 0)]),
        "sack" => b.Of("canvas", Nature.Lumpy(new Group([new Placed(new Ball(new Vector3(.24f, .26f, .22f)), new(0, .22f, 0)), new Placed(new Cone(.07f, .12f, .14f), new(0, .42f, 0))], .08f), .02f, 9)),
        "cart" => Cart(b, r.Text("load", "")),
        "wheel" => Wheel(b, r.Number("r", 1)),
        "sails" => Sails(b, r.Number("r", 2)),
        "campfire" => new Group([.. Enumerable.Range(0, 6).Select(i => new Placed(b.Of("bark", new Rod(new(.34f, 0, 0), new(0, .3f, 0), .05f)), default, new(0, i * 60, 0))), b.Of("fire", Nature.Lumpy(new Cone(.16f, 0, .55f), .05f, 8))]),
        "anvil" => new Group([b.Of("bark", new Cone(.25f, .22f, .4f)), b.Of("darksteel", new Block(new(.62f, .14f, .2f), .02f), 0, .5f, 0), b.Of("darksteel", new Block(new(.26f, .14f, .16f)), 0, .4f, 0)]),
        "target" => new Group([new Placed(b.Of("straw", new Cone(.5f, .5f, .14f)), new(0, .95f, 0), new(80, 0, 0)), new Placed(b.Of("red", new Cone(.32f, .32f, .05f)), new(0, .95f, -.03f), new(80, 0, 0)), new Placed(b.Of("parch", new Cone(.18f, .18f, .07f)), new(0, .95f, -.03f), new(80, 0, 0)), b.Of("beam", new Rod(new(-.3f, 0, .3f), new(0, 1.2f, .1f), .04f)), b.Of("beam", new Rod(new(.3f, 0, .3f), new(0, 1.2f, .1f), .04f))]),
        "rack" => new Group([b.Of("beam", new Block(new(1.3f, .08f, .1f)), 0, .7f, 0), .. Enumerable.Range(0, 5).Select(i => b.Of(i % 2 == 0 ? "steel" : "bark", new Rod(new(-.5f + i * .25f, 0, -.2f), new(-.5f + i * .25f, 1.5f, .12f), .025f)))]),
        "well" => new Group([b.Of("stone", new Without(new Cone(.45f, .42f, .5f), new Placed(new Cone(.3f, .3f, .6f), new(0, .1f, 0)))), b.Of("water", new Cone(.32f, .32f, .3f)), b.Of("beam", new Rod(new(-.42f, 0, 0), new(-.42f, 1.2f, 0), .05f)), b.Of("beam", new Rod(new(.42f, 0, 0), new(.42f, 1.2f, 0), .05f)), b.Of("tile", new Gable(new(1.2f, .45f, 1)), 0, 1.15f, 0, 90)]),
        "statue" => new Group([b.Of("marble", new Block(new(.8f, .6f, .8f), .02f)), new Placed(People.Person(b, Cast(r.Text("of", "marble"), r.Text("hold", ""))), new(0, .6f, 0), default, 1.5f)]),
        "boat" => new Group([Hull(b), b.Of("beam", new Cone(.05f, .04f, 2.2f)), b.Of(r.Text("of", "canvas"), new Both(new Skin(new Placed(new Ball(new Vector3(.9f, .9f, .5f)), new(0, 1.3f, .2f)), .05f), new Beyond(-Vector3.UnitZ, -.25f)))]),
        "ship" => Ship(b, r.Text("of", "canvas"), r.Text("trim", "canvas"), r.Text("flag", "red")),
        "gems" => new Group([.. Enumerable.Range(0, r.Count("count", 5)).Select(i => new Placed(b.Of(r.Text("of", "gem"), new Pyramid(new(.26f, .9f - i * .08f, .26f), new(.1f, .1f))), new(MathF.Cos(i * 2.4f) * .22f * i * .5f, 0, MathF.Sin(i * 2.4f) * .22f * i * .5f), new(i * 7 - 10, i * 40, i % 2 * 20 - 10)))]),
        "chest" => new Group([b.Of("wood", new Block(new(.9f, .42f, .56f), .03f)), b.Of("wood", new Both(new Placed(new Cone(.28f, .28f, .9f), new(-.45f, 0, 0), new(0, 0, -90)), new Beyond(-Vector3.UnitY, 0)), 0, .42f, 0), .. new[] { -.38f, 0, .38f }.Select(x => b.Of("gold", new Both(new Group([new Block(new(.08f, .42f, .6f)), new Placed(new Cone(.3f, .3f, .08f), new(-.04f, .42f, 0), new(0, 0, -90))]), new Block(new(1, 2, 1))), x, 0, 0))]),
        _ => null,
    };

    static People.Dress Cast(string of, string hold) => new(of, of, of, of == "marble" ? "gold" : of, hold, hold == "" ? "" : of) { Pose = Pose.Walking(0, hold == "" ? 0 : .9f) };

    /// <param name="sign">What the disc in its middle is made of.</param>
    /// <param name="wind">How far the waves have run, from 0 to 1.</param>
    public static Shape Banner(ModelBuilder b, string color, float h, string trim = "", string sign = "", float wind = 0, bool tails = false)
    {
        var (wide, tall) = (h * .5f, h * .3f);
        // Still at the pole, and wilder towards its end
        Shape Waving(Shape cloth) => new Blown(cloth, h * .05f, p =>
        {
            var t = p.X * Wide.Of(1.6f / h) + Wide.Of(wind);
            t = (t - System.Runtime.Intrinsics.Vector256.Floor(t) - Wide.Of(.5f)) * Wide.Of(2);
            return t * (Wide.Abs(t) - Wide.One) * Wide.Clamp(p.X * Wide.Of(1 / wide) + Wide.Of(.5f), 0, 1) * Wide.Of(h * .17f);
        });
        Shape Cut(Shape cloth) => tails ? new Without(cloth, new Placed(new Block(new(tall * .6f, tall * .6f, 1)), new(wide / 2 + tall * .21f, tall * .29f, 0), new(0, 0, 45))) : cloth;
        var parts = new List<Shape> { b.Of("beam", new Cone(h * .018f, h * .014f, h)), b.Of("gold", new Ball(h * .03f), 0, h, 0), b.Of("cloth:" + color, Waving(Cut(new Block(new(wide, tall, .03f)))), h * .26f, h * .64f, 0) };
        if (trim != "")
            foreach (var y in new[] { 0, tall * .84f }) parts.Add(b.Of("cloth:" + trim, Waving(Cut(new Placed(new Block(new(wide, tall * .16f, .05f)), new(0, y, 0)))), h * .26f, h * .64f, 0));
        if (sign != "") parts.Add(b.Of(sign, Waving(new Placed(new Ball(new Vector3(tall * .22f, tall * .22f, .04f)), new(-wide * .08f, tall / 2, 0))), h * .26f, h * .64f, 0));
        return new Group(parts);
    }

    static Shape Hull(ModelBuilder b) => b.Of("wood", new Without(new Ball(new Vector3(.5f, .5f, 1.5f)), new Group([new Placed(new Ball(new Vector3(.42f, .46f, 1.4f)), new(0, .08f, 0)), new Placed(new Block(new(3, 2, 4)), new(0, .12f, 0))])), 0, .3f, 0);

    /// <summary>Two masts with square sails before the wind, striped in the colour of the trim.</summary>
    static Shape Ship(ModelBuilder b, string of, string trim, string flag)
    {
        var parts = new List<Shape> { Hull(b), b.Of("darkwood", new Block(new(.62f, .3f, .5f), .03f), 0, .32f, 1), b.Of("beam", new Rod(new(0, .4f, -1.3f), new(0, .75f, -2), .03f)) };
        foreach (var (z, size) in new[] { (-.45f, 1f), (.55f, .8f) })
        {
            parts.Add(b.Of("beam", new Cone(.045f, .03f, 2.5f * size), 0, .1f, z));
            parts.Add(b.Of("beam", new Rod(new(-.72f * size, 2.15f * size, z), new(.72f * size, 2.15f * size, z), .025f)));
            for (var stripe = 0; stripe < 5; stripe++)
            {
                var cloth = new Placed(new Block(new(.27f * size, 1.35f * size, .03f)), new((stripe - 2) * .265f * size, 0, 0));
                parts.Add(b.Of(stripe % 2 == 0 ? of : trim, new Blown(cloth, .3f, p => (p.Y * (Wide.Of(1.35f * size) - p.Y) * Wide.Of(.5f) + (Wide.Of(.45f) - p.X * p.X) * Wide.Of(.25f)) * Wide.Of(-1)), 0, .78f * size, z - .06f));
            }
        }
        parts.Add(new Placed(Banner(b, flag, .7f), new(0, 2.4f, -.45f), new(0, 90, 0)));
        return new Group(parts);
    }

    static Shape Tent(ModelBuilder b, Vector3 size, string of, string trim) => new Group([
        b.Of(of, new Gable(new(size.X, size.Y, size.Z))),
        b.Of("cloth:" + trim, new Gable(new(size.X * .2f, size.Y * .2f, size.Z + .04f)), 0, size.Y * .82f, 0),
        b.Of("dark", new Gable(new(size.X * .34f, size.Y * .72f, .1f)), 0, 0, -size.Z / 2),
        b.Of("beam", new Cone(.04f, .04f, size.Y + .25f), 0, 0, -size.Z / 2),
    ]);

    static Shape Pavilion(ModelBuilder b, float r, string of, string trim) => new Group([
        b.Of(of, new Cone(r, r * .96f, r * .95f)),
        b.Of("cloth:" + trim, new Cone(r * 1.14f, r * 1.1f, r * .18f), 0, r * .88f, 0),
        b.Of(of, new Cone(r * 1.12f, .03f, r * 1.05f), 0, r * 1.02f, 0),
        b.Of("dark", new Pyramid(new(r * .5f, r * .85f, .3f), new(r * .2f, .3f)), 0, 0, -r * .9f),
        new Placed(Banner(b, trim, r * .9f), new(0, r * 1.9f, 0)),
    ]);

    static Shape Logs(ModelBuilder b, int count, float length)
    {
        var logs = new List<Shape>();
        for (int row = 0, left = count; left > 0; row++)
        {
            var here = Math.Max(1, Math.Min(left, (int)MathF.Ceiling((MathF.Sqrt(8 * count + 1) - 1) / 2) - row));
            for (var i = 0; i < here; i++, left--)
            {
                var at = new Vector3((i - (here - 1) / 2f) * .34f, .17f + row * .29f, -length / 2 - (b.Chance(left) - .5f) * .15f);
                logs.Add(new Placed(new Group([b.Of("bark", new Cone(.17f, .165f, length)), new Placed(b.Of("cutwood", new Cone(.14f, .14f, length + .02f)), new(0, -.01f, 0))]), at, new(90, 0, 0)));
            }
        }
        return new Group(logs);
    }

    static Shape Ingots(ModelBuilder b, string of, int count)
    {
        var bars = new List<Shape>();
        for (int row = 0, left = count; left > 0; row++)
        {
            var here = Math.Max(1, Math.Min(left, 3 - row));
            for (var i = 0; i < here; i++, left--) bars.Add(b.Of(of, new Pyramid(new(.24f, .16f, .62f), new(.17f, .54f)), (i - (here - 1) / 2f) * .27f, row * .165f, 0, row % 2 * 90 + (b.Chance(left) - .5f) * 8));
            if (row > 4) break;
        }
        return new Group(bars);
    }

    static Shape Stones(ModelBuilder b, int count, string of) => new Group(Enumerable.Range(0, count).Select(i =>
        b.Of(of, new Block(new(.42f, .3f, .34f), .04f), MathF.Cos(i * 2.4f) * .3f * MathF.Sqrt(i), i > 4 ? .3f : 0, MathF.Sin(i * 2.4f) * .3f * MathF.Sqrt(i), i * 37)));

    static Shape Wheel(ModelBuilder b, float r)
    {
        var parts = new List<Shape> { b.Of("darkwood", new Ring(r, r * .05f, 2.6f)), b.Of("beam", new Cone(r * .1f, r * .1f, r * .4f), 0, -r * .2f, 0) };
        for (var i = 0; i < 8; i++) parts.Add(new Placed(b.Of("wood", new Block(new(r * 1.02f, r * .06f, r * .06f))), new(MathF.Cos(i * .785f) * r / 2, -r * .03f, MathF.Sin(i * .785f) * r / 2), new(0, -i * 45, 0)));
        for (var i = 0; i < 8; i++) parts.Add(new Placed(b.Of("wood", new Block(new(r * .2f, r * .34f, r * .05f))), new(MathF.Cos(i * .785f) * r, -r * .17f, MathF.Sin(i * .785f) * r), new(0, -i * 45, 0)));
        return new Placed(new Group(parts), new(0, r, 0), new(90, 0, 0));
    }

    static Shape Sails(ModelBuilder b, float r)
    {
        var parts = new List<Shape>();
        for (var i = 0; i < 4; i++)
            parts.Add(new Placed(new Group([b.Of("beam", new Block(new(.07f, r, .07f))), b.Of("canvas", new Block(new(r * .26f, r * .74f, .03f)), r * .15f, r * .22f, 0)]), default, new(0, 0, 20 + i * 90)));
        return new Group(parts);
    }

    static Shape Cart(ModelBuilder b, string load)
    {
        var parts = new List<Shape>
        {
            b.Of("wood", new Without(new Block(new(.9f, .36f, 1.4f), .02f), new Placed(new Block(new(.78f, .5f, 1.28f)), new(0, .08f, 0))), 0, .36f, 0),
            b.Of("beam", new Rod(new(-.3f, .4f, -.7f), new(-.25f, .2f, -1.5f), .04f)),
            b.Of("beam", new Rod(new(.3f, .4f, -.7f), new(.25f, .2f, -1.5f), .04f)),
        };
        foreach (var x in new[] { -.52f, .52f })
        {
            parts.Add(new Placed(b.Of("darkwood", new Ring(.32f, .045f, 1.4f)), new(x, .34f, .1f), new(0, 0, 90)));
            for (var i = 0; i < 4; i++) parts.Add(b.Of("beam", new Rod(new(x, .34f + MathF.Cos(i * .785f) * .3f, .1f + MathF.Sin(i * .785f) * .3f), new(x, .34f - MathF.Cos(i * .785f) * .3f, .1f - MathF.Sin(i * .785f) * .3f), .025f)));
        }
        if (load != "") parts.Add(b.Of(load, Nature.Craggy(new Ball(new Vector3(.4f, .3f, .62f)), .07f, 3, 2), 0, .66f, 0));
        return new Group(parts);
    }
}
