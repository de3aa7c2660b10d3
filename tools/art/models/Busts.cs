using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// Heads and shoulders of heroes. The middle of the head is the origin, the face looks along -z, the head is a good 2 high.
/// What a recipe leaves open is chosen by the name, so every hero has a look of his or her own.
/// </summary>
static class Busts
{
    static readonly string[] helmets = ["none", "barbute", "kettle", "great", "sallet", "nasal", "hood", "crown", "circlet", "turban", "plumed", "cap"];
    static readonly string[] hairs = ["short", "long", "bun", "swept", "bald", "braids", "curls"];
    static readonly string[] beards = ["none", "short", "full", "goatee", "long", "moustache"];
    static readonly string[] armours = ["plate", "mail", "leather", "robe", "scale", "fur"];
    static readonly string[] hairColors = ["#2A211C", "#4A3222", "#7A4A24", "#A8762E", "#8A3A1E", "#9A9690", "#D8B877"];

    public static Shape Make(ModelBuilder b, Recipe r, string trim)
    {
        string Pick(string key, string[] all, int place) => r.Text(key, all[(int)(b.Chance(place) * all.Length * .9999f)]);
        var woman = r.Text("face", b.Chance(1) < .4f ? "woman" : "man") == "woman";
        var skin = "skin:" + r.Text("skin", ((int)(b.Chance(2) * 5)).ToString());
        var hair = "hair:" + r.Text("haircolor", hairColors[(int)(b.Chance(3) * hairColors.Length * .999f)]);
        var helmet = Pick("helmet", helmets, 4);
        var hairCut = Pick("hair", woman ? ["long", "bun", "braids", "curls"] : hairs, 8);
        // Under a helmet that sits close, curls would stick out of the metal.
        if (helmet is not ("none" or "crown" or "circlet") && hairCut is "curls" or "bun") hairCut = "long";
        var metal = r.Text("metal", new[] { "steel", "darksteel", "bronze", "iron" }[(int)(b.Chance(5) * 3.99f)]);
        var parts = new List<Shape>
        {
            helmet == "great" ? new Group([]) : Head(b, woman, skin, hair, b.Chance(6), helmet is not ("nasal" or "hood" or "barbute")),
            new Placed(Armour(b, Pick("armour", armours, 7), metal, trim, woman), new(0, .42f, 0)),
            Helmet(b, helmet, metal, trim),
        };
        if (helmet is not ("great" or "hood" or "turban")) parts.Add(Hair(b, hairCut, hair, helmet is "none" or "crown" or "circlet"));
        if (!woman && helmet != "great") parts.Add(Beard(b, Pick("beard", beards, 9), hair));
        return new Group(parts);
    }

    static Shape Ball(float x, float y, float z, float rx, float ry, float rz) => new Placed(new Ball(new Vector3(rx, ry, rz)), new(x, y, z));

