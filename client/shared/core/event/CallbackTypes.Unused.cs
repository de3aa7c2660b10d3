// Types of callbacks that nothing uses yet.
namespace Ordovan.Launch.Delegate
{
    /// <summary>
    /// Name first, then the asset: the reverse of AssetCallback.
    /// </summary>
    public delegate void OnAssetLoaded(string strFileName, object? asset);
    public delegate void OnWidgetLoadedAll(SceneObject panel);
    public delegate void TextureAtlasLoadedDelegate(object? atlas, VarStore? varStore);
}

namespace Ordovan.GameLogic.Delegate
{
    /// <summary>
    /// The store is declared non-null, unlike that of OnNextEnterFrameDelegate.
    /// </summary>
    public delegate void OnResultVarStoreDelegate(VarStore varStore);
}
