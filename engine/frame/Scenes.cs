namespace Engine;

/// <summary>The scenes, which are built by code. The scene changes at the end of a frame.</summary>
public static class Scenes
{
    static readonly List<(string Name, Action Build)> scenes = [];
    static readonly HashSet<SceneObject> keptObjects = [];
    static readonly Queue<(string Name, Request Request)> requested = [];
    static (Request Request, string Error)? finishedChange;

    /// <summary>Registers a scene. The order of registration gives its index.</summary>
    public static void Register(string name, Action build)
    {
        scenes.RemoveAll(scene => scene.Name == name);
        scenes.Add((name, build));
    }

    public static void Load(string name) => LoadAsync(name);

    /// <summary>
    /// Loads a scene. The request completes in the frame after the change, when the new objects can be found.
    /// </summary>
    public static Request LoadAsync(string name)
    {
        var request = new Request();
        requested.Enqueue((name, request));
        return request;
    }

    public static Request LoadAsync(int index) => LoadAsync(NameOf(index));

    /// <summary>Returns the name of a scene, or an empty string if the index is out of range.</summary>
    public static string NameOf(int index) => index >= 0 && index < scenes.Count ? scenes[index].Name : "";

    /// <summary>Keeps the whole tree that an object belongs to when the scene changes.</summary>
    public static void Keep(SceneObject sceneObject) => keptObjects.Add(sceneObject);

    /// <summary>
    /// The number of all objects, including inactive ones. Tests use it to check that a closed window leaves none
    /// behind.
    /// </summary>
    public static int ObjectCount
    {
        get
        {
            var count = 0;
            foreach (var root in SceneTree.Roots)
                count += SceneTree.Count(root);
            return count;
        }
    }

    internal static bool IsKept(SceneObject root)
    {
        foreach (var sceneObject in keptObjects)
        {
            if (!sceneObject.Alive)
                continue;
            var top = sceneObject.Transform;
            while (top.Parent is not null)
                top = top.Parent;
            if (ReferenceEquals(top.Owner, root))
                return true;
        }
        return false;
    }

    /// <summary>Changes to the next requested scene. There is at most one change per frame.</summary>
    internal static void Change()
    {
        if (requested.TryDequeue(out var next))
            Change(next.Name, next.Request);
    }

    static void Change(string name, Request request)
    {
        keptObjects.RemoveWhere(sceneObject => !sceneObject.Alive);
        var index = scenes.FindIndex(scene => scene.Name == name);
        if (index < 0)
        {
            Log.Error($"There is no scene \"{name}\".");
            request.Finish(result: null, "There is no such scene.");
            return;
        }
        SceneTree.Clear(keptToo: false);
        var error = "";
        try
        {
            scenes[index].Build();
        }
        catch (Exception e)
        {
            Log.Error(e, $"Scene \"{name}\"");
            error = e.Message;
        }
        finishedChange = (request, error);
    }

    internal static void ReportChange()
    {
        finishedChange?.Request.Finish(result: null, finishedChange.Value.Error);
        finishedChange = null;
    }

    internal static void Reset()
    {
        scenes.Clear();
        keptObjects.Clear();
        requested.Clear();
        finishedChange = null;
    }
}
