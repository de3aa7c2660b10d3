using System.Numerics;

namespace Engine;

/// <summary>One picture of an <see cref="Atlas"/>.</summary>
/// <param name="Area">The part of the texture that contains the picture, in pixels from the top left.</param>
/// <param name="Border">The left, bottom, right and top edges, in pixels, that keep their size when the picture is
/// stretched.</param>
/// <param name="Padding">The empty pixels that were trimmed off at the left, bottom, right and top.</param>
public sealed record AtlasItem(string Name, Rect Area, Vector4 Border, Vector4 Padding)
{
    /// <summary>The size in pixels before the empty edges were trimmed off.</summary>
    internal Vector2 UntrimmedSize => new(Area.Width + Padding.X + Padding.Z, Area.Height + Padding.Y + Padding.W);
}

/// <summary>Named pictures in one texture, kept on a template object so that many widgets share them.</summary>
public sealed class Atlas : Component
{
    [Saved]
    public Texture Texture = null!;

    /// <summary>The material of the pictures. The default sprite material is used if none is set.</summary>
    [Saved]
    public Material Material = null!;

    /// <summary>
    /// The pictures. To change some, assign a new list, and then call <see cref="Widget.MarkChanged"/> of the widgets
    /// that show them.
    /// </summary>
    [Saved]
    public List<AtlasItem> Items
    {
        get;
        set
        {
            field = value;
            byName.Clear();
        }
    } = [];

    readonly Dictionary<string, AtlasItem> byName = [];

    public AtlasItem? Find(string name)
    {
        if (byName.Count == 0)
            foreach (var item in Items)
                byName[item.Name] = item;
        return byName.GetValueOrDefault(name);
    }

    /// <summary>Replaces the items by the sprites of a sheet.</summary>
    public void SetSprites(Sprite[] sheet)
    {
        if (sheet.Length > 0)
            Texture = sheet[0].Texture;
        Items =
        [
            .. sheet.Select(sprite => new AtlasItem(sprite.Name, AreaFromTop(sprite), sprite.Border, Padding: default)),
        ];

        static Rect AreaFromTop(Sprite sprite) =>
            sprite.Area with
            {
                Y = sprite.Texture.Height - sprite.Area.Y - sprite.Area.Height,
            };
    }
}
