namespace Ordovan.Core.Asset;

// Members that nothing calls yet.
public sealed partial class AssetSystem
{
    public void LoadSceneAsync(int index, SceneLoadCallback? callback) =>
        sceneLoadInfo = new()
        {
            SceneIndex = index,
            SceneName = Scenes.NameOf(index),
            callback = callback,
            sceneOperation = Scenes.LoadAsync(index),
        };
}
