namespace Engine;

/// <summary>All scene objects: the ones without a parent, and an index of the tagged ones.</summary>
static class SceneTree
{
    public static readonly List<Transform> Roots = [];

    /// <summary>
    /// The parent for new objects without one while a template is being built. It is inactive, so that templates never
    /// run.
    /// </summary>
    public static Transform? DefaultParent { get; set; }

    static readonly Dictionary<string, List<SceneObject>> tagged = [];

    public static void ChangeTag(SceneObject sceneObject, string oldTag, string newTag)
    {
        if (oldTag == newTag)
            return;
        if (oldTag != "" && tagged.TryGetValue(oldTag, out var oldList))
            oldList.Remove(sceneObject);
        if (newTag == "")
            return;
        if (!tagged.TryGetValue(newTag, out var list))
            tagged[newTag] = list = [];
        list.Add(sceneObject);
    }

    public static SceneObject? FindTagged(string tag)
    {
        if (tagged.TryGetValue(tag, out var list))
            foreach (var sceneObject in list)
                if (sceneObject.Active)
                    return sceneObject;
        return null;
    }

    public static void ListTagged(string tag, List<SceneObject> result)
    {
        result.Clear();
        if (!tagged.TryGetValue(tag, out var list))
            return;
        foreach (var sceneObject in list)
            if (sceneObject.Active)
                result.Add(sceneObject);
    }

    public static SceneObject? Find(string name)
    {
        foreach (var root in Roots)
            if (Find(root, name) is { } found)
                return found;
        return null;
    }

    static SceneObject? Find(Transform transform, string name)
    {
        if (!transform.Owner.Active)
            return null;
        if (transform.Owner.Name == name)
            return transform.Owner;
        for (var i = 0; i < transform.Count; i++)
            if (Find(transform[i], name) is { } found)
                return found;
        return null;
    }

    public static T? FindAny<T>()
        where T : Component
    {
        foreach (var root in Roots)
            if (root.Owner.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the number of objects in a tree, including its root.</summary>
    public static int Count(Transform transform)
    {
        var count = 1;
        for (var i = 0; i < transform.Count; i++)
            count += Count(transform[i]);
        return count;
    }

    /// <summary>
    /// Returns all running components that have a hook. This creates a new list, so use it for rare events only.
    /// </summary>
    public static List<Component> Listening(Hook hook)
    {
        var result = new List<Component>();
        var partsOfRoot = new List<Component>();
        foreach (var root in Roots)
        {
            root.Owner.ListBelow(partsOfRoot);
            foreach (var part in partsOfRoot)
                if (part.Running && part.Has(hook))
                    result.Add(part);
        }
        return result;
    }

    /// <summary>
    /// Destroys all objects except the kept ones. This is repeated, because hooks can create new objects meanwhile.
    /// </summary>
    public static void Clear(bool keptToo)
    {
        const int maxRounds = 10;
        for (var round = 0; round < maxRounds; round++)
        {
            var rootsToDestroy = Roots.FindAll(r => keptToo || !Scenes.IsKept(r.Owner));
            if (rootsToDestroy.Count == 0)
                return;
            foreach (var root in rootsToDestroy)
                EngineObject.DestroyNow(root.Owner);
        }
        Log.Error("Objects keep making new ones while they are destroyed.");
    }
}
