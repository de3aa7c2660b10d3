/*
 * Loads images into the shared cache before they are needed, and adds further ways to show or name
 * pictures of heroes and items. PrevLoadImg with a prefix passes the full path to its other
 * overload, which goes through OnPrevLoadImageCallBack unless the image is cached. The methods
 * that take a widget end in Show, which doesn't display an image that a later request has
 * replaced.
 */
namespace Ordovan.GameLogic.Tools;

// Members that nothing uses yet. DescribeRequest is called, but no callback reads its values.
public sealed partial class UIUtilTools
{
    // The kinds of portraits, as in PortraitKind.
    public const int HeadTypeSys = (int)PortraitKind.ForEverybody;
    public const int HeadTypeGuide = (int)PortraitKind.OfTutorial;
    public const int HeadTypeHero = (int)PortraitKind.OfHero;

    public void PrevLoadImg(
        string prefix,
        string? fileName,
        string fallback,
        bool nativeSize = false,
        Action<bool, VarStore?>? callback = null
    )
    {
        // Without a file name the callback isn't called either.
        if (string.IsNullOrEmpty(fileName))
            return;
        var request = VarStore.CreateVarStore();
        request.AddString(prefix);
        request.AddString(fallback);
        request.AddDelegate(callback);
        request.AddString(fileName);
        PrevLoadImg(
            prefix + fileName,
            (loaded, _) =>
            {
                if (!loaded)
                    PrevLoadImg(prefix + fallback, null, null, nativeSize);
                // The result concerns the requested file only; a failure is reported as false
                // whatever becomes of the fallback.
                callback?.Invoke(loaded, request);
            },
            request,
            nativeSize
        );
    }

    /// <summary>
    /// For a cached image the callback runs before this method returns. nativeSize has no effect,
    /// because no widget is involved.
    /// </summary>
    public void PrevLoadImg(string path, Action<bool, VarStore?>? callback, VarStore? request, bool nativeSize)
    {
        if (FindCachedTexture(path) is not null)
            callback?.Invoke(true, request);
        else
            Helper.Asset.LoadAssetAsync(path, (asset, _, _) => OnPrevLoadImageCallBack(asset, path, callback, request));
    }

    static void OnPrevLoadImageCallBack(
        object? asset,
        string path,
        Action<bool, VarStore?>? callback,
        VarStore? request
    )
    {
        var texture = TextureOf(asset);
        // The key is the full path, as in Show. A failure stores nothing, so the next call tries
        // to load again.
        if (texture is not null)
            API.GlobalPool.SetImg(path, texture);
        callback?.Invoke(texture is not null, request);
    }

    public void SetHeroImage(RawPicture? widget, string heroId, bool nativeSize = false)
    {
        // For an unknown id the widget stays as it is. Unlike in GetHeroPath, the name gets no
        // ending for the city style.
        if (CardOf(heroId) is { } card)
            SetRawImage(widget, ResourceDefine.HeroPhotoPath, card.ImgBg, nativeSize: nativeSize);
    }

    /// <param name="path">Has no effect, because all portraits are in one folder.</param>
    public void SetHeroImage(RawPicture? widget, string path, string pictureName, bool nativeSize) =>
        SetRawImage(widget, ResourceDefine.HeroPhotoPath, pictureName, nativeSize: nativeSize);

    public void SetHeroFrame(RawPicture? widget, string fileName, bool nativeSize = false) =>
        ShowPicture(widget, ResourceDefine.HeroPhotoPath + fileName);

    /// <summary>
    /// No hero gives an empty name, but a hero with an unknown id gives that of the locked card.
    /// </summary>
    public string GetHeroPath(General? hero) => hero is null ? "" : GetHeroPath(hero.strID);

    public string GetItemBackground(string itemId) => Tables.Get<DItemPicSer>()?.GetByID(itemId)?.ImgBg ?? "";

    /// <summary>
    /// Shows an image without a fallback. If the widget already shows this image, the callback isn't called.
    /// </summary>
    public void SetRawImage(
        RawPicture? widget,
        string path,
        Action<bool, VarStore?>? callback,
        VarStore? request,
        bool nativeSize
    ) => Show(widget, path, isLoaded =>
        {
            // Show has already assigned the texture here, so the size is taken from the new image.
            if (isLoaded && nativeSize)
                widget?.NativeSize();
            // False can also mean that the widget was destroyed during loading.
            callback?.Invoke(isLoaded, request);
        });

    /// <summary>Returns the values that the callback of an image gets.</summary>
    static VarStore DescribeRequest(
        string prefix,
        string fallback,
        RawPicture widget,
        Action<bool, VarStore?> callback,
        string fileName,
        bool nativeSize
    )
    {
        var request = VarStore.CreateVarStore();
        request.AddString(prefix);
        request.AddString(fallback);
        request.AddObject(widget);
        request.AddDelegate(callback);
        // The file name is the fifth value here, but the fourth in PrevLoadImg, which adds no
        // widget.
        request.AddString(fileName);
        request.AddBool(nativeSize);
        return request;
    }
}
