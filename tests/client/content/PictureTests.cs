/*
 * Takes recipe text through the stages of the art tool: RecipeBook reads it and matches patterns,
 * Art draws it, and Baker writes files that the engine loads back as sprites. Each test passes its
 * recipes to Book, which stores them in a temporary folder. xUnit creates a new instance for each
 * test, so each has its own folder and a freshly booted engine, which Dispose closes again.
 */
using System.Numerics;
using ArtTool;
using ArtTool.Recipes;
using Engine;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>Tests that the recipes in a file become sprites in the game.</summary>
public sealed class PictureTests : ErrorWatch
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public PictureTests() => GameLoop.Boot(new EngineOptions());

    /// <summary>
    /// The engine is closed before the folder goes, because the baking test registers a source of
    /// assets inside that folder.
    /// </summary>
    public override void Dispose()
    {
        GameLoop.Close();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>
    /// Each call replaces test.art and starts a new book, so a later call in the same test knows
    /// nothing of the earlier recipes.
    /// </summary>
    RecipeBook Book(string text)
    {
        var file = Path.Combine(folder, "test.art");
        File.WriteAllText(file, text);
        var book = new RecipeBook();
        book.Read(file);
        return book;
    }

    /// <summary>
    /// Single makes the test fail if the name has no picture or more than one. Splitting at white
    /// space and joining again turns recipes of several lines, such as that of Soldier*, into one
    /// line that can be compared.
    /// </summary>
    static string RecipeOf(RecipeBook book, string name) =>
        string.Join(
            ' ',
            book.Targets.Values.SelectMany(book.Pictures)
                .Single(p => p.Name == name)
                .Recipe.ToString()
                .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
        );

    [Theory]
    [InlineData("UI_Build_Wall", "badge stone-wall")]
    [InlineData("UI_Build_Gate", "badge castle")]
    [InlineData("UI_Other", "icon cog")]
    [InlineData("Chest3", "icon chest gold q3")]
    [InlineData("Soldier25", "model person hat=gold spear")]
    [InlineData("Soldier21", "model person hat=wood")]
    public void A_picture_uses_its_own_recipe_or_that_of_a_matching_pattern(string name, string recipe)
    {
        // UI_Build_Gate matches two patterns and gets the narrower one, while UI_Build_Wall has a
        // recipe of its own. Chest3 takes the third choice, gold, and its q# becomes q3. For
        // soldiers the second digit decides: 5 in Soldier25 picks the fifth hat, gold, and reaches
        // the 4 that the spear needs, but 1 in Soldier21 gives wood and no spear.
        var book = Book(
            """
            names UI_{Build_Gate,Other}
            names Soldier2{1-5}
            names Chest{1-3}
            UI_*          icon cog
            UI_Build_*    badge castle
            UI_Build_Wall badge stone-wall
            Chest*        icon chest wood|iron|gold@1 q#
            Soldier*      model
              person hat=wood|wood|wood|iron|gold@2
              spear from=4@2
            """
        );
        Assert.Equal(recipe, RecipeOf(book, name));
    }

    [Fact]
    public void Each_language_has_its_own_words_in_pictures()
    {
        var book = Book("into Languages/*/Words/ each\nWon word @Won gold\nCoin icon coin");
        book.AddLanguages(["Germany", "Spain"], (language, key) => $"{key} in {language}");
        Assert.Equal(
            [
                "Languages/Germany/Words Coin icon coin",
                "Languages/Germany/Words Won word Won in Germany gold",
                "Languages/Spain/Words Coin icon coin",
                "Languages/Spain/Words Won word Won in Spain gold",
            ],
            book.Targets.Values.Where(static target => target.Path.Length > 0)
                .SelectMany(target =>
                    book.Pictures(target)
                        .Select(picture =>
                            $"{target.Path} {picture.Name} {picture.Recipe.Painter} {string.Join(' ', picture.Recipe.Words)}"
                        )
                )
                .Where(static picture => picture.StartsWith("Languages"))
                .Order()
        );
    }

    [Fact]
    public void A_size_may_begin_with_a_dot()
    {
        // The two models differ only in how they write one half, so equal pixels prove that both
        // forms are read as the same size.
        var book = Book(
            """
            Dot  model size=20x20 tall=2 shadow=0
              block #FF0000 0,0 .5x1x.5
            Zero model size=20x20 tall=2 shadow=0
              block #FF0000 0,0 0.5x1x0.5
            """
        );
        var art = Painters(book);
        byte[] PixelsOf(string name) => art.Draw(book.FindModel(name)!).Pixels.Bytes;
        Assert.Equal(PixelsOf("Zero"), PixelsOf("Dot"));
    }

    /// <summary>A published game stores fully opaque pictures as JPEG files, which take much less space.</summary>
    [Fact]
    public void Painted_views_are_fully_opaque()
    {
        var view = Painters(Book("")).Draw(Recipe.Read("scene dawn size=160x90 seed=7", file: "", line: 1)).Pixels;
        Assert.All(view.Pixels, static pixel => Assert.Equal(byte.MaxValue, pixel.Alpha));
    }

    /// <summary>
    /// The theme is an empty file and defines no colours, so the blocks drawn through this helper
    /// give theirs as hex values.
    /// </summary>
    Art Painters(RecipeBook book)
    {
        var theme = Path.Combine(folder, "theme.ui");
        File.WriteAllText(theme, "");
        return new(Palette.Read(theme), Shapes.Read(folder), book.FindModel, folder);
    }

    [Fact]
    public void Sprites_reach_the_game_as_they_were_drawn()
    {
        var theme = Path.Combine(folder, "theme.ui");
        File.WriteAllText(theme, "color red #FF0000\ncolor sea #204060\n");
        var data = Path.Combine(folder, "data");
        // Every run writes to the same data folder. The argument known is the result of an earlier
        // run, or empty for the first one, and any reported error fails the test.
        Dictionary<string, string> Bake(string recipes, Dictionary<string, string> known) =>
            new Baker(Book(recipes), Palette.Read(theme), Shapes.Read(folder), folder, data).Bake(known, e =>
                Assert.Fail(e.Message)
            );

        var first = Bake("into Sheet\nRed flat red\nHalf flat sea/50\ninto Single/ each\nOne flat sea", []);
        Assets.AddSource(new FolderSource(data));
        Sprite red = Assets.Load<Sprite>("Sheet/Red")!;
        Sprite half = Assets.Load<Sprite>("Sheet/Half")!;
        Assert.Equal((new Vector4(2, 2, 2, 2), 200f), (red.Border, red.PixelsPerUnit));
        // Area is the sprite's place in the sheet that Red and Half share. An offset of 3 steps
        // over the border of 2 pixels, into the fill.
        Assert.Equal(new Color32(255, 0, 0), red.Texture.Get((int)red.Area.X + 3, (int)red.Area.Y + 3).ToColor32());
        // Half of 255 is 127.5, so the tolerance accepts an alpha from 127 to 129.
        Assert.Equal(0x80, half.Texture.Get((int)half.Area.X + 3, (int)half.Area.Y + 3).ToColor32().A, 1.0);

        // Only changed pictures are written again, and pictures that are no longer listed are deleted.
        var single = Path.Combine(data, "Single/One.qoi");
        // This marker survives only if the second run leaves the file alone. One has the same
        // recipe in both runs, Two is new, and Sheet has no recipes left.
        File.WriteAllText(single, "left alone");
        Bake("into Single/ each\nOne flat sea\nTwo flat red", first);
        Assert.Equal("left alone", File.ReadAllText(single));
        Assert.True(File.Exists(Path.Combine(data, "Single/Two.qoi")));
        Assert.False(File.Exists(Path.Combine(data, "Sheet.qoi")));
    }
}
