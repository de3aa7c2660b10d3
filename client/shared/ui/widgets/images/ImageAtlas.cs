namespace VexaEngine.UI.Extends;

/// <summary>An atlas of small pictures for windows.</summary>
public sealed class ImageAtlas : BaseAtlas
{
    Dictionary<string, Sprite>? spriteMap;

    /// <summary>How the atlas stores colour and alpha. All atlases have the plain layout.</summary>
    public AtlasLayout layout { get; set; }

    public SpriteInfo[] spriteInfo { get; set; } = [];
    public Material? Material { get; private set; }

    /// <summary>The material that draws the sprites in grey.</summary>
    public Material? GrayMaterial { get; private set; }

    public Sprite? GetSprite(string strSpriteName) => spriteMap?.GetValueOrDefault(strSpriteName);

    /// <summary>Returns the texture of a sprite, or a white one if there is no sprite with this index.</summary>
    public Texture GetSpriteTexture(int iIndex) =>
        (uint)iIndex < (uint)spriteInfo.Length ? spriteInfo[iIndex].spriteObj.Texture : Texture.White;

    /// <summary>Maps the names to their sprites. When several have the same name, the last one is used.</summary>
    public void CreateMapping()
    {
        spriteMap = null;
        if (spriteInfo.Length == 0)
            return;
        spriteMap = new(spriteInfo.Length);
        foreach (var (name, sprite) in spriteInfo)
            spriteMap[name] = sprite;
    }

    public void CreateMaterial()
    {
        Material = UIGraphicExtension.s_defaultMaterial;
        GrayMaterial = UIGraphicExtension.s_grayMaterial;
        // Atlases with the plain layout share their materials with all other widgets, which saves draw calls.
        if (layout != AtlasLayout.Origin)
            CreateOwnMaterials(Material, GrayMaterial);
    }

    public override void Destroy() => spriteMap = null;

    // ---------- not in use

    /// <summary>The texture with the alpha values, for <see cref="AtlasLayout.SplitTwo"/>.</summary>
    public Texture? alphaTexture { get; set; }

    void CreateOwnMaterials(Material shared, Material sharedGray)
    {
        Material = new(shared);
        GrayMaterial = new(sharedGray);
        foreach (var material in new Material[] { Material, GrayMaterial })
        {
            if (layout == AtlasLayout.SplitTwo)
                material.Set(Shader.IdOf("_AlphaTex"), alphaTexture);
            MaterialExtension.SetAtlasLayout(material, layout);
        }
    }

    public Rect GetSpriteRect(int iIndex) =>
        (uint)iIndex < (uint)spriteInfo.Length ? spriteInfo[iIndex].spriteObj.Area : default;
}

public readonly record struct SpriteInfo(string SpriteName, Sprite spriteObj);

/// <summary>How an atlas stores colour and alpha.</summary>
public enum AtlasLayout
{
    Origin,

    /// <summary>Not in use: the alpha values are in a second texture.</summary>
    SplitTwo,

    /// <summary>Not in use: the alpha values are beside the colours.</summary>
    HorizontalCombine,

    /// <summary>Not in use: the alpha values are below the colours.</summary>
    VerticalCombine,
}
