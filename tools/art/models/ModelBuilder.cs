using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// The builder of a model from the lines of its recipe: WORD [material] x,z or x,y,z [size] [turn=degrees] [scale=1]. A
/// part with the word "faces" looks in the direction that the sprite's name says. Lines below a "group" move with it. A
/// person is one unit high. <see cref="Placing"/> explains the measures.
/// </summary>
sealed class ModelBuilder(Materials materials, Func<string, Recipe?> models)
{
    public int Seed { get; init; }

    public Shape Build(Recipe recipe) => Group(recipe);

    Group Group(Recipe recipe) => new(recipe.Parts.Select(Part));

    /// <summary>Returns a shape in a material.</summary>
    public Shape Of(string material, Shape body) => new Painted(body, materials[material]);

    public Shape Of(Material material, Shape body) => new Painted(body, materials.Add(material));

    public Shape Of(string material, Shape body, float x, float y, float z, float turn = 0) =>
        Of(material, body).At(x, y, z, turn: turn);

    public Material MaterialOf(string name) => materials.All[materials[name]];

    /// <summary>Returns a random number from 0 to 1 for this model. It is the same at every build.</summary>
    public float Chance(int seed) => Paint.Noise.Cell(Seed, seed);

    /// <summary>Returns the shape of a doorway or window with a round top.</summary>
    static Group Opening(float wide, float high, float deep) =>
        new([
            new Block(new(wide, high - wide / 2 + .1f, deep)).At(0, -.1f, 0),
            new Cone(wide / 2, wide / 2, deep).At(0, high - wide / 2, -deep / 2, lean: 90),
        ]);

    Shape Part(Recipe r)
    {
        var position = GetPosition(r);
        var body = Body(r);
        var turn = r.Number("turn", 0) + (r.Has("faces") ? Pose.TurnOf(r.Name) : 0);
        return body.At(position, r.Number("lean", 0), turn, r.Number("roll", 0), r.Number("scale", 1));
    }

    static Vector3 GetPosition(Recipe r)
    {
        if (r.Words.FirstOrDefault(w => w.Contains(',')) is not { } text)
            return default;
        return r.Numbers(text) switch
        {
            [var x, var z] => new(x, 0, z),
            [var x, var y, var z] => new(x, y, z),
            _ => throw r.Fault("a place is x,z or x,y,z"),
        };
    }

    Shape Body(Recipe r)
    {
        var material = r.Word(0);
        var size = r.Words.FirstOrDefault(w => w.Contains('x') && (char.IsAsciiDigit(w[0]) || w[0] == '.')) is { } s
            ? r.Numbers(s)
            : [1, 1, 1];
        var size3 = new Vector3(size[0], size.Length > 2 ? size[1] : size[0], size[^1]);
        if (Buildings.Make(this, r, size3) is { } building)
            return building;
        if (Nature.Make(this, r, size3) is { } plant)
            return plant;
        if (Things.Make(this, r, size3) is { } thing)
            return thing;
        if (Towns.Make(this, r) is { } town)
            return town;
        if (Arenas.Make(this, r) is { } arena)
            return arena;
        if (Ships.Make(this, r) is { } ship)
            return ship;
        if (Crossings.Make(this, r) is { } crossing)
            return crossing;
        if (People.Make(this, r) is { } person)
            return person;
        return r.Painter switch
        {
            "group" => Group(r),
            // Pass on the name, because the figure looks in the direction that the name of the finished sprite says.
            "use" => Group((models(material) ?? throw r.Fault($"there is no model \"{material}\"")).ForSprite(r.Name)),
            "arch" => Of(
                material,
                new Difference(
                    new Block(size3, .02f),
                    Opening(r.Number("wide", size3.X * .6f), r.Number("high", size3.Y * .8f), size3.Z * 2)
                )
            ),
            "bust" => Busts.Make(this, models(material) ?? r, r.Text("trim", "red")),
            "head" => models(material) is { } hero
                ? Busts.Make(this, hero, hero.Text("cloth", "red"), alone: true)
                : throw r.Fault($"nobody is called \"{material}\""),
            "block" => Of(material, new Block(size3, r.Number("round", .02f))),
            "cone" => Of(
                material,
                new Cone(
                    r.Number("r", .5f),
                    r.Number("top", r.Number("r", .5f)),
                    r.Number("h", 1),
                    r.Number("round", 0)
                )
            ),
            "ball" => Of(material, new Ball(size3 / 2)),
            "gable" => Of(material, new Gable(size3)),
            "pyramid" => Of(material, new Pyramid(size3)),
            "ring" => Of(material, new Ring(r.Number("r", .5f), r.Number("thick", .1f), r.Number("tall", 1))),
            _ => throw r.Fault($"a model has no part \"{r.Painter}\""),
        };
    }
}
