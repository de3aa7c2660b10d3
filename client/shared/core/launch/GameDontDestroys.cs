namespace Ordovan.Launch;

/// <summary>The objects that survive scene changes. A soft restart destroys them.</summary>
public sealed class GameDontDestroys : Singleton<GameDontDestroys>
{
    readonly List<SceneObject> dontdestroyObjects = [];

    public int Count => dontdestroyObjects.Count;

    public void DontDestroyOnLoad(SceneObject obj)
    {
        Scenes.Keep(obj);
        dontdestroyObjects.Add(obj);
    }

    public void DestroyAll()
    {
        foreach (var obj in dontdestroyObjects)
            EngineObject.Destroy(obj);
        dontdestroyObjects.Clear();
    }
}