    static Shape Head(ModelBuilder b, bool woman, string skin, string hair, float build, bool ears)
    {
        var jaw = woman ? .55f : .6f + build * .06f;
        var skull = new Group([
            Ball(0, .3f, .12f, .78f, .84f, .94f),
            Ball(0, -.4f, -.18f, jaw, .66f, .62f),
            Ball(0, -.93f, -.46f, woman ? .2f : .26f, .17f, .17f),
            new Mirrored(Ball(.44f, -.27f, -.54f, .22f, .18f, .2f)),
            new Mirrored(new Rod(new(.1f, .17f, -.86f), new(.5f, .15f, -.68f), woman ? .07f : .1f)),
        ], .22f);
        var sockets = new Mirrored(Ball(.32f, -.04f, -.95f, .19f, .12f, .17f));
        var nose = new Group([
            new Rod(new(0, .08f, -.88f), new(0, -.34f, -1.1f), .065f, woman ? .085f : .105f),
            new Mirrored(Ball(.085f, -.38f, -1.0f, .07f, .06f, .09f)),
        ], .06f);
        var face = new Group([new Without(skull, sockets, .12f), nose, new Rod(new(0, -.9f, .2f), new(0, -2f, .35f), woman ? .42f : .54f)], .12f);
        var lips = woman ? "#A8504A" : "#94584A";
        return new Group([
            b.Of(skin, face),
            !ears ? new Group([]) : b.Of(skin, new Mirrored(new Placed(new Without(new Ball(new Vector3(.09f, .24f, .15f)), new Placed(new Ball(new Vector3(.07f, .16f, .09f)), new(.07f, .02f, -.04f)), .04f), new(.82f, -.14f, .1f), new(0, -22, 0)))),
            b.Of("#F1ECE2", new Mirrored(Ball(.315f, -.055f, -.765f, .135f, .105f, .12f))),
            b.Of(build < .5f ? "#3A2616" : "#2E4A5C", new Mirrored(Ball(.305f, -.055f, -.845f, .062f, .066f, .05f))),
            b.Of("#0A0808", new Mirrored(Ball(.302f, -.055f, -.872f, .03f, .034f, .03f))),
            // Lids lie over the eyes, with a dark line of lashes.
            b.Of(skin, new Mirrored(new Placed(new Without(new Ball(new Vector3(.165f, .13f, .145f)), new Placed(new Block(new(1, 1, 1)), new(0, -.985f, 0)), .01f), new(.315f, -.055f, -.768f), new(8, 0, -4)))),
            b.Of("#1C1410", new Mirrored(new Group([new Rod(new(.19f, -.05f, -.89f), new(.31f, -.022f, -.905f), .016f), new Rod(new(.31f, -.022f, -.905f), new(.455f, -.06f, -.83f), .016f)]))),
            b.Of(hair, new Mirrored(new Group([new Rod(new(.15f, .185f, -.965f), new(.33f, .235f, -.92f), woman ? .026f : .042f), new Rod(new(.33f, .235f, -.92f), new(.52f, .16f, -.79f), woman ? .022f : .036f, .012f)], .02f))),
            b.Of(lips, new Group([Ball(0, -.615f, -.83f, woman ? .17f : .19f, .035f, .07f), Ball(0, -.675f, -.815f, .14f, woman ? .05f : .042f, .075f)], .02f)),
        ]);
    }

    static Shape Hair(ModelBuilder b, string kind, string color, bool top)
    {
        if (kind == "bald") return new Group([]);
        var face = new Group([Ball(0, -.25f, -.95f, .66f, .78f, .7f), new Placed(new Block(new(3, 1.4f, 1.2f)), new(0, -1.75f, -.7f))]);
        var parts = new List<Shape>();
        if (top) parts.Add(new Without(Nature.Lumpy(Ball(0, .34f, .16f, .87f, .9f, 1.0f), .04f, 3.2f), face, .1f));
        else parts.Add(new Without(Nature.Lumpy(Ball(0, .05f, .3f, .84f, .8f, .84f), .04f, 3.2f), face, .1f));
        if (kind is "long" or "braids")
        {
            parts.Add(Nature.Lumpy(new Group([new Rod(new(0, .1f, .5f), new(0, -1.6f, .7f), .62f, .5f), new Mirrored(new Rod(new(.72f, .1f, .05f), new(.82f, -1.6f, -.05f), .17f, .22f))], .2f), .05f, 3));
            if (kind == "braids") parts.Add(new Mirrored(new Group(Enumerable.Range(0, 7).Select(i => (Shape)Ball(.86f + i * .012f, -.7f - i * .22f, -.28f - i * .03f, .15f, .15f, .15f)), .04f)));
        }
        if (kind == "bun") parts.Add(Nature.Lumpy(Ball(0, .95f, .75f, .36f, .34f, .34f), .05f, 5));
        if (kind == "swept") parts.Add(Nature.Lumpy(new Group([new Rod(new(-.4f, .92f, -.55f), new(.45f, 1.12f, -.2f), .2f, .26f), new Rod(new(-.2f, 1.05f, -.2f), new(.4f, 1.05f, .4f), .26f)], .2f), .05f, 4));
        if (kind == "curls") parts.AddRange(Enumerable.Range(0, 26).Select(i =>
        {
            var a = i * 2.4f; var y = 1.15f - i * .075f; var w = MathF.Sqrt(MathF.Max(.05f, 1 - MathF.Pow((y - .3f) / 1.1f, 2)));
            return Ball(MathF.Cos(a) * .82f * w, y, .22f + MathF.Sin(a) * .82f * w, .24f, .24f, .24f);
        }).Select(s => (Shape)new Without(s, face, .05f)));
        return b.Of(color, new Group(parts, .08f));
    }

