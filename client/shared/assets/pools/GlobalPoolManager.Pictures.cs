namespace Ordovan.GameLogic.Manager;

// Preloaded backgrounds, and pictures that several widgets share.
public sealed partial class GlobalPoolManager
{
    readonly Dictionary<string, Texture?> BackGroudPools = [];
    readonly Dictionary<string, Texture> ImgPools = [];

    /// <summary>The widgets that show each shared picture. Only <see cref="DestroyImg"/> needs them.</summary>
    readonly Dictionary<string, List<RawPicture>> RawImgPools = [];

    /// <summary>Loads the background pictures that many windows share.</summary>
    public void CreatBackGoud()
    {
        BackGroudPools.Clear();
        foreach (var path in new string[] { LoginBackground_Path, CommonBackground_Path })
            BackGroudPools[path] = Helper.Asset.LoadAsset<Texture>(path);
    }

    /// <summary>Returns a shared background picture, or null if it isn't loaded.</summary>
    public Texture? GetBackGroud(string path) => BackGroudPools.GetValueOrDefault(path);

    /// <summary>Returns a shared picture, or null if there is none with this name.</summary>
    public Texture? GetImg(string name) => ImgPools.GetValueOrDefault(name);

    /// <summary>Adds a picture, unless the name already has one, and registers the widget that shows it.</summary>
    public void SetImg(string name, Texture texture, RawPicture? widget = null)
    {
        ImgPools.TryAdd(name, texture);
        if (widget is not null)
            AddWidget(name, widget);
    }

    /// <summary>Registers a widget that shows a shared picture, for <see cref="DestroyImg"/>.</summary>
    void AddWidget(string name, RawPicture widget)
    {
        // Remove destroyed widgets, otherwise each of them would keep its closed window in memory.
        foreach (var allWidgets in RawImgPools.Values)
            allWidgets.RemoveAll(static other => !other.Alive);
        if (!RawImgPools.TryGetValue(name, out var widgets))
            RawImgPools[name] = widgets = [];
        if (!widgets.Contains(widget))
            widgets.Add(widget);
    }

    /// <summary>Forgets all shared pictures except the backgrounds.</summary>
    public void DestroyImgs()
    {
        ImgPools.Clear();
        RawImgPools.Clear();
    }
}
