namespace VexaEngine.UI.Extends;

/// <summary>A large picture, such as a hero, that is loaded in the background.</summary>
public partial class CPhotoImage : Picture, IReconstruct, IDiscrete
{
    public delegate void LoadedCallBack(bool loaded, VarStore varStore);

    /// <summary>The picture that replaces a missing one.</summary>
    const string Fallback = "default";

    [Saved]
    string m_TextureName = "";

    [Saved]
    string m_SpriteName = "";
    string CurSpriteName = "";
    string CurAtlasName = "";
    bool isGray;

    /// <summary>The name of the picture that is shown or still loading.</summary>
    public string TextureName => CurAtlasName;

    /// <summary>The crop of the picture. Initially this is the one that the layout sets.</summary>
    public string SpriteName => CurSpriteName != "" ? CurSpriteName : m_SpriteName;

    protected override Material DefaultMaterial => UIGraphicExtension.s_defaultMaterial;

    /// <summary>Sets the names of the picture and its crop, as the layout defines them.</summary>
    internal void SetNames(string textureName, string spriteName)
    {
        m_TextureName = textureName;
        m_SpriteName = spriteName;
    }

    /// <summary>Loads a picture in the background and shows it with the current crop.</summary>
    public void SetTexture(string textureName, LoadedCallBack? CallBack = null) =>
        SetTexture(textureName, SpriteName, CallBack);

    /// <summary>
    /// Shows a crop of a picture. If another picture is requested before this one is loaded, the callback of the first
    /// request never runs.
    /// </summary>
    public void SetTexture(string textureName, string spriteName, LoadedCallBack? CallBack = null)
    {
        var request = VarStore.CreateVarStore();
        request.AddString(spriteName);
        request.AddString(textureName);
        request.AddDelegate(CallBack);
        request.AddObject(this);
        if (string.IsNullOrEmpty(textureName) || string.IsNullOrEmpty(spriteName))
        {
            CurAtlasName = textureName ?? "";
            CurSpriteName = spriteName ?? "";
            SetNull();
            CallBack?.Invoke(false, request);
        }
        else if (textureName == CurAtlasName && spriteName == CurSpriteName)
            CallBack?.Invoke(true, request);
        else
        {
            CurAtlasName = textureName;
            CurSpriteName = spriteName;
            // If the new picture is still being drawn, hide the old one until then. Otherwise the player would mistake
            // it for the new one.
            if (LateAssets.IsMissing(ResourceDefine.HeroPhotoPath + textureName))
                SetNull();
            AtlasManager.Instance.GetTextureAtlasAsync(textureName, (atlas, _) =>
                OnLoadedAtlasComplete(textureName, atlas, () => CallBack?.Invoke(true, request))
            );
        }
    }

    /// <summary>Shows a crop of a loaded picture. Returns false if the picture has no such crop.</summary>
    public bool ChangeSprite(TextureAtlas textureAtlas, string spriteName)
    {
        if (textureAtlas.GetSprite(spriteName) is not { } sprite)
            return false;
        OverrideSprite = sprite;
        return true;
    }

    public void SetNull()
    {
        Sprite = null;
        OverrideSprite = null;
    }

    public void SetGray(bool isGray)
    {
        this.isGray = isGray;
        if (MaterialExtension.IsGray(Material) != isGray)
            Material = isGray ? UIGraphicExtension.s_grayMaterial : DefaultMaterial;
    }

    public bool Reconstruct()
    {
        if (CurSpriteName == m_SpriteName && CurAtlasName == m_TextureName)
            return false;
        if (m_TextureName == "" || m_SpriteName == "")
        {
            Sprite = null;
            return false;
        }
        if (AtlasManager.Instance.GetTextureAtlas(m_TextureName)?.GetSprite(m_SpriteName) is { } sprite)
        {
            CurAtlasName = m_TextureName;
            CurSpriteName = m_SpriteName;
            Sprite = sprite;
        }
        return true;
    }

    /// <summary>Releases the picture, so that its atlas can be unloaded. Returns false if there was none.</summary>
    public bool Discrete()
    {
        var hadPicture = Sprite is not null || OverrideSprite is not null;
        SetNull();
        CurAtlasName = "";
        CurSpriteName = "";
        return hadPicture;
    }

    protected override void WhenCreated()
    {
        if (CurAtlasName == "")
            Reconstruct();
    }

    /// <summary>
    /// Shows a loaded picture or its replacement, unless another one has been requested in the meantime.
    /// </summary>
    void OnLoadedAtlasComplete(string textureName, TextureAtlas? textureAtlas, Action callback)
    {
        if (!Alive || textureName != CurAtlasName)
            return;
        callback();
        // The callback may have requested another picture.
        if (textureName != CurAtlasName)
            return;
        if (textureAtlas is not null)
            ChangeSprite(textureAtlas, CurSpriteName);
        else
        {
            LogHelper.LogError("CPhotoImage::OnLoadedAtlasComplete textureAtlas is null. textureName = ", textureName);
            if (textureName != Fallback)
                SetTexture(Fallback, CurSpriteName);
        }
    }
}