    static Shape Beard(ModelBuilder b, string kind, string color)
    {
        if (kind == "none") return new Group([]);
        var moustache = new Mirrored(new Rod(new(.03f, -.52f, -.95f), new(.27f, -.62f, -.76f), .065f, .035f));
        if (kind == "moustache") return b.Of(color, new Group([moustache, new Mirrored(new Rod(new(.27f, -.62f, -.76f), new(.4f, -.5f, -.66f), .035f, .015f))], .03f));
        var mouth = Ball(0, -.645f, -.95f, .2f, .085f, .2f);
        Shape body = kind switch
        {
            "goatee" => new Group([Ball(0, -.98f, -.6f, .2f, .26f, .18f), moustache], .06f),
            "short" => new Group([new Without(Ball(0, -.52f, -.2f, .66f, .68f, .67f), new Group([Ball(0, -.05f, -.95f, .58f, .52f, .5f), new Placed(new Block(new(3, 2, 3)), new(0, -.32f, 0))]), .1f), Ball(0, -1f, -.52f, .25f, .2f, .2f), moustache], .05f),
            "long" => new Group([new Without(Ball(0, -.55f, -.2f, .68f, .72f, .7f), new Group([Ball(0, -.05f, -.95f, .56f, .52f, .5f), new Placed(new Block(new(3, 2, 3)), new(0, -.3f, 0))]), .1f), new Rod(new(0, -1f, -.5f), new(0, -2.1f, -.55f), .4f, .12f), moustache], .12f),
            _ => new Group([new Without(Ball(0, -.55f, -.2f, .69f, .72f, .72f), new Group([Ball(0, -.05f, -.95f, .56f, .52f, .5f), new Placed(new Block(new(3, 2, 3)), new(0, -.3f, 0))]), .1f), Ball(0, -1.12f, -.5f, .36f, .38f, .28f), moustache], .12f),
        };
        return b.Of(color, Nature.Lumpy(new Without(body, mouth, .03f), .035f, 6));
    }

