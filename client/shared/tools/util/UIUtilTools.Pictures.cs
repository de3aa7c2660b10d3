using System.Runtime.CompilerServices;

namespace Ordovan.GameLogic.Tools;

// Functions that show large images in widgets, through a cache that all panels share, and that return the file names of
// images.
public sealed partial class UIUtilTools
{
    const string DefaultPicture = "default";
    const string LockedPicture = "unlock";
    const string LargePicture = "_2048";
    const int SoldierColor = 3;
    const int SoldierKinds = 6;

    /// <summary>The images of soldiers that differ between the city styles.</summary>
    static readonly HashSet<string> styledPictures =
    [
        .. Enumerable
            .Range(1, SoldierKinds)
            .SelectMany(static kind => new string[] { $"SoldierUpgrade{kind}001", $"SoldierUpgrade{kind}001e" }),
    ];

    /// <summary>
    /// The last image requested for each widget. Without it, an earlier image that arrives late would replace the right
    /// one.
    /// </summary>
    readonly ConditionalWeakTable<RawPicture, string> requestedPaths = [];

    // ---------- showing images

    /// <summary>
    /// Shows an image, or the fallback if the image can't be loaded. Without a file name, nothing happens. The callback
    /// is told whether the image could be loaded. It isn't called if the widget already shows the image, or if a later
    /// call has requested another one.
    /// </summary>
    /// <param name="prefix">The folder of both images, such as <see cref="ResourceDefine.ItemIcon"/>.</param>
    public void SetRawImage(
        RawPicture? widget,
        string prefix,
        string? fileName,
        string fallback = DefaultPicture,
        bool nativeSize = false,
        Action<bool, VarStore?>? callback = null
    )
    {
        if (widget is not { Alive: true } || string.IsNullOrEmpty(fileName))
            return;
        Show(widget, prefix + fileName, OnLoadReturn);

        void OnLoadReturn(bool isLoaded)
        {
            if (!isLoaded)
                ShowPicture(widget, prefix + fallback);
            else if (nativeSize && widget.Alive)
                widget.NativeSize();
            callback?.Invoke(isLoaded, DescribeRequest(prefix, fallback, widget, callback, fileName, nativeSize));
        }
    }

    /// <summary>Shows an image without a fallback.</summary>
    public void ShowPicture(RawPicture? widget, string path) => Show(widget, path, onLoaded: null);

    /// <param name="onLoaded">Called with whether the image could be loaded. Not called if the widget already shows it,
    /// or if a later call has requested another one.</param>
    void Show(RawPicture? widget, string path, Action<bool>? onLoaded)
    {
        if (widget is not { Alive: true })
            return;
        var isFirstImage = !requestedPaths.TryGetValue(widget, out _);
        requestedPaths.AddOrUpdate(widget, path);
        if (FindCachedTexture(path) is not { } cachedTexture)
        {
            // Clear the widget, because its current image could be mistaken for the new one: the placeholder from the
            // layout, or an earlier image if loading takes a while.
            if (
                isFirstImage && !path.EndsWith('/' + widget.Texture?.Name, StringComparison.Ordinal)
                || LateAssets.IsMissing(path)
            )
                widget.Texture = null;
            Helper.Asset.LoadAssetAsync(path, (asset, _, _) => OnLoadRawImageCallBack(asset, path, widget, onLoaded));
            return;
        }
        if (ReferenceEquals(widget.Texture, cachedTexture))
            return;
        widget.Texture = cachedTexture;
        API.GlobalPool.SetImg(path, cachedTexture, widget);
        onLoaded?.Invoke(true);
    }

    /// <summary>Shows a loaded image, unless the widget has been given another one in the meantime.</summary>
    void OnLoadRawImageCallBack(object? asset, string path, RawPicture widget, Action<bool>? onLoaded)
    {
        var texture = TextureOf(asset);
        if (texture is not null)
        {
            texture.CanAppearLater = true;
            API.GlobalPool.SetImg(path, texture, widget);
        }
        if (widget.Alive && requestedPaths.TryGetValue(widget, out var latest) && latest != path)
            return;
        var isShown = texture is not null && widget.Alive;
        if (isShown)
            widget.Texture = texture;
        onLoaded?.Invoke(isShown);
    }

    // ---------- cache

    /// <summary>
    /// Releases the images that no panel needs any more. Called when panels with many large images close.
    /// </summary>
    public void ReleaseUnusedPictures()
    {
        AtlasManager.Instance.ClearTextureAtlas();
        API.GlobalPool.DestroyImgs();
        Helper.Asset.UnloadUnusedAssets();
    }

    static Texture? FindCachedTexture(string path) => API.GlobalPool.GetBackGroud(path) ?? API.GlobalPool.GetImg(path);

    /// <summary>
    /// Returns the texture of an asset. For an atlas it is the sprite "Card" or, if there is none, the first one.
    /// </summary>
    static Texture? TextureOf(object? asset)
    {
        if (asset is Texture texture)
            return texture;
        if ((asset as SceneObject)?.Get<TextureAtlas>() is not { } atlas)
            return null;
        atlas.OnAfterDeserialize();
        var names = atlas.GetNames();
        if (names.Length == 0)
            return null;
        var spriteName = names.Contains("Card") ? "Card" : names[0];
        return atlas.GetSprite(spriteName)?.Texture;
    }

    // ---------- heroes, skills, items

    public void SetSkillImage(RawPicture? widget, string fileName, bool nativeSize = false) =>
        SetRawImage(widget, ResourceDefine.HeroSkillIcon, fileName, nativeSize: nativeSize);

    /// <summary>Shows the image of an assist skill.</summary>
    public void SetAJSkillImage(RawPicture? widget, string fileName, bool nativeSize = false) =>
        SetSkillImage(widget, fileName, nativeSize);

    /// <summary>Returns the image name of a hero, or that of a locked card if there is no such hero.</summary>
    public string GetHeroPath(string heroId) =>
        CardOf(heroId) is { } card ? ConvertSoldierImgName(card.Color, card.ImgBg ?? "") : LockedPicture;

    /// <summary>Returns the name of a hero's large image.</summary>
    public string Get2048HeroPath(string heroId) => GetHeroPath(heroId) + LargePicture;

    /// <summary>
    /// Returns the image name to use. For some soldiers it ends with "e" or "c", for the European or Chinese style of
    /// the player's city.
    /// </summary>
    public string ConvertSoldierImgName(int color, string name)
    {
        if (color != SoldierColor || !styledPictures.Contains(name))
            return name;
        return (BuildStyle)API.Role.InnerCityStyle switch
        {
            BuildStyle.ChineseStyle => name.TrimEnd('e') + "c",
            BuildStyle.EuropeStyle => name.TrimEnd('e') + "e",
            _ => name,
        };
    }

    /// <summary>
    /// Returns the name of an item's icon, or of its image if it has no icon. For an unknown id, it is that of a locked
    /// card.
    /// </summary>
    public string GetItemPath(string itemId) => CardOf(itemId) is { } card ? card.Photo ?? "" : LockedPicture;

    static DSuperItemInfo? CardOf(string id) => DSerMgr.Ins.SuperItemSer?.GetHeroInfoByHeroId(id);
}
