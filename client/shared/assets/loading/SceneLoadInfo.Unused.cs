namespace Ordovan.Core.Asset;

public delegate void SceneLoadCallback(SceneLoadInfo info);

/// <summary>Not in use. A scene that is being loaded by its build index.</summary>
public sealed class SceneLoadInfo
{
    public int SceneIndex { get; init; }
    public string SceneName { get; init; } = "";
    public SceneLoadCallback? callback { get; init; }
    public required Request sceneOperation { get; init; }
    public bool finished { get; private set; }

    public void Progress()
    {
        callback?.Invoke(this);
        finished = sceneOperation.Done;
    }
}
