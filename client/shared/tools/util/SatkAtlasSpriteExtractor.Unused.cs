namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public static partial class SatkAtlasSpriteExtractor
{
    /// <summary>Returns all sprites, or null if the atlas has no texture or material.</summary>
    public static List<SpriteEntry>? ExtractAllSprites(Atlas? atlas)
    {
        if (!IsUsable(atlas))
            return null;
        var pixels = atlas!.Texture.GetAll();
        return [.. atlas.Items.Select(item => ExtractEntry(atlas, item, pixels)).OfType<SpriteEntry>()];
    }

    public static SpriteEntry? ExtractSprite(Atlas? atlas, string spriteName) =>
        IsUsable(atlas) && atlas!.Find(spriteName) is { } item
            ? ExtractEntry(atlas, item, atlas.Texture.GetAll())
            : null;

    public static SpriteEntry? ExtractSprite(Atlas? atlas, int index) =>
        IsUsable(atlas) && (uint)index < (uint)atlas!.Items.Count
            ? ExtractSprite(atlas, atlas.Items[index].Name)
            : null;

    static bool IsUsable(Atlas? atlas) => atlas is { Alive: true, Texture: not null, Material: not null };

    /// <summary>Cuts out one sprite. Beyond the edge of the atlas its last row or column is repeated.</summary>
    static SpriteEntry? ExtractEntry(Atlas atlas, AtlasItem item, Color32[] pixels)
    {
        var atlasWidth = atlas.Texture.Width;
        var atlasHeight = atlas.Texture.Height;
        var left = Math.Clamp((int)item.Area.X, 0, atlasWidth);
        var top = Math.Clamp((int)item.Area.Y, 0, atlasHeight);
        var width = Math.Clamp((int)item.Area.Width, 0, atlasWidth);
        var height = Math.Clamp((int)item.Area.Height, 0, atlasHeight);
        if (width == 0 || height == 0)
            return null;
        var spritePixels = new Color32[width * height];
        for (var y = 0; y < height; y++)
        {
            var row = atlasHeight - 1 - Math.Min(top + y, atlasHeight - 1);
            for (var x = 0; x < width; x++)
                spritePixels[(height - 1 - y) * width + x] = pixels[
                    row * atlasWidth + Math.Min(left + x, atlasWidth - 1)
                ];
        }
        var entry = new SpriteEntry(item);
        entry.SetTexture(spritePixels, width, height, atlas.Material);
        return entry;
    }
}
