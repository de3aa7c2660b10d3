using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// A whole town: houses in rings round its middle, a street to the gate, and a wall if it has one.
/// <see cref="Placing"/> explains the measures.
/// </summary>
static class Towns
{
    const int WallSides = 8;

    /// <summary>
    /// Direction of the gate, in degrees. It faces the lower right of the picture, where it is seen best.
    /// </summary>
    const float GateAngle = 180;

    /// <summary>Distance between two rings of houses.</summary>
    const float RingSpacing = 1.36f;

    /// <summary>Distance between the middles of neighbouring houses in a ring.</summary>
    const float HouseSpacing = 1.62f;

    /// <summary>Half the width of the street to the gate.</summary>
    const float StreetHalfWidth = .75f;

    /// <summary>
    /// Returns a town; null for any other recipe. Recipe: town r=RADIUS [room=1.6] [walls=stone|palisade|none]
    /// [high=1.2] [roofs=tile,slate] [ground=earth] [houses=plaster] [timber].
    /// </summary>
    public static Shape? Make(ModelBuilder model, Recipe recipe) =>
        recipe.Painter == "town" ? Town(model, recipe) : null;

    static Shape Town(ModelBuilder model, Recipe recipe)
    {
        var radius = recipe.Number("r", 4);
        var freeRadius = recipe.Number("room", 1.6f);
        var roofs = recipe.Text("roofs", "tile").Split(',');
        var ground = recipe.Text("ground", "earth");
        var houses = recipe.Text("houses", "plaster");
        var timber = recipe.Has("timber");
        var parts = new List<Shape>();
        if (ground != "none")
            parts.Add(model.Of(ground, new Cone(radius * 1.02f, radius * 1.02f, .04f)).Turned(turn: 22.5f));
        var seed = 0;
        for (var ringRadius = freeRadius + .55f; ringRadius < radius - .5f; ringRadius += RingSpacing)
        {
            var count = (int)(MathF.Tau * ringRadius / HouseSpacing);
            for (var i = 0; i < count; i++)
            {
                seed += 5;
                var angle = (i + .5f) * 360 / count + ringRadius * 20;
                var streetDistance = MathF.Abs(NormalizeAngle(angle - GateAngle)) * MathF.PI / 180 * ringRadius;
                if (streetDistance < StreetHalfWidth)
                    continue;
                var position = GetPosition(angle, ringRadius + (model.Chance(seed) - .5f) * .2f);
                if (model.Chance(seed + 1) < .1f)
                {
                    parts.Add(Plant(model, "tree", position, .9f + model.Chance(seed + 2) * .5f));
                    continue;
                }
                var size = new Vector3(
                    .72f + model.Chance(seed + 2) * .16f,
                    .55f + model.Chance(seed + 3) * .5f,
                    .95f + model.Chance(seed + 4) * .25f
                );
                var roof = roofs[(int)(model.Chance(seed + 3) * 97) % roofs.Length];
                parts.Add(House(model, size, roof, houses, timber).At(position, turn: angle + 90));
            }
        }
        var walls = recipe.Text("walls", "stone");
        if (walls != "none")
            AddTownWall(model, parts, radius, walls, recipe.Number("high", 1.2f), roofs[0]);
        return new Group(parts);
    }

    static void AddTownWall(
        ModelBuilder model,
        List<Shape> parts,
        float radius,
        string walls,
        float height,
        string roof
    )
    {
        var sideLength = 2 * radius * MathF.Tan(MathF.PI / WallSides);
        var cornerRadius = radius / MathF.Cos(MathF.PI / WallSides);
        for (var i = 0; i < WallSides; i++)
        {
            var angle = i * 360f / WallSides;
            var isGate = MathF.Abs(NormalizeAngle(angle - GateAngle)) < 1;
            if (walls == "palisade")
            {
                if (!isGate)
                    parts.Add(
                        Buildings
                            .Make(model, Part("palisade", ("h", height)), new(sideLength, 1, 1))!
                            .At(GetPosition(angle, radius), turn: angle)
                    );
                else
                    foreach (var side in new[] { -1f, 1f })
                        parts.Add(model.Of("beam", new Cone(.2f, .18f, height * 1.7f), side * .8f, 0, -radius));
                continue;
            }
            var section = isGate
                ? Buildings.Make(model, Part("gate", ("h", height * 1.25f), ("walls", walls)), Vector3.One)!
                : Buildings.Make(model, Part("wall", ("walls", walls)), new(sideLength, height, .4f))!;
            parts.Add(section.At(GetPosition(angle, radius), turn: angle));
            var tower = Part(
                "tower",
                ("r", .36f + height * .08f),
                ("h", height * 1.45f),
                ("walls", walls),
                ("roof", height > 1.4f ? roof : "")
            );
            parts.Add(
                Buildings.Make(model, tower, Vector3.One)!.At(GetPosition(angle + 180f / WallSides, cornerRadius))
            );
        }
    }

    static Shape House(ModelBuilder model, Vector3 size, string roof, string walls, bool timber)
    {
        var part = Part("house", ("roof", roof), ("walls", walls), ("steep", .75f));
        if (timber)
            part.Words.Add("timber");
        return Buildings.Make(model, part, size)!;
    }

    static Shape Plant(ModelBuilder model, string kind, Vector3 position, float height) =>
        Nature.Make(model, Part(kind, ("h", height)), Vector3.One)!.At(position);

    static Recipe Part(string painter, params (string Key, object Value)[] options) =>
        new()
        {
            Painter = painter,
            Options = options.ToDictionary(o => o.Key, o => FormattableString.Invariant($"{o.Value}")),
        };

    /// <summary>
    /// Returns the place at an angle and distance from the middle of the town. 0 degrees lies along z.
    /// </summary>
    static Vector3 GetPosition(float angle, float distance) =>
        new(MathF.Sin(angle * MathF.PI / 180) * distance, 0, MathF.Cos(angle * MathF.PI / 180) * distance);

    static float NormalizeAngle(float angle) => angle - 360 * MathF.Round(angle / 360);
}
