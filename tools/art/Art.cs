using ArtTool.Paint;
using ArtTool.Recipes;

namespace ArtTool;

/// <summary>Draws a recipe: the first word of it names one of these painters.</summary>
public sealed class Art
{
    readonly Dictionary<string, Func<Recipe, Picture>> painters;

    public Art(Palette colors, Shapes shapes)
    {
        var chrome = new Chrome(colors);
        var icons = new Icons(colors, shapes, chrome);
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
            ["relief"] = icons.Relief,
        };
    }

    public Picture Draw(Recipe recipe)
    {
        if (!painters.TryGetValue(recipe.Painter, out var painter)) throw recipe.Fault($"there is no painter \"{recipe.Painter}\"");
        try { return painter(recipe); }
        catch (ArgumentException e) { throw recipe.Fault(e.Message); }
    }
}
