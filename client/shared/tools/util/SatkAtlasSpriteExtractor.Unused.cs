namespace Ordovan.GameLogic.Tools;

/// <summary>Not in use. Cuts sprites out of an atlas, for widgets that can only show a whole texture.</summary>
public static class SatkAtlasSpriteExtractor
{
    /// <summary>
    /// A cut sprite with its own texture, material and object. The code that shows it must release it at the end.
    /// </summary>
    public sealed class SpriteEntry(AtlasItem item)
    {
        public string Name => item.Name;
        public Vector4 Border => item.Border;
        public Vector4 Padding => item.Padding;

        /// <summary>The area of the cut image.</summary>
        public Rect Area { get; private set; }

        public Texture? tex { get; private set; }
        public Material? tempMat { get; private set; }
        public SceneObject? tempGO { get; private set; }

        /// <summary>Whether the texture, the material and the object exist.</summary>
        public bool temporaryTexture => tex is not null;

        public void SetTexture(Color32[] newPixels, int newWidth, int newHeight, Material mat)
        {
            Release();
            Area = new(0, 0, newWidth, newHeight);
            tex = new Texture(newWidth, newHeight) { Name = item.Name };
            tex.SetAll(newPixels);
            tex.Apply();
            tempMat = new(mat) { Main = tex };
            tempGO = new SceneObject(item.Name);
            tempGO.Add<MeshRenderer>().SharedMaterial = tempMat;
        }

        public void Release()
        {
            EngineObject.DestroyNow(tempGO);
            EngineObject.DestroyNow(tempMat);
            EngineObject.DestroyNow(tex);
            tempGO = null;
            tempMat = null;
            tex = null;
        }
    }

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