    static Shape Armour(ModelBuilder b, string kind, string metal, string trim, bool woman)
    {
        var wide = woman ? .88f : 1f;
        var chest = new Group([new Placed(new Ball(new Vector3(1.55f * wide, 1.3f, .95f)), new(0, -3.15f, .35f)), new Placed(new Ball(new Vector3(1.45f * wide, .75f, .8f)), new(0, -2.5f, .35f)), new Mirrored(Ball(1.35f * wide, -2.35f, .35f, .56f, .46f, .56f)), new Mirrored(new Rod(new(1.5f * wide, -2.5f, .35f), new(1.85f * wide, -3.9f, .25f), .48f))], .35f);
        var collar = new Placed(new Ring(.62f, .12f, 2.2f), new(0, -1.72f, .22f), new(-10, 0, 0));
        var cloak = b.Of("cloth:" + trim, new Group([
            new Skin(new Without(new Placed(new Ball(new Vector3(2.05f * wide, 1.5f, 1.2f)), new(0, -3.1f, .7f)), new Placed(new Ball(new Vector3(1.25f, 2.2f, 1.7f)), new(0, -2.5f, -1.3f)), .1f), .07f),
            new Placed(new Ring(.95f, .19f, 1.1f), new(0, -1.98f, .42f), new(-14, 0, 0)),
        ], .12f));
        var clasp = b.Of("gold", new Mirrored(Ball(.82f * wide, -2.12f, -.42f, .13f, .13f, .07f)));
        switch (kind)
        {
            case "plate":
                var pauldron = new Group([.. Enumerable.Range(0, 4).Select(i => (Shape)new Placed(new Both(new Skin(new Ball(new Vector3(.72f + i * .03f, .62f, .72f)), .07f), new Beyond(new(-.25f, -1, 0), -.02f + i * .02f)), new(1.42f * wide + i * .09f, -2.3f - i * .19f, .3f), new(0, 0, -22 - i * 9)))]);
                return new Group([b.Of(metal, chest), b.Of(metal, new Mirrored(pauldron)), b.Of("gold", new Mirrored(new Placed(new Ring(.73f, .035f, 1), new(1.42f * wide, -2.3f, .3f), new(0, 0, -22)))), b.Of(metal, collar), b.Of("gold", new Placed(new Ring(.64f, .035f, 1), new(0, -1.5f, .18f), new(-10, 0, 0))), b.Of("gold", new Rod(new(0, -2.2f, -.52f), new(0, -3.4f, -.62f), .045f)), cloak]);
            case "mail":
                return new Group([b.Of("mail", chest), b.Of("mail", new Placed(new Cone(.95f, .55f, .75f), new(0, -2.2f, .25f))), cloak, clasp]);
            case "scale":
                return new Group([b.Of(metal, new Group([.. Enumerable.Range(0, 60).Select(i =>
                {
                    int row = i / 10, column = i % 10; var a = (column - 4.5f + row % 2 * .5f) * .24f;
                    return (Shape)new Placed(new Ball(new Vector3(.2f, .23f, .06f)), new(MathF.Sin(a) * 1.5f * wide, -2.05f - row * .24f, .3f - MathF.Cos(a) * .95f), new(12, -a * 50, 0));
                })])), b.Of("darkleather", chest), b.Of("darkleather", collar), cloak, clasp]);
            case "leather":
                return new Group([b.Of("leather", chest), b.Of("darkleather", collar), b.Of("darkleather", new Rod(new(-1.2f, -2f, -.3f), new(.9f, -3.6f, -.7f), .12f)), b.Of("gold", Ball(-.25f, -2.72f, -.74f, .14f, .14f, .06f)), b.Of("darkleather", new Mirrored(Ball(1.42f * wide, -2.3f, .3f, .66f, .52f, .62f))), b.Of("cloth:" + trim, new Placed(new Ring(.8f, .24f, .9f), new(0, -1.9f, .32f), new(-14, 0, 0)))]);
            case "fur":
                return new Group([b.Of("leather", chest), b.Of("hair:wood", Nature.Lumpy(new Placed(new Ring(1.08f, .36f, .8f), new(0, -2.05f, .45f), new(-16, 0, 0)), .05f, 7)), b.Of("gold", Ball(0, -2.32f, -.98f, .17f, .17f, .08f))]);
            default:
                return new Group([b.Of("cloth:" + trim, Folds(chest)), b.Of("gold", new Mirrored(new Rod(new(.08f, -1.9f, -.5f), new(.34f, -3.6f, -.72f), .06f))), b.Of("parch", new Placed(new Ring(.64f, .12f, 1.8f), new(0, -1.75f, .2f), new(-12, 0, 0))), b.Of("gold", new Placed(new Ring(.95f, .05f, 1.4f), new(0, -2.15f, .35f), new(-16, 0, 0))), b.Of("q3", Ball(0, -2.5f, -.86f, .14f, .16f, .08f))]);
        }
    }

    /// <summary>Cloth that hangs from the shoulders.</summary>
    static Shape Folds(Shape body) => new Rough(body, .09f, p =>
    {
        var u = p.X * Wide.Of(1.5f) + p.Y * Wide.Of(.22f);
        var t = Wide.Abs(u - System.Runtime.Intrinsics.Vector256.Floor(u) - Wide.Of(.5f));
        return (t - Wide.Of(.25f)) * Wide.Clamp((Wide.Of(-1.7f) - p.Y) * Wide.Of(.8f), 0, 1) * Wide.Of(.28f);
    });

