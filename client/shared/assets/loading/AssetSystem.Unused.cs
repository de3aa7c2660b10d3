namespace Ordovan.Core.Asset;

// Members that nothing calls yet.
public sealed partial class AssetSystem
{
    SceneLoadInfo? sceneLoadInfo;

    /// <summary>
    /// Starts loading a scene by its build index. The callback runs in every frame until the scene is loaded.
    /// </summary>
    public void LoadSceneAsync(int index, SceneLoadCallback? callback)
    {
        sceneLoadInfo = new()
        {
            SceneIndex = index,
            SceneName = Scenes.NameOf(index),
            callback = callback,
            sceneOperation = Scenes.LoadAsync(index),
        };
        API.UpdateFrame.StartRoutine?.Invoke(ReportProgress(sceneLoadInfo));
    }

    /// <summary>Reports the progress of a scene until it is loaded, or until another one is.</summary>
    IEnumerator<Wait?> ReportProgress(SceneLoadInfo scene)
    {
        while (sceneLoadInfo == scene && !scene.finished)
        {
            scene.Progress();
            yield return null;
        }
    }

    /// <summary>
    /// Returns all pictures of a picture sheet. For other kinds the result has at most one asset.
    /// </summary>
    public T[] LoadAllAsset<T>(string path)
        where T : class
    {
        if (typeof(T) == typeof(Sprite))
            return (T[])(object)LoadAllSpriteAsset(path);
        return LoadAsset<T>(path) is { } asset ? [asset] : [];
    }
}
