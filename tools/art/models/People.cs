using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>Small townsmen, soldiers and horses, as they are seen from far away. They look along -z.</summary>
static class People
{
    /// <param name="Step">-1 to 1: which leg is in front.</param>
    /// <param name="Arm">How far the right arm is raised, up to 1.</param>
    internal sealed record Dress(string Shirt, string Legs, string Skin, string Hat, string Hold = "", float Step = 0, string Shield = "", float Arm = 0);

    public static Shape? Make(ModelBuilder b, Recipe r)
    {
        var dress = new Dress(r.Text("shirt", "cloth:red"), r.Text("legs", "darkleather"), "skin:" + r.Count("skin", 1), r.Text("hat", "hair:wood"), r.Text("hold", ""), r.Number("step", 0), r.Text("shield", ""), r.Number("arm", 0));
        return r.Painter switch
        {
            "person" => Person(b, dress),
            "horse" => Horse(b, r.Text("coat", "leather"), r.Text("cloth", ""), dress.Step),
            "rider" => new Group([Horse(b, r.Text("coat", "leather"), r.Text("cloth", "red"), dress.Step), new Placed(Person(b, dress with { Step = 0 }, true), new(0, .5f, .02f))]),
            _ => null,
        };
    }

    public static Shape Person(ModelBuilder b, Dress d, bool sits = false)
    {
        var swing = d.Step * .2f;
        var hand = Vector3.Lerp(new(.24f, .48f, -.1f - swing), new(.26f, .98f, -.14f), d.Arm);
        var parts = new List<Shape>
        {
            b.Of(d.Shirt, new Group([new Placed(new Cone(.17f, .12f, .42f), new(0, .32f, 0)), new Placed(new Ball(new Vector3(.17f, .1f, .11f)), new(0, .7f, 0))], .08f)),
            b.Of(d.Shirt, new Rod(new(-.17f, .7f, 0), new(-.22f, .46f, -.06f + swing), .055f, .045f)),
            b.Of(d.Shirt, new Rod(new(.17f, .7f, 0), hand, .055f, .045f)),
            b.Of(d.Skin, new Ball(.115f), 0, .9f, 0),
            b.Of(d.Hat, new Both(new Ball(.13f), new Beyond(new Vector3(0, -1, -.5f), -.01f)), 0, .91f, .01f),
        };
        foreach (var side in new[] { -1, 1 })
            parts.Add(sits
                ? b.Of(d.Legs, new Group([new Rod(new(side * .1f, .38f, 0), new(side * .24f, .3f, -.12f), .08f, .07f), new Rod(new(side * .24f, .3f, -.12f), new(side * .25f, .04f, -.04f), .06f, .05f)]))
                : b.Of(d.Legs, new Rod(new(side * .08f, 0, side * swing), new(side * .07f, .42f, 0), .06f, .08f)));
        switch (d.Hold)
        {
            case "spear": parts.Add(new Group([b.Of("beam", new Rod(new(hand.X, .05f, hand.Z), new(hand.X, 1.5f, hand.Z), .018f)), b.Of("steel", new Cone(.04f, 0, .16f), hand.X, 1.5f, hand.Z)])); break;
            case "sword": parts.Add(b.Of("steel", new Rod(hand, hand + new Vector3(.06f, .42f, -.22f), .022f, .01f))); break;
            case "bow": parts.Add(b.Of("beam", new Group([new Rod(hand + new Vector3(0, -.34f, .06f), hand + new Vector3(0, 0, -.07f), .016f), new Rod(hand + new Vector3(0, .34f, .06f), hand + new Vector3(0, 0, -.07f), .016f)]))); break;
            // Raised it points up, else forward and down.
            case "hammer" or "hoe":
                var end = hand + Vector3.Lerp(new(0, -.12f, -.4f), new(0, .4f, .1f), d.Arm);
                parts.Add(b.Of("beam", new Rod(hand, end, .022f)));
                parts.Add(b.Of("steel", d.Hold == "hoe" ? new Rod(end, end + new Vector3(0, -.12f, -.05f), .04f, .02f) : new Rod(end - new Vector3(.09f, 0, 0), end + new Vector3(.09f, 0, 0), .05f)));
                break;
            case "basket": parts.Add(b.Of("straw", new Cone(.1f, .14f, .14f), 0, .44f, -.2f)); break;
            case "banner": parts.Add(new Placed(Things.Banner(b, "red", 1.7f), new(hand.X, .1f, hand.Z))); break;
        }
        if (d.Shield != "") parts.Add(new Placed(b.Of(d.Shield, new Cone(.19f, .17f, .04f)), new(-.3f, .54f, -.08f + swing), new(0, 0, 80)));
        return new Group(parts);
    }

    static Shape Horse(ModelBuilder b, string coat, string cloth, float step)
    {
        var body = new List<Shape>
        {
            new Placed(new Ball(new Vector3(.17f, .19f, .42f)), new(0, .72f, 0)),
            new Rod(new(0, .8f, -.32f), new(0, 1.16f, -.52f), .13f, .085f),
            new Rod(new(0, 1.17f, -.52f), new(0, 1.05f, -.78f), .085f, .055f),
        };
        for (var i = 0; i < 4; i++)
        {
            var (x, z) = (i % 2 == 0 ? -.1f : .1f, i < 2 ? -.28f : .28f);
            var reach = step * .2f * (i is 0 or 3 ? 1 : -1);
            body.Add(new Rod(new(x, .62f, z), new(x, .3f, z + reach * .6f), .075f, .045f));
            body.Add(new Rod(new(x, .3f, z + reach * .6f), new(x, .02f, z + reach), .045f, .04f));
        }
        var parts = new List<Shape>
        {
            b.Of(coat, new Group(body, .08f)),
            b.Of("dark", new Rod(new(0, .86f, .4f), new(0, .4f, .58f), .055f, .03f)),
            b.Of("dark", new Rod(new(0, 1.26f, -.46f), new(0, .92f, -.2f), .035f, .045f)),
        };
        if (cloth != "") parts.Add(b.Of("cloth:" + cloth, new Skin(new Placed(new Ball(new Vector3(.19f, .22f, .28f)), new(0, .73f, .02f)), .03f)));
        return new Group(parts);
    }
}
