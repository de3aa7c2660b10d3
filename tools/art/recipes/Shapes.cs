using SkiaSharp;

namespace ArtTool.Recipes;

/// <summary>Icon shapes by name, each an outline in a square of 512.</summary>
public sealed class Shapes
{
    /// <summary>Width and height of the square that every outline lies in.</summary>
    public const float Side = 512;

    readonly Dictionary<string, string> lines = new(StringComparer.Ordinal);

    /// <summary>Reads all shape lists in a folder. A line is a name, a tab, and the outline as SVG path data.</summary>
    public static Shapes Read(string folder)
    {
        var shapes = new Shapes();
        foreach (var line in Directory.EnumerateFiles(folder, "*.tsv").SelectMany(File.ReadLines))
        {
            var tab = line.IndexOf('\t');
            if (tab > 0)
                shapes.lines[line[..tab]] = line[(tab + 1)..];
        }
        return shapes;
    }

    public bool Has(string name) => lines.ContainsKey(name);

    /// <summary>Returns the outline's data, to find out whether the shape has changed.</summary>
    public string Text(string name) => lines.GetValueOrDefault(name, "");

    public SKPath this[string name] =>
        lines.TryGetValue(name, out var data)
            ? SKPath.ParseSvgPathData(data)
            : throw new ArgumentException(
                $"there is no icon shape \"{name}\"; add it with: dotnet run --project tools/art -- shape {name}"
            );
}
