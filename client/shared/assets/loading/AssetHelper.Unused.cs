namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public partial class AssetHelper
{
    /// <summary>
    /// Starts loading a scene by its build index. The callback runs in every frame until the scene is loaded.
    /// </summary>
    public void LoadSceneAsync(int index, SceneLoadCallback? callback) => mAsset.LoadSceneAsync(index, callback);

    public void UnLoadSerializer(Serializer? table) => table?.Destroy();

    public void DestroyImmediate(EngineObject? oObject) => EngineObject.DestroyNow(oObject);

    /// <summary>
    /// Returns all pictures of a picture sheet. For other kinds the result has at most one asset.
    /// </summary>
    public T[] LoadAllAsset<T>(string path, VarStore? varStore = null)
        where T : class => mAsset.LoadAllAsset<T>(path);
}
