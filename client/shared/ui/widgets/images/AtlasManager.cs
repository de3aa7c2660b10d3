namespace VexaEngine.UI.Extends;

public delegate void ImageAtlasLoadedDelegate(ImageAtlas? imageAtlas, VarStore? varStore);
public delegate void TextureAtlasLoadedDelegate(TextureAtlas? textureAtlas, VarStore? varStore);

/// <summary>The atlases by name. Each is loaded once, and kept until the atlases of its kind are cleared.</summary>
public sealed partial class AtlasManager : Singleton<AtlasManager>
{
    /// <summary>The atlas for all sprites that don't belong to another one.</summary>
    public const string Common = "Common";

    readonly Dictionary<string, ImageAtlas> mImageAtlas = [];
    readonly Dictionary<string, TextureAtlas> mTextureAtlas = [];
    readonly Dictionary<string, FontAtlas?> mFontAtlas = [];
    readonly HashSet<string> reportedSprites = [];
    SceneObject? container;

    // ---------- pictures of windows

    public ImageAtlas? GetAtlas(string AtlasName)
    {
        if (string.IsNullOrEmpty(AtlasName))
            return null;
        if (mImageAtlas.TryGetValue(AtlasName, out var loadedAtlas))
            return loadedAtlas;
        return AddAtlas(AtlasName, DelegateProxy.Instance.OnGetSpritesAsset(ResourceDefine.UI_ATLAS_PATH + AtlasName));
    }

    /// <summary>
    /// Returns a sprite, or null if the atlas doesn't have it. This is logged only once for each name, and the widget
    /// stays invisible.
    /// </summary>
    public Sprite? GetSprite(string AtlasName, string SpriteName)
    {
        var atlas = GetAtlas(AtlasName);
        var sprite = atlas?.GetSprite(SpriteName);
        if (atlas is not null && sprite is null && reportedSprites.Add(AtlasName + "/" + SpriteName))
            LogHelper.LogError("Atlas ", AtlasName, " has no sprite ", SpriteName);
        return sprite;
    }

    // ---------- large pictures

    /// <summary>Returns a large picture from the folder of heroes' pictures, or null if it doesn't exist.</summary>
    public TextureAtlas? GetTextureAtlas(string textureName)
    {
        if (string.IsNullOrEmpty(textureName))
            return null;
        if (mTextureAtlas.TryGetValue(textureName, out var loadedAtlas))
            return loadedAtlas;
        return DelegateProxy.Instance.OnLoadAsset(ResourceDefine.HeroPhotoPath + textureName) is Texture picture
            ? AddAtlas(textureName, picture)
            : null;
    }

    /// <summary>
    /// Loads a picture like <see cref="GetTextureAtlas"/>, but in the background. The callback gets null if it doesn't
    /// exist.
    /// </summary>
    public void GetTextureAtlasAsync(
        string AtlasName,
        TextureAtlasLoadedDelegate? textureAtlasLoadCallBack,
        VarStore? param = null
    )
    {
        if (mTextureAtlas.TryGetValue(AtlasName, out var loadedAtlas))
            textureAtlasLoadCallBack?.Invoke(loadedAtlas, param);
        else
            DelegateProxy.Instance.OnAsyncLoadAsset(ResourceDefine.HeroPhotoPath + AtlasName, (asset, _, _) =>
                textureAtlasLoadCallBack?.Invoke(OnLoadTextureAtlasComplete(AtlasName, asset), param)
            );
    }

    // ---------- fonts

    /// <summary>Returns a font, or the default font if it is missing. That is logged only once for each name.</summary>
    public FontAtlas? GetFont(string fontName)
    {
        if (mFontAtlas.TryGetValue(fontName, out var loadedFont))
            return loadedFont;
        var font = LoadFontAtlas(fontName);
        if (font is null)
        {
            font = LoadFontAtlas(FontAtlas.DEFAULT_FONT);
            LogHelper.LogWarning("AtlasManager::GetFont not found font = ", fontName);
        }
        mFontAtlas[fontName] = font;
        return font;
    }

