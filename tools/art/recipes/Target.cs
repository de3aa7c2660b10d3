namespace ArtTool.Recipes;

/// <summary>A destination for pictures: a sheet with many sprites, or a folder with one file per picture.</summary>
public sealed class Target(string path, bool hasSeparateFiles)
{
    public string Path { get; } = path;
    public bool HasSeparateFiles { get; } = hasSeparateFiles;

    /// <summary>
    /// Pixels per unit of the sprites on this sheet. By default, sprites are drawn at twice the size at which the
    /// interface shows them.
    /// </summary>
    public int PixelsPerUnit { get; set; } = Paint.Picture.PixelsPerUnit;

    public bool InScene { get; set; }

    /// <summary>
    /// Recipes by the name of their sprite. A recipe named "Horse*" is for all sprites whose names begin with "Horse".
    /// </summary>
    public Dictionary<string, Recipe> Recipes { get; } = new(StringComparer.Ordinal);

    /// <summary>Names that layouts and tables use, with the place where each is used.</summary>
    public SortedDictionary<string, (string File, int Line)> UsedNames { get; } = new(StringComparer.Ordinal);

    /// <summary>
    /// Returns the recipe for a name. If the name has none of its own, this is the one for the longest beginning of it,
    /// such as "Horse*".
    /// </summary>
    public Recipe? Find(string name)
    {
        if (Recipes.TryGetValue(name, out var own))
            return own;
        for (var length = name.Length; length >= 0; length--)
            if (Recipes.TryGetValue(name[..length] + "*", out var family))
                return family;
        return null;
    }
}
