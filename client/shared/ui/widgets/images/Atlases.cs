namespace VexaEngine.UI.Extends;

/// <summary>How an atlas stores colour and alpha.</summary>
public enum AtlasLayout
{
    Origin,
    SplitTwo,
    HorizontalCombine,
    VerticalCombine,
}

/// <summary>The object that holds the pictures or the font of one atlas.</summary>
public abstract class BaseAtlas : Component
{
    /// <summary>Whether the atlas stays loaded when the caches are cleared.</summary>
    public bool Permanent { get; set; }

    public virtual void Destroy() { }
}

public readonly record struct SpriteInfo(string SpriteName, Sprite spriteObj);

/// <summary>An atlas of small pictures for windows.</summary>
public sealed class ImageAtlas : BaseAtlas
{
    Dictionary<string, Sprite>? spriteMap;

    public AtlasLayout layout { get; set; }

    /// <summary>The texture with the alpha values, for <see cref="AtlasLayout.SplitTwo"/>.</summary>
    public Texture? alphaTexture { get; set; }

    public SpriteInfo[] spriteInfo { get; set; } = [];
    public Material? Material { get; private set; }
    public Material? GrayMaterial { get; private set; }

    public Sprite? GetSprite(string strSpriteName) => spriteMap?.GetValueOrDefault(strSpriteName);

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
        if (layout == AtlasLayout.Origin)
            return;
        Material = new(Material);
        GrayMaterial = new(GrayMaterial);
        foreach (var material in new Material[] { Material, GrayMaterial })
        {
            if (layout == AtlasLayout.SplitTwo)
                material.Set(Shader.IdOf("_AlphaTex"), alphaTexture);
            MaterialExtension.SetAtlasLayout(material, layout);
        }
    }

    public override void Destroy() => spriteMap = null;

    // ---------- not in use

    public Rect GetSpriteRect(int iIndex) =>
        (uint)iIndex < (uint)spriteInfo.Length ? spriteInfo[iIndex].spriteObj.Area : default;
}

/// <summary>Large pictures of one subject, such as a hero. Each has the name of its crop, such as "Avatar".</summary>
public sealed class TextureAtlas : BaseAtlas
{
    Dictionary<string, Sprite>? spriteMap;

    public Sprite[] spriteInfos { get; set; } = [];
    public Texture? texture { get; set; }

    /// <summary>Returns the picture for a crop. If there is only one picture, it is used for all of them.</summary>
    public Sprite? GetSprite(string spriteName)
    {
        if (spriteMap?.GetValueOrDefault(spriteName) is { } sprite)
            return sprite;
        return spriteMap?.Count == 1 ? spriteInfos[0] : null;
    }

    public string[] GetNames() => spriteMap is null ? [] : [.. spriteMap.Keys];

    public void OnAfterDeserialize()
    {
        spriteMap = null;
        if (spriteInfos.Length == 0)
            return;
        spriteMap = new(spriteInfos.Length);
        foreach (var sprite in spriteInfos)
            spriteMap[sprite.Name] = sprite;
    }

    public override void Destroy() => spriteMap = null;
}

/// <summary>A font under the name that layouts use.</summary>
public sealed class FontAtlas : BaseAtlas
{
    public const string DEFAULT_FONT = "DefaultFont";

    public string FontName { get; set; } = "";
    public Font? font { get; set; }
}