    /// <summary>Searches the shipped fonts first, then those of the player's language.</summary>
    public FontAtlas? LoadFontAtlas(string fontName)
    {
        var font = fontName == FontAtlas.DEFAULT_FONT ? Font.Default : Fonts.Find(fontName);
        font ??= DelegateProxy.Instance.OnLoadAsset(ResourceDefine.FONT_ATLAS_PATH + fontName) as Font;
        if (font is null)
            return null;
        var atlas = CreateAtlas<FontAtlas>(fontName);
        atlas.FontName = fontName;
        atlas.font = font;
        return atlas;
    }

    // ---------- clearing

    public void ClearImageAtlas() => Clear(mImageAtlas);

    /// <summary>Destroys the atlases of large pictures, such as heroes.</summary>
    public void ClearTextureAtlas() => Clear(mTextureAtlas);

    public void ClearFontAtlas() => mFontAtlas.Clear();

    /// <summary>Clears the atlases and the fonts. Called when the game restarts.</summary>
    public void ClearAtlasDic()
    {
        ResetAtlasDic();
        ClearFontAtlas();
    }

    /// <summary>
    /// Clears the atlases, but not the fonts. Called when the player returns to the login, which needs the fonts again.
    /// </summary>
    public void ResetAtlasDic()
    {
        ClearImageAtlas();
        ClearTextureAtlas();
    }

    /// <summary>Returns the atlas for a loaded picture, or null if the picture is missing.</summary>
    TextureAtlas? OnLoadTextureAtlasComplete(string name, object? asset)
    {
        if (asset is not Texture picture)
        {
            if (asset is not null)
                LogHelper.LogWarning("AtlasManager::OnLoadTextureAtlasComplete GetTextureAtlas Failed ! name = ", name);
            return null;
        }
        return mTextureAtlas.TryGetValue(name, out var loadedAtlas) ? loadedAtlas : AddAtlas(name, picture);
    }

    ImageAtlas? AddAtlas(string name, Sprite[] sprites)
    {
        if (sprites.Length == 0)
            return null;
        var atlas = CreateAtlas<ImageAtlas>(name);
        mImageAtlas[name] = atlas;
        atlas.spriteInfo = Array.ConvertAll(sprites, sprite => new SpriteInfo(sprite.Name, sprite));
        atlas.Permanent = name == Common;
        atlas.CreateMapping();
        atlas.CreateMaterial();
        return atlas;
    }

    TextureAtlas AddAtlas(string name, Texture picture)
    {
        var atlas = CreateAtlas<TextureAtlas>(name);
        mTextureAtlas[name] = atlas;
        atlas.texture = picture;
        atlas.spriteInfos =
        [
            new()
            {
                Name = picture.Name,
                Texture = picture,
                Area = new(0, 0, picture.Width, picture.Height),
            },
        ];
        atlas.OnAfterDeserialize();
        return atlas;
    }

    /// <summary>
    /// Creates an atlas object. All atlases lie below one inactive object that survives scene changes.
    /// </summary>
    T CreateAtlas<T>(string name)
        where T : BaseAtlas, new()
    {
        if (container is not { Alive: true })
        {
            container = new SceneObject("Atlases");
            container.SetActive(false);
            Scenes.Keep(container);
        }
        return container.Transform.Find(name)?.Owner.Get<T>() ?? new SceneObject(name, container.Transform).Add<T>();
    }

    /// <summary>Destroys all atlases of one kind, except permanent ones.</summary>
    static void Clear<T>(Dictionary<string, T> atlases)
        where T : BaseAtlas
    {
        foreach (var (name, atlas) in atlases)
        {
            if (atlas.Permanent)
                continue;
            atlas.Destroy();
            EngineObject.DestroyNow(atlas.Owner);
            atlases.Remove(name);
        }
    }
}
