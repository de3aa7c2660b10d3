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

    public static void ChangeTag(SceneObject o, string old, string next)
    {
        if (old == next)
            return;
        if (old != "" && tagged.TryGetValue(old, out var before))
            before.Remove(o);
        if (next == "")
            return;
        if (!tagged.TryGetValue(next, out var list))
            tagged[next] = list = [];
        list.Add(o);
    }

    public static SceneObject? FindTagged(string tag)
    {
        if (tagged.TryGetValue(tag, out var list))
            foreach (var o in list)
                if (o.Active)
                    return o;
        return null;
    }

    public static void ListTagged(string tag, List<SceneObject> into)
    {
        into.Clear();
        if (!tagged.TryGetValue(tag, out var list))
            return;
        foreach (var o in list)
            if (o.Active)
                into.Add(o);
    }

    public static SceneObject? Find(string name)
    {
        foreach (var root in Roots)
            if (Find(root, name) is { } found)
                return found;
        return null;
    }

    static SceneObject? Find(Transform at, string name)
    {
        if (!at.Owner.Active)
            return null;
        if (at.Owner.Name == name)
            return at.Owner;
        for (var i = 0; i < at.Count; i++)
            if (Find(at[i], name) is { } found)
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
    public static int Count(Transform at)
    {
        var all = 1;
        for (var i = 0; i < at.Count; i++)
            all += Count(at[i]);
        return all;
    }

    /// <summary>
    /// Returns all running components that have a hook. This creates a new list, so use it for rare events only.
    /// </summary>
    public static List<Component> Listening(Hook hook)
    {
        var all = new List<Component>();
        var some = new List<Component>();
        foreach (var root in Roots)
        {
            root.Owner.ListBelow(some);
            foreach (var part in some)
                if (part.Running && part.Has(hook))
                    all.Add(part);
        }
        return all;
    }

    /// <summary>
    /// Destroys all objects except the kept ones. This is repeated, because hooks can create new objects meanwhile.
    /// </summary>
    public static void Clear(bool keptToo)
    {
        const int maxRounds = 10;
        for (var round = 0; round < maxRounds; round++)
        {
            var leaving = Roots.FindAll(r => keptToo || !Scenes.IsKept(r.Owner));
            if (leaving.Count == 0)
                return;
            foreach (var root in leaving)
                EngineObject.DestroyNow(root.Owner);
        }
        Log.Error("Objects keep making new ones while they are destroyed.");
    }
}
