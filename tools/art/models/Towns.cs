using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>A whole town: houses in rings round its middle, a street to the gate, and a wall if it has one.</summary>
static class Towns
{
    const int Sides = 8;
    /// <summary>Towards the viewer's lower left, where the gate is best seen.</summary>
    const float Gate = 180;

    /// <summary>town r=RADIUS [room=1.6] [walls=stone|palisade|none] [high=1.2] [roofs=tile,slate] [ground=earth] [houses=plaster] [timber]</summary>
    public static Shape? Make(ModelBuilder b, Recipe r) => r.Painter != "town" ? null :
        Town(b, r.Number("r", 4), r.Number("room", 1.6f), r.Text("walls", "stone"), r.Number("high", 1.2f), r.Text("roofs", "tile").Split(','), r.Text("ground", "earth"), r.Text("houses", "plaster"), r.Has("timber"));

    static Shape Town(ModelBuilder b, float radius, float room, string walls, float high, string[] roofs, string ground, string houses, bool timber)
    {
        var parts = new List<Shape>();
        if (ground != "none") parts.Add(new Placed(b.Of(ground, new Cone(radius * 1.02f, radius * 1.02f, .04f)), default, new(0, 22.5f, 0)));
        var place = 0;
        for (var ring = room + .55f; ring < radius - .5f; ring += 1.36f)
        {
            var count = (int)(MathF.Tau * ring / 1.62f);
            for (var i = 0; i < count; i++)
            {
                place += 5;
                var angle = (i + .5f) * 360 / count + ring * 20;
                var toGate = MathF.Abs(Turned(angle - Gate)) * MathF.PI / 180 * ring;
                if (toGate < .75f) continue;
                var at = At(angle, ring + (b.Chance(place) - .5f) * .2f);
                if (b.Chance(place + 1) < .1f)
                {
                    parts.Add(Grown(b, "tree", at, .9f + b.Chance(place + 2) * .5f));
                    continue;
                }
                var size = new Vector3(.72f + b.Chance(place + 2) * .16f, .55f + b.Chance(place + 3) * .5f, .95f + b.Chance(place + 4) * .25f);
                parts.Add(new Placed(Building(b, "house", size, roofs[(int)(b.Chance(place + 3) * 97) % roofs.Length], houses, timber), at, new(0, angle + 90, 0)));
            }
        }
        if (walls != "none") Around(b, parts, radius, walls, high, roofs[0]);
        return new Group(parts);
    }

    static void Around(ModelBuilder b, List<Shape> parts, float radius, string walls, float high, string roof)
    {
        var wide = 2 * radius * MathF.Tan(MathF.PI / Sides);
        var corner = radius / MathF.Cos(MathF.PI / Sides);
        for (var i = 0; i < Sides; i++)
        {
            var angle = i * 360f / Sides;
            var gate = MathF.Abs(Turned(angle - Gate)) < 1;
            if (walls == "palisade")
            {
                if (!gate) parts.Add(new Placed(Buildings.Make(b, Part("palisade", ("h", high)), new(wide, 1, 1))!, At(angle, radius), new(0, angle, 0)));
                else
                    foreach (var side in new[] { -1f, 1f }) parts.Add(b.Of("beam", new Cone(.2f, .18f, high * 1.7f), side * .8f, 0, -radius));
                continue;
            }
            parts.Add(new Placed(gate ? Buildings.Make(b, Part("gate", ("h", high * 1.25f), ("walls", walls)), Vector3.One)! : Buildings.Make(b, Part("wall", ("walls", walls)), new(wide, high, .4f))!, At(angle, radius), new(0, angle, 0)));
            parts.Add(new Placed(Buildings.Make(b, Part("tower", ("r", .36f + high * .08f), ("h", high * 1.45f), ("walls", walls), ("roof", high > 1.4f ? roof : "")), Vector3.One)!, At(angle + 180f / Sides, corner)));
        }
    }

    static Shape Building(ModelBuilder b, string kind, Vector3 size, string roof, string walls, bool timber)
    {
        var part = Part(kind, ("roof", roof), ("walls", walls), ("steep", .75f));
        if (timber) part.Words.Add("timber");
        return Buildings.Make(b, part, size)!;
    }

    static Shape Grown(ModelBuilder b, string kind, Vector3 at, float high) => new Placed(Nature.Make(b, Part(kind, ("h", high)), Vector3.One)!, at);

    static Recipe Part(string painter, params (string Key, object Value)[] options) =>
        new() { Painter = painter, Options = options.ToDictionary(o => o.Key, o => FormattableString.Invariant($"{o.Value}")) };

    /// <summary>0 degrees lie along z.</summary>
    static Vector3 At(float angle, float away) => new(MathF.Sin(angle * MathF.PI / 180) * away, 0, MathF.Cos(angle * MathF.PI / 180) * away);

    static float Turned(float angle) => angle - 360 * MathF.Round(angle / 360);
}
