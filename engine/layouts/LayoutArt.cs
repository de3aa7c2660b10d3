namespace Engine;

/// <summary>
/// The pictures for "art=". A plain name, or one with a colon, is a sprite of the common sheet. Other names are paths
/// of files, or of sprites in another sheet.
/// </summary>
static class LayoutArt
{
    const string CommonSheet = "Prefabs/UI/UIAtlas/Common";
    static readonly Dictionary<string, Sprite> commonSprites = new(StringComparer.Ordinal);
    static Sprite[]? sheet;

    /// <summary>
    /// The number of the sample cell that is being created. From the second one on, "portrait" shows "portrait1" and so
    /// on if these exist, so that samples look different.
    /// </summary>
    public static int Sample { get; set; }

    public static Sprite? Find(string name)
    {
        if (IsFile(name))
            return Assets.Load<Sprite>(name);
        if (sheet is null || sheet.Length > 0 && !sheet[0].Alive)
        {
            commonSprites.Clear();
            foreach (var sprite in sheet = Assets.Sprites(CommonSheet))
                commonSprites[sprite.Name] = sprite;
        }
        if (Sample > 0 && commonSprites.ContainsKey(name + "1"))
        {
            var variants = 1;
            while (commonSprites.ContainsKey($"{name}{variants}"))
                variants++;
            if (Sample % variants > 0)
                return commonSprites[$"{name}{Sample % variants}"];
        }
        if (commonSprites.TryGetValue(name, out var found))
            return found;
        if (sheet.Length > 0)
            Log.Warning($"There is no art \"{name}\".");
        return null;
    }

    /// <summary>Returns the pictures of a layout that are separate files, and therefore take long to load.</summary>
    public static IEnumerable<string> FilesOf(LayoutNode node)
    {
        if (node["art"] is { } art && IsFile(art))
            yield return art;
        foreach (var child in node.Children)
        foreach (var path in FilesOf(child))
            yield return path;
    }

    static bool IsFile(string name) => !name.Contains(':') && name.Contains('/');

    public static void Reset()
    {
        commonSprites.Clear();
        sheet = null;
    }
}
