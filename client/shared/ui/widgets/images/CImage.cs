namespace VexaEngine.UI.Extends;

/// <summary>The image widget of all windows. It shows a sprite from an atlas, both given by name.</summary>
public partial class CImage : Picture, IReconstruct, IDiscrete
{
    [Saved]
    string m_AtlasName = "";

    [Saved]
    string m_SpriteName = "";

    [Saved]
    bool isGray;
    bool isDirectional;
    Material? mMaterial;
    Material? mMaterialGray;

    /// <summary>The atlas that the layout sets. <see cref="SpriteName"/> is the layout's sprite.</summary>
    public string AtlasPath
    {
        get => m_AtlasName;
        set => m_AtlasName = value;
    }

    /// <summary>The name of the sprite that the layout sets.</summary>
    public string SpriteName
    {
        get => m_SpriteName;
        set => m_SpriteName = value;
    }

    /// <summary>
    /// The name of the sprite that was set last. Empty without a sprite, or if an empty name has restored the layout's
    /// sprite. <see cref="CurAtlasName"/> is its atlas.
    /// </summary>
    [Saved]
    public string CurSpriteName { get; private set; } = "";

    [Saved]
    public string CurAtlasName { get; private set; } = "";

    /// <summary>The same as <see cref="CurSpriteName"/>.</summary>
    public string CurName => CurSpriteName;

    /// <summary>
    /// Whether the sprite is flipped when windows are mirrored for a right-to-left language. This applies to sprites
    /// with a direction: arrows, marching armies, and shades at one side.
    /// </summary>
    protected override bool Mirrored => isDirectional;

    static readonly string[] directionalSprites =
    [
        "icon:chevron",
        "icon:plain-arrow",
        "icon:return-arrow",
        "shade:",
        "MarchColumn",
        "MarchFleet",
    ];

    protected override Material DefaultMaterial => mMaterial ?? UIGraphicExtension.s_defaultMaterial;

    /// <summary>Shows another sprite of the layout's atlas. An empty name restores the layout's sprite.</summary>
    public virtual void ChangeSprite(string spriteName)
    {
        if (CurSpriteName == spriteName && CurAtlasName == m_AtlasName)
            return;
        OverrideSprite = string.IsNullOrEmpty(spriteName)
            ? null
            : AtlasManager.Instance.GetSprite(m_AtlasName, spriteName);
        SetCurrentSprite(m_AtlasName, spriteName);
    }

    /// <summary>Shows a sprite of any atlas. An empty name restores the layout's sprite.</summary>
    public virtual void ChangeAtlasSprite(string atlasName, string spriteName)
    {
        if (CurSpriteName == spriteName && CurAtlasName == atlasName)
            return;
        if (string.IsNullOrEmpty(spriteName))
            OverrideSprite = null;
        else if (ForceFreshAtlas(atlasName) is not null)
            OverrideSprite = AtlasManager.Instance.GetSprite(atlasName, spriteName);
        SetCurrentSprite(atlasName, spriteName);
    }

    /// <summary>Shows the image without colours, or with them again.</summary>
    public void SetGray(bool isGray)
    {
        this.isGray = isGray;
        if (MaterialExtension.IsGray(Material) == isGray)
            return;
        Material = isGray
            ? mMaterialGray ?? UIGraphicExtension.s_grayMaterial
            : mMaterial ?? UIGraphicExtension.s_defaultMaterial;
    }

    /// <summary>Draws the image with the materials of this atlas. Returns null if there is no such atlas.</summary>
    public ImageAtlas? ForceFreshAtlas(string atlasName)
    {
        var atlas = AtlasManager.Instance.GetAtlas(atlasName);
        if (atlas is null)
        {
            LogHelper.LogError("GetAtlas Faild ,this Atlas Name:", atlasName);
            return null;
        }
        if (ReferenceEquals(mMaterial, atlas.Material))
            return atlas;
        mMaterial = atlas.Material;
        mMaterialGray = atlas.GrayMaterial;
        MarkMaterial();
        return atlas;
    }

    /// <summary>Restores the layout's sprite, whatever the image shows now.</summary>
    public bool ForceReconstruct()
    {
        if (m_AtlasName == "" || m_SpriteName == "")
        {
            Sprite = null;
            return false;
        }
        if (ForceFreshAtlas(m_AtlasName) is null)
            return false;
        Sprite = AtlasManager.Instance.GetSprite(m_AtlasName, m_SpriteName);
        SetCurrentSprite(m_AtlasName, m_SpriteName);
        return true;
    }

    /// <summary>Restores the layout's sprite. Returns false if it is already shown or doesn't exist.</summary>
    public virtual bool Reconstruct() =>
        (CurSpriteName != m_SpriteName || CurAtlasName != m_AtlasName) && ForceReconstruct();

    /// <summary>Releases the sprite, so that its atlas can be unloaded. Returns false if there was none.</summary>
    public virtual bool Discrete()
    {
        var hadPicture = Sprite is not null || OverrideSprite is not null;
        Sprite = null;
        OverrideSprite = null;
        SetCurrentSprite(atlas: "", sprite: "");
        return hadPicture;
    }

    protected override void WhenCreated()
    {
        if (CurAtlasName != "" && CurSpriteName != "")
        {
            // Code set a sprite before the image became active, or the image is a copy of one that already shows
            // something.
            ForceFreshAtlas(CurAtlasName);
            OverrideSprite = AtlasManager.Instance.GetSprite(CurAtlasName, CurSpriteName);
        }
        else if (m_SpriteName != "" && CurAtlasName == "")
            ForceReconstruct();
        if (isGray)
            SetGray(isGray: true);
    }

    void SetCurrentSprite(string atlas, string sprite)
    {
        CurAtlasName = atlas;
        CurSpriteName = sprite;
        isDirectional = Array.Exists(directionalSprites, sprite.StartsWith);
    }
}
