namespace Engine;

/// <summary>Scenes are built by code. A change happens at the end of a frame.</summary>
public static class Scenes
{
    static readonly List<(string Name, Action Build)> known = [];
    static readonly HashSet<SceneObject> kept = [];
    static readonly Queue<(string Name, Request Request)> asked = [];
    static (Request Request, string Error)? changed;

    /// <summary>The order of registration is the build index.</summary>
    public static void Register(string name, Action build)
    {
        known.RemoveAll(k => k.Name == name);
        known.Add((name, build));
    }

    public static void Load(string name) => LoadAsync(name);

    /// <summary>Done in the frame after the change, when the new objects can be found.</summary>
    public static Request LoadAsync(string name)
    {
        var request = new Request();
        asked.Enqueue((name, request));
        return request;
    }
    public static Request LoadAsync(int index) => LoadAsync(NameOf(index));

    /// <summary>Empty when there is none of this index.</summary>
    public static string NameOf(int index) => index >= 0 && index < known.Count ? known[index].Name : "";

    /// <summary>The object, with all that stands in its tree, outlives scene changes.</summary>
    public static void Keep(SceneObject o) => kept.Add(o);

    /// <summary>How many objects there are, sleeping ones too: a closed window must not leave any.</summary>
    public static int ObjectCount
    {
        get
        {
            var all = 0;
            foreach (var root in SceneTree.Roots) all += SceneTree.Count(root);
            return all;
        }
    }

    internal static bool IsKept(SceneObject root)
    {
        foreach (var o in kept)
        {
            if (!o.Alive) continue;
            var top = o.Transform;
            while (top.Parent is not null) top = top.Parent;
            if (ReferenceEquals(top.Owner, root)) return true;
        }
        return false;
    }

    /// <summary>One change a frame.</summary>
    internal static void Change()
    {
        if (asked.TryDequeue(out var next)) Change(next.Name, next.Request);
    }

    static void Change(string name, Request request)
    {
        kept.RemoveWhere(o => !o.Alive);
        var at = known.FindIndex(k => k.Name == name);
        if (at < 0)
        {
            Log.Error($"There is no scene \"{name}\".");
            request.Finish(null, "There is no such scene.");
            return;
        }
        SceneTree.Clear(keptToo: false);
        var error = "";
        try { known[at].Build(); }
        catch (Exception e)
        {
            Log.Error(e, $"Scene \"{name}\"");
            error = e.Message;
        }
        changed = (request, error);
    }

    internal static void ReportChange()
    {
        changed?.Request.Finish(null, changed.Value.Error);
        changed = null;
    }

    internal static void Reset()
    {
        known.Clear();
        kept.Clear();
        asked.Clear();
        changed = null;
    }
}
