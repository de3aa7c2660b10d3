/*
 * Turns a recipe into a picture by looking up its painter's name in a table of functions. The
 * constructor creates the painters and fills the table once, and after that Draw only reads it.
 * Mistakes in a recipe leave Draw as the recipe's own fault, so that callers can report them and
 * go on.
 */
using ArtTool.Paint;
using ArtTool.Recipes;

namespace ArtTool;

/// <summary>
/// The painter of pictures from their recipes. The recipe's first word names the painter that is used.
/// </summary>
public sealed class Art
{
    /// <summary>
    /// Draw is called from several threads at once, so the table must not change after the
    /// constructor, and painters that keep state between calls must expect parallel use.
    /// </summary>
    readonly Dictionary<string, Func<Recipe, Picture>> painters;

    /// <param name="models">Returns the recipe of a named model, which other recipes can use as a part.</param>
    public Art(Palette colors, Shapes shapes, Func<string, Recipe?> models, string fontFolder)
    {
        // Painters that others build on come first: icons need the chrome, and scenes need the
        // model painter. Those kept in variables serve several entries, which then share one
        // object.
        var chrome = new Chrome(colors);
        var icons = new Icons(colors, shapes, chrome);
        var modelled = new Models.ModelPainter(colors, models);
        var letters = new Lettering(colors, shapes, fontFolder);
        var terrain = new Map.Terrain();
        var borders = new Map.Borders(colors);
        var atmosphere = new Atmosphere(colors);
        var scenes = new Land.Scenes(modelled);
        // Names are compared exactly, so "Icon" doesn't find "icon". Most entries are methods
        // bound to an object made here, while "realm" makes a new RealmMap for each drawing.
        painters = new(StringComparer.Ordinal)
        {
            ["panel"] = chrome.Panel,
            ["btn"] = chrome.Button,
            ["bar"] = chrome.Bar,
            ["fill"] = chrome.BarFill,
            ["rule"] = chrome.Rule,
            ["dot"] = chrome.Dot,
            ["frame"] = chrome.Frame,
            ["flat"] = chrome.Flat,
            ["shade"] = chrome.Shade,
            ["icon"] = icons.Icon,
            ["badge"] = icons.Badge,
            ["wheel"] = new Wheels(colors, chrome).Wheel,
            ["needle"] = new Wheels(colors, chrome).Needle,
            ["relief"] = icons.Relief,
            ["coin"] = new Coins(colors, shapes).Coin,
            ["model"] = modelled.Draw,
            ["bust"] = modelled.Bust,
            ["standard"] = new Standards(colors, shapes).Draw,
            ["paper"] = new Stationery(colors, shapes).Paper,
            ["seal"] = new Stationery(colors, shapes).Seal,
            ["logo"] = letters.Logo,
            ["word"] = letters.Word,
            ["tag"] = letters.Tag,
            ["digit"] = letters.Digit,
            ["mist"] = atmosphere.Mist,
            ["rays"] = atmosphere.Rays,
            ["burst"] = atmosphere.Burst,
            ["shaft"] = atmosphere.Shaft,
            ["bank"] = atmosphere.Bank,
            ["puff"] = atmosphere.Puff,
            ["glow"] = atmosphere.Glow,
            ["bird"] = atmosphere.Bird,
            ["terrain"] = terrain.Draw,
            ["variation"] = terrain.Variation,
            ["border"] = borders.Draw,
            ["mark"] = borders.Mark,
            ["peak"] = Map.Peaks.Draw,
            ["dome"] = Map.Domes.Dome,
            ["haze"] = Map.Domes.Haze,
            ["cityground"] = new Map.CityGround(modelled).Draw,
            ["ring"] = atmosphere.Ring,
            ["emoji"] = new Emoji(colors).Draw,
            ["realm"] = static recipe => new Map.RealmMap().Draw(recipe),
            ["scene"] = scenes.Draw,
            ["room"] = new Land.Rooms(colors, modelled, scenes.Draw).Draw,
            ["hero"] = new Cards(colors, modelled, shapes, icons).Hero,
        };
    }

    public Picture Draw(Recipe recipe)
    {
        // An unknown name is a mistake in the recipe and not in the program, so it is reported as
        // the recipe's fault.
        if (!painters.TryGetValue(recipe.Painter, out var painter))
            throw recipe.Fault($"there is no painter \"{recipe.Painter}\"");
        try
        {
            return painter(recipe);
        }
        catch (ArgumentException e)
        {
            // Painters can reject a bad value with a plain ArgumentException, or a type derived
            // from it, without knowing the recipe. Here its message is tied to the recipe. Other
            // exceptions pass through unchanged.
            throw recipe.Fault(e.Message);
        }
    }
}
