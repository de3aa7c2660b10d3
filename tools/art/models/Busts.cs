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
    static readonly string[] womensHairs = ["long", "bun", "braids", "curls"];
    static readonly string[] beards = ["none", "short", "full", "goatee", "long", "moustache"];
    static readonly string[] armours = ["plate", "mail", "leather", "robe", "scale", "fur"];
    static readonly string[] metals = ["steel", "darksteel", "bronze", "iron"];
    static readonly string[] hairColors = ["#2A211C", "#4A3222", "#7A4A24", "#A8762E", "#8A3A1E", "#9A9690", "#D8B877"];

    public static Shape Make(ModelBuilder b, Recipe r, string trim)
    {
        if (r.Text("face") == "stranger") return Stranger(b, trim);
        string Pick(string key, string[] all, int place) => r.Text(key, all[(int)(b.Chance(place) * all.Length * .9999f)]);
        var woman = r.Text("face", b.Chance(1) < .4f ? "woman" : "man") == "woman";
        var skin = "skin:" + r.Text("skin", ((int)(b.Chance(2) * 5)).ToString());
        var hair = "hair:" + r.Text("haircolor", hairColors[(int)(b.Chance(3) * hairColors.Length * .999f)]);
        var helmet = Pick("helmet", helmets, 4);
        var metal = r.Text("metal", metals[(int)(b.Chance(5) * 3.99f)]);
        var showsHair = helmet is "none" or "crown" or "circlet" or "wreath";
        var showsEars = helmet is not ("nasal" or "hood" or "barbute" or "wolf");

        var hairCut = Pick("hair", woman ? womensHairs : hairs, 8);
        // Under a helmet that sits close, curls would stick out of the metal.
        if (!showsHair && hairCut is "curls" or "bun") hairCut = "long";

        var parts = new List<Shape>
        {
            helmet == "great" ? Nothing : Head(b, woman, skin, hair, b.Chance(6), showsEars, r.Text("mood", "calm")),
            new Armours(b, metal, trim, wide: woman ? .88f : 1).Make(Pick("armour", armours, 7)).At(0, .42f, 0),
            new Helmets(b, metal, trim).Make(helmet),
        };
        if (helmet is not ("great" or "hood" or "turban" or "wolf")) parts.Add(Hair(b, hairCut, hair, showsHair));
        if (!woman && helmet != "great") parts.Add(Beard(b, Pick("beard", beards, 9), hair));
        if (helmet != "great") parts.Add(Mark(b, r.Text("mark", "none"), trim));
        parts.Add(new Belongings(b, metal, trim)
            .Make(r.Text("with", "none"), woman ? .88f : 1, left: r.Text("side", b.Chance(20) < .5f ? "right" : "left") == "left"));
        return new Group(parts);
    }

    /// <summary>Somebody whom nobody has met yet: there is only darkness under the hood.</summary>
    static Shape Stranger(ModelBuilder b, string trim) => new Group([
        new Armours(b, "iron", trim, wide: 1).Make("robe").At(0, .42f, 0),
        new Helmets(b, "iron", trim).Make("hood"),
        b.Of("dark", Egg(.86f, 1.05f, .8f).At(0, -.1f, .1f)),
    ]);

    static Shape Head(ModelBuilder b, bool woman, string skin, string hair, float build, bool ears, string mood) => new Group([
        b.Of(skin, Face(woman, build)),
        ears ? b.Of(skin, new Mirrored(Ear())) : Nothing,
        b.Of("#F1ECE2", new Mirrored(Egg(.135f, .105f, .12f).At(.315f, -.055f, -.765f))),
        b.Of(build < .5f ? "#3A2616" : "#2E4A5C", new Mirrored(Egg(.062f, .066f, .05f).At(.305f, -.055f, -.845f))),
        b.Of("#0A0808", new Mirrored(Egg(.03f, .034f, .03f).At(.302f, -.055f, -.872f))),
        // Lids lie over the eyes, with a dark line of lashes.
        b.Of(skin, new Mirrored(Lid())),
        b.Of("#1C1410", new Mirrored(Lashes())),
        b.Of(hair, new Mirrored(Eyebrow(woman, mood))),
        b.Of(woman ? "#A8504A" : "#94584A", Lips(woman, mood)),
    ]);

    static Shape Face(bool woman, float build)
    {
        var jaw = woman ? .55f : .6f + build * .06f;
        var chin = woman ? .2f : .26f;
        var skull = new Group([
            Egg(.78f, .84f, .94f).At(0, .3f, .12f),
            Egg(jaw, .66f, .62f).At(0, -.4f, -.18f),
            Egg(chin, .17f, .17f).At(0, -.93f, -.46f),
            // Cheeks and brows
            new Mirrored(Egg(.22f, .18f, .2f).At(.44f, -.27f, -.54f)),
            new Mirrored(new Rod(new(.1f, .17f, -.86f), new(.5f, .15f, -.68f), woman ? .07f : .1f)),
        ], soft: .22f);
        var sockets = new Mirrored(Egg(.19f, .12f, .17f).At(.32f, -.04f, -.95f));
        var nose = new Group([
            new Rod(new(0, .08f, -.88f), new(0, -.34f, -1.1f), .065f, woman ? .085f : .105f),
            new Mirrored(Egg(.07f, .06f, .09f).At(.085f, -.38f, -1.0f)),
        ], soft: .06f);
        var neck = new Rod(new(0, -.9f, .2f), new(0, -2f, .35f), woman ? .42f : .54f);
        return new Group([new Without(skull, sockets, .12f), nose, neck], soft: .12f);
    }

    static Shape Ear()
    {
        var hollow = Egg(.07f, .16f, .09f).At(.07f, .02f, -.04f);
        return new Without(Egg(.09f, .24f, .15f), hollow, .04f).At(.82f, -.14f, .1f, turn: -22);
    }

    static Shape Lid()
    {
        var lowerHalf = new Block(new(1, 1, 1)).At(0, -.985f, 0);
        return new Without(Egg(.165f, .13f, .145f), lowerHalf, .01f).At(.315f, -.055f, -.768f, lean: 8, roll: -4);
    }

    static Shape Lashes() => new Group([
        new Rod(new(.19f, -.05f, -.89f), new(.31f, -.022f, -.905f), .016f),
        new Rod(new(.31f, -.022f, -.905f), new(.455f, -.06f, -.83f), .016f),
    ]);

    /// <param name="mood">Who is stern draws the brows together; who is merry raises them.</param>
    static Shape Eyebrow(bool woman, string mood)
    {
        var (inner, middle, outer) = mood switch { "stern" => (.1f, .235f, .2f), "merry" => (.24f, .31f, .2f), _ => (.185f, .235f, .16f) };
        return new Group([
            new Rod(new(.15f, inner, -.965f), new(.33f, middle, -.92f), woman ? .026f : .042f),
            new Rod(new(.33f, middle, -.92f), new(.52f, outer, -.79f), woman ? .022f : .036f, .012f),
        ], soft: .02f);
    }

    static Shape Lips(bool woman, string mood)
    {
        var corners = mood switch { "stern" => -.05f, "merry" => .09f, _ => 0 };
        var lips = new Group([
            Egg(woman ? .17f : .19f, .035f, .07f).At(0, -.615f, -.83f),
            Egg(.14f, woman ? .05f : .042f, .075f).At(0, -.675f, -.815f),
        ], soft: .02f);
        return corners == 0 ? lips : new Group([lips, new Mirrored(new Rod(new(.1f, -.64f, -.865f), new(.25f, -.64f + corners, -.77f), .03f, .014f))], soft: .03f);
    }

    /// <summary>What life has left on a face, or what its owner put there.</summary>
    static Shape Mark(ModelBuilder b, string kind, string trim) => kind switch
    {
        "none" => Nothing,
        "patch" => b.Of("darkleather", new Group([
            Egg(.2f, .2f, .07f).At(-.315f, -.04f, -.87f, turn: 18),
            new Rod(new(-.2f, .1f, -.94f), new(.62f, .56f, -.62f), .025f),
            new Rod(new(-.45f, .02f, -.82f), new(-.86f, -.1f, -.1f), .025f),
        ])),
        "scar" => b.Of("#B4685A", new Rod(new(.2f, .3f, -.955f), new(.42f, -.42f, -.755f), .022f)),
        "paint" => b.Of(trim, new Mirrored(new Group(Times(2,
            i => new Rod(new(.24f, -.24f - i * .1f, -.83f + i * .02f), new(.56f, -.2f - i * .1f, -.655f), .026f))))),
        "stripe" => b.Of(trim, new Group([new Rod(new(-.5f, -.16f, -.74f), new(0, -.16f, -1.06f), .05f),
            new Rod(new(.5f, -.16f, -.74f), new(0, -.16f, -1.06f), .05f)])),
        "blindfold" => b.Of("cloth:" + trim, new Both(new Skin(Egg(.86f, .9f, 1.02f).At(0, .2f, .1f), .08f), new Block(new(4, .34f, 4), .02f).At(0, -.22f, 0))),
        "glasses" => b.Of("gold", new Group([
            new Mirrored(new Ring(.2f, .022f).At(.31f, -.07f, -.97f, lean: 90, turn: -12)),
            new Rod(new(-.12f, -.03f, -1.03f), new(.12f, -.03f, -1.03f), .02f),
            new Mirrored(new Rod(new(.5f, -.04f, -.93f), new(.86f, -.02f, .05f), .018f)),
        ])),
        "earrings" => b.Of("gold", new Mirrored(new Ring(.13f, .03f).At(.9f, -.52f, .08f, lean: 90, turn: 70))),
        _ => throw new ArgumentException($"no face has a \"{kind}\""),
    };

    /// <param name="top">Whether the hair covers the head's top, or comes out from under a helmet.</param>
    static Shape Hair(ModelBuilder b, string kind, string color, bool top)
    {
        if (kind == "bald") return Nothing;
        var face = new Group([
            Egg(.66f, .78f, .7f).At(0, -.25f, -.95f),
            new Block(new(3, 1.4f, 1.2f)).At(0, -1.75f, -.7f),
        ]);
        var scalp = top ? Egg(.87f, .9f, 1.0f).At(0, .34f, .16f) : Egg(.84f, .8f, .84f).At(0, .05f, .3f);
        var parts = new List<Shape> { new Without(Nature.Lumpy(scalp, .04f, 3.2f), face, .1f) };
        if (kind is "long" or "braids") parts.Add(Nature.Lumpy(LongHair(), .05f, 3));
        if (kind == "braids") parts.Add(new Mirrored(Braid()));
        if (kind == "bun") parts.Add(Nature.Lumpy(Egg(.36f, .34f, .34f).At(0, .95f, .75f), .05f, 5));
        if (kind == "swept") parts.Add(Nature.Lumpy(SweptHair(), .05f, 4));
        if (kind == "curls") parts.AddRange(Times(26, i => new Without(Curl(i), face, .05f)));
        return b.Of(color, new Group(parts, soft: .08f));
    }

    static Shape LongHair() => new Group([
        new Rod(new(0, .1f, .5f), new(0, -1.6f, .7f), .62f, .5f),
        new Mirrored(new Rod(new(.72f, .1f, .05f), new(.82f, -1.6f, -.05f), .17f, .22f)),
    ], soft: .2f);

    static Shape Braid() => new Group(Times(7, i => Egg(.15f, .15f, .15f).At(.86f + i * .012f, -.7f - i * .22f, -.28f - i * .03f)), soft: .04f);

    static Shape SweptHair() => new Group([
        new Rod(new(-.4f, .92f, -.55f), new(.45f, 1.12f, -.2f), .2f, .26f),
        new Rod(new(-.2f, 1.05f, -.2f), new(.4f, 1.05f, .4f), .26f),
    ], soft: .2f);

    /// <summary>Curls wind round the head from its top down.</summary>
    static Shape Curl(int i)
    {
        var angle = i * 2.4f;
        var y = 1.15f - i * .075f;
        var wide = MathF.Sqrt(MathF.Max(.05f, 1 - MathF.Pow((y - .3f) / 1.1f, 2)));
        return Egg(.24f, .24f, .24f).At(MathF.Cos(angle) * .82f * wide, y, .22f + MathF.Sin(angle) * .82f * wide);
    }

    static Shape Beard(ModelBuilder b, string kind, string color)
    {
        if (kind == "none") return Nothing;
        var moustache = new Mirrored(new Rod(new(.03f, -.52f, -.95f), new(.27f, -.62f, -.76f), .065f, .035f));
        if (kind == "moustache")
        {
            var tips = new Mirrored(new Rod(new(.27f, -.62f, -.76f), new(.4f, -.5f, -.66f), .035f, .015f));
            return b.Of(color, new Group([moustache, tips], soft: .03f));
        }
        var mouth = Egg(.2f, .085f, .2f).At(0, -.645f, -.95f);
        var body = kind switch
        {
            "goatee" => new Group([Egg(.2f, .26f, .18f).At(0, -.98f, -.6f), moustache], soft: .06f),
            "short" => new Group([
                Whiskers(Egg(.66f, .68f, .67f).At(0, -.52f, -.2f), cheeks: .58f, upTo: -.32f),
                Egg(.25f, .2f, .2f).At(0, -1f, -.52f),
                moustache,
            ], soft: .05f),
            "long" => new Group([
                Whiskers(Egg(.68f, .72f, .7f).At(0, -.55f, -.2f), cheeks: .56f, upTo: -.3f),
                new Rod(new(0, -1f, -.5f), new(0, -2.1f, -.55f), .4f, .12f),
                moustache,
            ], soft: .12f),
            _ => new Group([
                Whiskers(Egg(.69f, .72f, .72f).At(0, -.55f, -.2f), cheeks: .56f, upTo: -.3f),
                Egg(.36f, .38f, .28f).At(0, -1.12f, -.5f),
                moustache,
            ], soft: .12f),
        };
        return b.Of(color, Nature.Lumpy(new Without(body, mouth, .03f), .035f, 6));
    }

    /// <summary>Hair round the jaw that leaves the cheeks free and ends at a height.</summary>
    static Shape Whiskers(Shape jaw, float cheeks, float upTo)
    {
        var free = new Group([
            Egg(cheeks, .52f, .5f).At(0, -.05f, -.95f),
            new Block(new(3, 2, 3)).At(0, upTo, 0),
        ]);
        return new Without(jaw, free, .1f);
    }
}