    static Shape Helmet(ModelBuilder b, string kind, string metal, string trim)
    {
        Shape Bowl(float grow) => Ball(0, .32f, .12f, .9f + grow, .93f + grow, 1.04f + grow);
        var above = new Beyond(-Vector3.UnitY, -.12f);
        var rim = b.Of("gold", new Placed(new Group([new Ring(.97f, .05f, 1.3f)]), new(0, .2f, .12f)));
        Shape Plume(float x, float y, float z, float size) => b.Of("cloth:" + trim, Nature.Lumpy(new Group([.. Enumerable.Range(0, 8).Select(i =>
        {
            var a = -.5f + i * .34f;
            return Ball(x, y + MathF.Cos(a) * size * .95f - size * .3f, z + MathF.Sin(a) * size, .13f + .02f * i, size * .3f, size * .3f);
        })], .2f), .07f, 7));
        switch (kind)
        {
            case "barbute":
                var opening = new Group([new Placed(new Block(new(.24f, 1.5f, 1), .05f), new(0, -1.35f, -1)), new Mirrored(Ball(.3f, -.04f, -1f, .26f, .17f, .5f))], .08f);
                return new Group([b.Of(metal, new Without(new Skin(new Group([Ball(0, .3f, .06f, .96f, .96f, 1.1f), new Placed(new Cone(.88f, .95f, 1.3f), new(0, -1.1f, .02f))], .15f), .08f), new Group([opening, new Placed(new Block(new(4, 2, 4)), new(0, -3.05f, 0))]), .03f)), b.Of("gold", new Rod(new(0, .2f, -1.05f), new(0, 1.28f, .1f), .05f)), b.Of("gold", new Rod(new(0, 1.28f, .1f), new(0, .4f, 1.15f), .05f))]);
            case "great":
                var slit = new Group([new Mirrored(new Placed(new Block(new(.52f, .07f, 1)), new(.34f, -.06f, -1.1f))), .. Enumerable.Range(0, 8).Select(i => new Mirrored(new Placed(new Cone(.035f, .035f, 1), new(.22f + i % 2 * .16f, -.42f - i / 2 * .16f, -1.6f), new(90, 0, 0))))]);
                return new Group([b.Of(metal, new Without(new Group([new Placed(new Cone(.92f, 1f, 1.25f, .04f), new(0, -1.15f, .02f)), new Placed(new Cone(1f, .72f, 1.1f, .06f), new(0, .08f, .02f))]), slit)), b.Of("gold", new Rod(new(0, -1.0f, -.96f), new(0, .95f, -.84f), .06f)), b.Of("gold", new Mirrored(new Rod(new(0, .05f, -1f), new(.9f, .05f, -.42f), .06f))), b.Of("dark", Ball(0, -.1f, .05f, .8f, .8f, .85f)), Plume(0, 1.25f, .35f, .62f)]);
            case "kettle":
                return new Group([b.Of(metal, new Both(Bowl(.02f), above)), b.Of(metal, new Placed(new Cone(1.5f, .95f, .26f, .02f), new(0, .02f, .12f))), b.Of("leather", new Mirrored(new Rod(new(.9f, .1f, 0), new(.5f, -1.0f, -.3f), .05f)))]);
            case "sallet":
                return new Group([b.Of(metal, new Without(new Skin(new Group([Bowl(.04f), new Rod(new(0, -.3f, .9f), new(0, -.75f, 1.5f), .3f, .12f)], .5f), .08f), new Group([Ball(0, -.75f, -.85f, 1.0f, .82f, 1.1f), new Placed(new Block(new(4, 2, 4)), new(0, -2.9f, 0))]), .04f)), Plume(0, 1.3f, .4f, .7f), b.Of("gold", new Rod(new(0, .3f, -1f), new(0, 1.28f, .15f), .05f))]);
            case "nasal":
                return new Group([b.Of(metal, new Both(new Group([Bowl(0), new Placed(new Cone(.6f, .02f, .75f), new(0, .95f, .12f))], .3f), above)), b.Of(metal, new Rod(new(0, .25f, -.98f), new(0, -.34f, -1.17f), .075f)), rim, b.Of("mail", new Without(new Skin(new Group([Ball(0, 0, .2f, .95f, .95f, 1f), new Placed(new Cone(1.1f, .9f, 1.7f), new(0, -1.8f, .3f))], .2f), .09f), new Group([Ball(0, -.5f, -1f, .66f, .85f, .8f), new Placed(new Block(new(3, 2, 3)), new(0, .2f, 0))]), .05f))]);
            case "plumed":
                return new Group([b.Of(metal, new Without(new Skin(new Group([Bowl(.03f), new Mirrored(new Rod(new(.82f, -.1f, -.1f), new(.6f, -1f, -.35f), .22f, .12f))], .12f), .09f), Ball(0, -.55f, -1f, .62f, .86f, .75f), .05f)), rim, Plume(0, 1.1f, .2f, .95f)]);
            case "cap":
                return new Group([b.Of("cloth:" + trim, Nature.Lumpy(new Both(Ball(.1f, .62f, .2f, 1.08f, .66f, 1.1f), new Beyond(-Vector3.UnitY, -.32f)), .04f, 3)), b.Of("hair:wood", Nature.Lumpy(new Placed(new Ring(.9f, .16f, 1.2f), new(0, .38f, .12f), new(-6, 0, 0)), .05f, 8)), b.Of("gold", Ball(-.2f, .42f, -1f, .1f, .12f, .06f)), b.Of("parch", new Rod(new(-.2f, .5f, -.98f), new(.9f, 1.5f, .3f), .05f, .12f))]);
            case "hood":
                return b.Of("cloth:" + trim, Nature.Lumpy(new Without(new Skin(new Group([Ball(0, .25f, .12f, 1.06f, 1.1f, 1.16f), new Placed(new Cone(1.5f, .9f, 1.9f), new(0, -2.1f, .2f))], .35f), .12f), new Group([Ball(0, -.22f, -1.05f, .68f, .98f, .9f)]), .08f), .03f, 2.2f));
            case "crown":
                return new Group([b.Of("gold", new Placed(new Group([new Ring(.9f, .06f, 3.2f), .. Enumerable.Range(0, 8).Select(i => new Placed(new Group([new Pyramid(new(.36f, .5f, .09f), new(.02f, .05f)), Ball(0, .52f, 0, .07f, .07f, .07f)]), new(MathF.Sin(i * .785f) * .92f, .12f, MathF.Cos(i * .785f) * .92f), new(0, i * 45, 0)))]), new(0, .62f, .12f), new(-6, 0, 0))), b.Of("red", new Group([.. Enumerable.Range(0, 8).Select(i => Ball(MathF.Sin(i * .785f) * .95f, .64f, .12f + MathF.Cos(i * .785f) * .95f, .08f, .09f, .08f))]))]);
            case "circlet":
                return new Group([b.Of("gold", new Placed(new Ring(.9f, .035f, 1.6f), new(0, .5f, .12f), new(-8, 0, 0))), b.Of("gem", Ball(0, .42f, -.86f, .08f, .11f, .05f))]);
            case "turban":
                return new Group([b.Of("cloth:parch", new Group([.. Enumerable.Range(0, 5).Select(i => (Shape)new Placed(new Ring(.86f - i * .1f, .24f, .9f), new(0, .45f + i * .2f, .12f), new(i % 2 * 18 - 12, i * 50, i % 2 * 10 - 5)))], .06f)), b.Of("cloth:" + trim, Ball(0, .95f, .12f, .6f, .55f, .6f)), b.Of("gold", Ball(0, .62f, -.96f, .13f, .16f, .08f)), b.Of("parch", new Rod(new(0, .7f, -.95f), new(.06f, 1.7f, -.7f), .05f, .12f))]);
            default: return new Group([]);
        }
    }
}
