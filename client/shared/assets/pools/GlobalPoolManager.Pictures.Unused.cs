namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class GlobalPoolManager
{
    public bool ContainsImg(string name) => ImgPools.ContainsKey(name);

    /// <summary>Unloads a picture, unless a widget still shows it.</summary>
    public void DestroyImg(string name)
    {
        if (!ImgPools.TryGetValue(name, out var texture))
            return;
        if (RawImgPools.TryGetValue(name, out var widgets))
        {
            widgets.RemoveAll(widget => !widget.Alive);
            if (widgets.Exists(widget => ReferenceEquals(widget.Texture, texture)))
                return;
            RawImgPools.Remove(name);
        }
        Helper.Asset.UnLoadAsset(texture);
        ImgPools.Remove(name);
    }
}
