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

    Shape Part(Recipe recipe)
    {
        var position = GetPosition(recipe);
        var body = Body(recipe);
        var turn = recipe.Number("turn", 0) + (recipe.Has("faces") ? Pose.TurnOf(recipe.Name) : 0);
        return body.At(position, recipe.Number("lean", 0), turn, recipe.Number("roll", 0), recipe.Number("scale", 1));
    }

    static Vector3 GetPosition(Recipe recipe)
    {
        if (recipe.Words.FirstOrDefault(w => w.Contains(',')) is not { } text)
            return default;
        return recipe.Numbers(text) switch
        {
            [var x, var z] => new(x, 0, z),
            [var x, var y, var z] => new(x, y, z),
            _ => throw recipe.Fault("a place is x,z or x,y,z"),
        };
    }

    Shape Body(Recipe recipe)
    {
        var material = recipe.Word(0);
        var size = recipe.Words.FirstOrDefault(w => w.Contains('x') && (char.IsAsciiDigit(w[0]) || w[0] == '.'))
            is { } s
            ? recipe.Numbers(s)
            : [1, 1, 1];
        var size3 = new Vector3(size[0], size.Length > 2 ? size[1] : size[0], size[^1]);
        if (Buildings.Make(this, recipe, size3) is { } building)
            return building;
        if (Nature.Make(this, recipe, size3) is { } plant)
            return plant;
        if (Things.Make(this, recipe, size3) is { } thing)
            return thing;
        if (Towns.Make(this, recipe) is { } town)
            return town;
        if (Arenas.Make(this, recipe) is { } arena)
            return arena;
        if (Ships.Make(this, recipe) is { } ship)
            return ship;
        if (Crossings.Make(this, recipe) is { } crossing)
            return crossing;
        if (People.Make(this, recipe) is { } person)
            return person;
        return recipe.Painter switch
        {
            "group" => Group(recipe),
            // Pass on the name, because the figure looks in the direction that the name of the finished sprite says.
            "use" => Group(
                (models(material) ?? throw recipe.Fault($"there is no model \"{material}\"")).ForSprite(recipe.Name)
            ),
            "arch" => Of(
                material,
                new Difference(
                    new Block(size3, .02f),
                    Opening(recipe.Number("wide", size3.X * .6f), recipe.Number("high", size3.Y * .8f), size3.Z * 2)
                )
            ),
            "bust" => Busts.Make(this, models(material) ?? recipe, recipe.Text("trim", "red")),
            "head" => models(material) is { } hero
                ? Busts.Make(this, hero, hero.Text("cloth", "red"), alone: true)
                : throw recipe.Fault($"nobody is called \"{material}\""),
            "block" => Of(material, new Block(size3, recipe.Number("round", .02f))),
            "cone" => Of(
                material,
                new Cone(
                    recipe.Number("r", .5f),
                    recipe.Number("top", recipe.Number("r", .5f)),
                    recipe.Number("h", 1),
                    recipe.Number("round", 0)
                )
            ),
            "ball" => Of(material, new Ball(size3 / 2)),
            "gable" => Of(material, new Gable(size3)),
            "pyramid" => Of(material, new Pyramid(size3)),
            "ring" => Of(
                material,
                new Ring(recipe.Number("r", .5f), recipe.Number("thick", .1f), recipe.Number("tall", 1))
            ),
            _ => throw recipe.Fault($"a model has no part \"{recipe.Painter}\""),
        };
    }
}
