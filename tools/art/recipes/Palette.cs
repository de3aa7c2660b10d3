/*
 * Maps colour names to colours, as read from the lines of a theme file that start with "color ".
 * Read builds the palette, and both Has and the indexer then look names up through TryGet, so they
 * accept the same spellings.
 */
using SkiaSharp;

namespace ArtTool.Recipes;

/// <summary>The colours of the theme, which pictures and texts share.</summary>
public sealed class Palette
{
    readonly Dictionary<string, SKColor> colors = new(StringComparer.Ordinal);
    /// <summary>
    /// The colour lines just as they stand in the file, so it changes with them but not with the
    /// theme's other lines.
    /// </summary>
    public string Text { get; private set; } = "";

    public static Palette Read(string themeFile)
    {
        var palette = new Palette();
        foreach (var line in File.ReadLines(themeFile).Where(l => l.StartsWith("color ", StringComparison.Ordinal)))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // A name that occurs twice keeps its last colour, while Text keeps both lines.
            palette.colors[words[1]] = SKColor.Parse(words[2]);
            palette.Text += line + "\n";
        }
        return palette;
    }

    public bool Has(string name) => TryGet(name, out _);

    /// <summary>Returns a colour by its name: "gold", "gold/60" (60 per cent opaque) or "#D9B36A".</summary>
    public SKColor this[string name] =>
        TryGet(name, out var color) ? color : throw new ArgumentException($"there is no colour \"{name}\"");

    bool TryGet(string name, out SKColor color)
    {
        var slash = name.IndexOf('/');
        var plain = slash < 0 ? name : name[..slash];
        if (!colors.TryGetValue(plain, out color) && !(plain.StartsWith('#') && SKColor.TryParse(plain, out color)))
            return false;
        // Scales the opacity the colour already has: "gold/60" turns 255 into 153. The product
        // comes first, because 60 / 100 in whole numbers is 0.
        if (slash > 0 && int.TryParse(name[(slash + 1)..], out var percent))
            color = color.WithAlpha((byte)(color.Alpha * percent / 100));
        return true;
    }
}
