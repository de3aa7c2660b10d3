using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// Heads and shoulders of heroes. The middle of the head is the origin, the face looks along -z, and the head is a
/// little over 2 high. Most features that a recipe doesn't set are chosen at random from the hero's name, so that
/// heroes look different. <see cref="Placing"/> explains the measures.
/// </summary>
static class Busts
{
    static readonly string[] helmets =
    [
        "none",
        "barbute",
        "kettle",
        "great",
        "sallet",
        "nasal",
        "hood",
        "crown",
        "circlet",
        "turban",
        "plumed",
        "cap",
    ];
    static readonly string[] hairs = ["short", "long", "bun", "swept", "bald", "braids", "curls"];
    static readonly string[] womensHairs = ["long", "bun", "braids", "curls"];
    static readonly string[] beards = ["none", "short", "full", "goatee", "long", "moustache"];
    static readonly string[] armours = ["plate", "mail", "leather", "robe", "scale", "fur"];
    static readonly string[] metals = ["steel", "darksteel", "bronze", "iron"];
    static readonly string[] irises = ["#5A3A1E", "#4A7488", "#4E7A52", "#7C8E9A", "#8A6A2E"];
    static readonly string[] hairColors = ["#2A211C", "#4A3222", "#7A4A24", "#A8762E", "#763A20", "#9A9690", "#BC975C"];

    /// <summary>Returns the head and shoulders of the hero whom a recipe describes.</summary>
    /// <param name="viewer">Angle from which the hero is seen, in degrees.</param>
    /// <param name="alone">Whether to make only the head, for a small figure that has a body of its own.</param>
    public static Shape Make(ModelBuilder model, Recipe recipe, string trim, float viewer = 0, bool alone = false)
    {
        if (recipe.Text("face") == "stranger")
            return Stranger(model, trim);
        string Pick(string key, string[] all, int seed) =>
            recipe.Text(key, all[(int)(model.Chance(seed) * all.Length * .9999f)]);
        var isWoman = recipe.Text("face", model.Chance(1) < .4f ? "woman" : "man") == "woman";
        var skin = "skin:" + recipe.Text("skin", ((int)(model.Chance(2) * 5)).ToString());
        var hair = "hair:" + recipe.Text("haircolor", hairColors[(int)(model.Chance(3) * hairColors.Length * .999f)]);
        var helmet = Pick("helmet", helmets, 4);
        var metal = recipe.Text("metal", metals[(int)(model.Chance(5) * 3.99f)]);
        var showsHair = helmet is "none" or "crown" or "circlet" or "wreath" or "hood";
        var showsEars = helmet is not ("nasal" or "hood" or "barbute" or "wolf");

        var hairCut = Pick("hair", isWoman ? womensHairs : hairs, 8);
        if (showsHair && hairCut is "long" or "braids")
            showsEars = false;
        // Curls and buns would stick out through a close-fitting helmet.
        if (!showsHair && hairCut is "curls" or "bun")
            hairCut = "long";
        if (helmet == "hood")
            hairCut = isWoman ? "tucked" : "bald";

        // Turn only the head towards the viewer. The shoulders stay turned away.
        var headTurn = viewer * .3f;
        var features = Features.Of(recipe, isWoman, model.Chance);
        var mark = recipe.Text("mark", "none");
        var face = new Faces(
            model,
            features,
            new Complexion(
                features,
                mark,
                model.MaterialOf(trim).Color,
                model.MaterialOf(hair).Color,
                bald: hairCut == "bald" && showsHair
            ),
            viewer - headTurn
        );
        var head = new List<Shape> { new Helmets(model, metal, trim).Make(helmet) };
        var hairAndBeard = new List<Shape>();
        if (helmet is not ("great" or "winged"))
        {
            var iris = skin is "skin:0" or "skin:1"
                ? irises[(int)(model.Chance(6) * irises.Length * .999f)]
                : irises[0];
            head.Add(face.Make(skin, hair, iris, showsEars));
            head.Add(Mark(model, mark, trim));
            var beard = Pick("beard", beards, 9);
            // A long beard would be visible from behind, because this head has no chest in front of it.
            if (alone && beard == "long")
                beard = "full";
            if (!isWoman)
                hairAndBeard.Add(
                    Hairs.Beard(model, helmet == "barbute" && beard != "none" ? "goatee" : beard, hair, face.Mouth)
                );
            var hairShape = helmet is "turban" or "wolf" or "barbute"
                ? Nothing
                : Hairs.Hair(model, hairCut, hair, showsHair);
            hairAndBeard.Add(helmet == "circlet" ? new Difference(hairShape, Helmets.Pressed) : hairShape);
        }
        // Cut off the neck where the body's collar begins. Hair and beard stay whole, because they fall over the
        // collar.
        if (alone)
            return face.TiltHead(
                new Group([new Difference(new Group(head), new Block(new(4, 2, 4)).At(0, -3.2f, 0)), .. hairAndBeard]),
                turn: -headTurn
            );
        return new Group([
            face.TiltHead(new Group([.. head, .. hairAndBeard]), turn: -headTurn),
            new Armours(model, metal, trim, features.Build.Shoulders).Make(Pick("armour", armours, 7)).At(0, .42f, 0),
            new CarriedObjects(model, metal, trim).Make(
                recipe.Text("with", "none"),
                features.Build.Shoulders,
                left: recipe.Text("side", model.Chance(20) < .5f ? "right" : "left") == "left",
                viewer
            ),
        ]);
    }

    /// <summary>Returns the bust of an unknown person: under the hood there is only darkness.</summary>
    static Shape Stranger(ModelBuilder model, string trim) =>
        new Group([
            new Armours(model, "iron", trim, wide: 1).Make("robe").At(0, .42f, 0),
            new Helmets(model, "iron", trim).Make("hood"),
            model.Of("dark", Egg(.88f, 1.4f, .84f).At(0, -.4f, .1f)),
        ]);

    /// <summary>Returns what a hero wears on the face, such as glasses or an eye patch.</summary>
    static Shape Mark(ModelBuilder model, string kind, string trim) =>
        kind switch
        {
            "none" => Nothing,
            "patch" => model.Of(
                "darkleather",
                new Group([
                    Egg(.2f, .2f, .07f).At(-.315f, -.04f, -.87f, turn: 18),
                    new Rod(new(-.2f, .1f, -.94f), new(.62f, .56f, -.62f), .025f),
                    new Rod(new(-.45f, .02f, -.82f), new(-.86f, -.1f, -.1f), .025f),
                ])
            ),
            "blindfold" => model.Of(
                "cloth:" + trim,
                new Intersection(
                    new Shell(Egg(.88f, .95f, 1.13f).At(0, .15f, .12f), .08f),
                    new Block(new(4, .34f, 4), .02f).At(0, -.2f, 0)
                )
            ),
            "glasses" => model.Of(
                "gold",
                new Group([
                    new Mirrored(new Ring(.2f, .022f).At(.31f, -.07f, -.97f, lean: 90, turn: -12)),
                    new Rod(new(-.12f, -.03f, -1.03f), new(.12f, -.03f, -1.03f), .02f),
                    new Mirrored(new Rod(new(.5f, -.04f, -.93f), new(.86f, -.02f, .05f), .018f)),
                ])
            ),
            "earrings" => model.Of("gold", new Mirrored(new Ring(.13f, .03f).At(.9f, -.52f, .08f, lean: 90, turn: 70))),
            "scar" or "paint" or "stripe" or "freckles" => Nothing, // painted on the skin by Complexion
            _ => throw new ArgumentException($"no face has a \"{kind}\""),
        };
}
