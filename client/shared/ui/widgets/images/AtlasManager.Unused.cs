namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public sealed partial class AtlasManager
{
    /// <summary>
    /// Loads an atlas in the background. The callback runs immediately if it is already loaded, and never if it doesn't
    /// exist.
    /// </summary>
    public void GetAtlasAsync(string AtlasName, ImageAtlasLoadedDelegate? loadedAtlasCallBack, VarStore? param = null)
    {
        if (mImageAtlas.TryGetValue(AtlasName, out var loadedAtlas))
            loadedAtlasCallBack?.Invoke(loadedAtlas, param);
        else
            DelegateProxy.Instance.OnAsyncLoadAsset(ResourceDefine.UI_ATLAS_PATH + AtlasName, (asset, _, _) =>
            {
                if (OnLoadUIAtlasComplete(AtlasName, asset) is { } atlas)
                    loadedAtlasCallBack?.Invoke(atlas, param);
            });
    }

    /// <summary>Returns the atlas for a loaded picture, or null if the picture is missing.</summary>
    ImageAtlas? OnLoadUIAtlasComplete(string name, object? asset) => asset is null ? null : GetAtlas(name);

    public bool ContainsTextureAtlas(string AtlasName) => mTextureAtlas.ContainsKey(AtlasName);

    /// <summary>Reloads a picture. Returns null if it wasn't loaded before.</summary>
    public TextureAtlas? UpdateTextureKey(string name) => mTextureAtlas.Remove(name) ? GetTextureAtlas(name) : null;
}
