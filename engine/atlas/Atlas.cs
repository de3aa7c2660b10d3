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
    /// The pictures. After changing one, call <see cref="Widget.MarkChanged"/> of the widgets that show it.
    /// </summary>
    [Saved]
    public List<AtlasItem> Items = [];

    readonly Dictionary<string, AtlasItem> byName = [];

    public AtlasItem? Find(string name)
    {
        if (byName.Count != Items.Count)
        {
            byName.Clear();
            foreach (var item in Items)
                byName[item.Name] = item;
        }
        return byName.GetValueOrDefault(name);
    }

    /// <summary>Replaces the items by the sprites of a sheet.</summary>
    public void SetSprites(Sprite[] sheet)
    {
        Items.Clear();
        byName.Clear();
        if (sheet.Length == 0)
            return;
        Texture = sheet[0].Texture;
        foreach (var sprite in sheet)
            Items.Add(
                new(
                    sprite.Name,
                    sprite.Area with
                    {
                        Y = Texture.Height - sprite.Area.Y - sprite.Area.Height,
                    },
                    sprite.Border,
                    Vector4.Zero
                )
            );
    }
}
