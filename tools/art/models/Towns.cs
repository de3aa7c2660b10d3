using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>A whole town: houses in rings round its middle, a street to the gate, and a wall if it has one.</summary>
static class Towns
{
    const int Sides = 8;

    /// <summary>
    /// Direction of the gate, in degrees. It faces the lower left of the picture, where it is seen best.
    /// </summary>
    const float Gate = 180;

    /// <summary>
    /// Returns a town; null for any other recipe. Recipe: town r=RADIUS [room=1.6] [walls=stone|palisade|none]
    /// [high=1.2] [roofs=tile,slate] [ground=earth] [houses=plaster] [timber].
    /// </summary>
    public static Shape? Make(ModelBuilder b, Recipe r) => r.Painter == "town" ? Town(b, r) : null;

    static Shape Town(ModelBuilder b, Recipe r)
    {
        var radius = r.Number("r", 4);
        var room = r.Number("room", 1.6f);
        var roofs = r.Text("roofs", "tile").Split(',');
        var ground = r.Text("ground", "earth");
        var houses = r.Text("houses", "plaster");
        var timber = r.Has("timber");
        var parts = new List<Shape>();
        if (ground != "none")
            parts.Add(b.Of(ground, new Cone(radius * 1.02f, radius * 1.02f, .04f)).Turned(turn: 22.5f));
        var place = 0;
        for (var ring = room + .55f; ring < radius - .5f; ring += 1.36f)
        {
            var count = (int)(MathF.Tau * ring / 1.62f);
            for (var i = 0; i < count; i++)
            {
                place += 5;
                var angle = (i + .5f) * 360 / count + ring * 20;
                var toGate = MathF.Abs(Turned(angle - Gate)) * MathF.PI / 180 * ring;
                if (toGate < .75f)
                    continue;
                var at = At(angle, ring + (b.Chance(place) - .5f) * .2f);
                if (b.Chance(place + 1) < .1f)
                {
                    parts.Add(Plant(b, "tree", at, .9f + b.Chance(place + 2) * .5f));
                    continue;
                }
                var size = new Vector3(
                    .72f + b.Chance(place + 2) * .16f,
                    .55f + b.Chance(place + 3) * .5f,
                    .95f + b.Chance(place + 4) * .25f
                );
                var roof = roofs[(int)(b.Chance(place + 3) * 97) % roofs.Length];
                parts.Add(House(b, size, roof, houses, timber).At(at, turn: angle + 90));
            }
        }
        var walls = r.Text("walls", "stone");
        if (walls != "none")
            AddTownWall(b, parts, radius, walls, r.Number("high", 1.2f), roofs[0]);
        return new Group(parts);
    }

    static void AddTownWall(ModelBuilder b, List<Shape> parts, float radius, string walls, float high, string roof)
    {
        var wide = 2 * radius * MathF.Tan(MathF.PI / Sides);
        var corner = radius / MathF.Cos(MathF.PI / Sides);
        for (var i = 0; i < Sides; i++)
        {
            var angle = i * 360f / Sides;
            var gate = MathF.Abs(Turned(angle - Gate)) < 1;
            if (walls == "palisade")
            {
                if (!gate)
                    parts.Add(
                        Buildings
                            .Make(b, Part("palisade", ("h", high)), new(wide, 1, 1))!
                            .At(At(angle, radius), turn: angle)
                    );
                else
                    foreach (var side in new[] { -1f, 1f })
                        parts.Add(b.Of("beam", new Cone(.2f, .18f, high * 1.7f), side * .8f, 0, -radius));
                continue;
            }
            var between = gate
                ? Buildings.Make(b, Part("gate", ("h", high * 1.25f), ("walls", walls)), Vector3.One)!
                : Buildings.Make(b, Part("wall", ("walls", walls)), new(wide, high, .4f))!;
            parts.Add(between.At(At(angle, radius), turn: angle));
            var tower = Part(
                "tower",
                ("r", .36f + high * .08f),
                ("h", high * 1.45f),
                ("walls", walls),
                ("roof", high > 1.4f ? roof : "")
            );
            parts.Add(Buildings.Make(b, tower, Vector3.One)!.At(At(angle + 180f / Sides, corner)));
        }
    }

    static Shape House(ModelBuilder b, Vector3 size, string roof, string walls, bool timber)
    {
        var part = Part("house", ("roof", roof), ("walls", walls), ("steep", .75f));
        if (timber)
            part.Words.Add("timber");
        return Buildings.Make(b, part, size)!;
    }

    static Shape Plant(ModelBuilder b, string kind, Vector3 at, float high) =>
        Nature.Make(b, Part(kind, ("h", high)), Vector3.One)!.At(at);

    static Recipe Part(string painter, params (string Key, object Value)[] options) =>
        new()
        {
            Painter = painter,
            Options = options.ToDictionary(o => o.Key, o => FormattableString.Invariant($"{o.Value}")),
        };

    /// <summary>
    /// Returns the place at an angle and distance from the middle of the town. 0 degrees lies along z.
    /// </summary>
    static Vector3 At(float angle, float away) =>
        new(MathF.Sin(angle * MathF.PI / 180) * away, 0, MathF.Cos(angle * MathF.PI / 180) * away);

    static float Turned(float angle) => angle - 360 * MathF.Round(angle / 360);
}
