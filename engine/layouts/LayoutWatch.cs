namespace Engine;

/// <summary>
/// The name of the layout that an object was built from, so that changes of the file can be applied to it.
/// </summary>
sealed class LayoutOrigin : Component
{
    [Saved]
    public string Layout { get; set; } = "";
}

/// <summary>A watcher that applies changes of layout files to the open windows.</summary>
static class LayoutWatch
{
    /// <summary>How long to wait after a change, because editors write a file in several steps.</summary>
    static readonly TimeSpan quietTime = TimeSpan.FromMilliseconds(150);

    /// <summary>
    /// The layouts as the open windows show them. They can be older than the files, because a file may be broken for a
    /// while.
    /// </summary>
    static readonly Dictionary<string, LayoutNode> shownLayouts = [];

    static FileSystemWatcher? watcher;
    static Timer? timer;

    /// <summary>Whether layout files are being watched. Objects then need a <see cref="LayoutOrigin"/>.</summary>
    public static bool Running { get; private set; }

    public static void Start(string folder)
    {
        Stop();
        Running = true;
        if (!Directory.Exists(folder))
            return;
        timer = new(_ => GameLoop.Post(Layouts.Reload));
        watcher = new(folder, "*.ui")
        {
            IncludeSubdirectories = true,
            NotifyFilter = NotifyFilters.LastWrite | NotifyFilters.FileName,
        };
        watcher.Changed += (_, _) => RestartTimer();
        watcher.Created += (_, _) => RestartTimer();
        watcher.Renamed += (_, _) => RestartTimer();
        watcher.EnableRaisingEvents = true;
    }

    public static void Stop()
    {
        Running = false;
        shownLayouts.Clear();
        watcher?.Dispose();
        timer?.Dispose();
        watcher = null;
        timer = null;
    }

    static void RestartTimer()
    {
        try
        {
            timer?.Change(quietTime, Timeout.InfiniteTimeSpan);
        }
        catch (ObjectDisposedException) { } // a late event of a watcher that was stopped
    }

    /// <summary>Updates everything that was built from layouts to the current state of the files.</summary>
    /// <param name="layoutsBefore">The layouts as they were read before the change.</param>
    public static void Update(IReadOnlyDictionary<string, LayoutNode> layoutsBefore, bool themeChanged)
    {
        foreach (var (name, node) in layoutsBefore)
            shownLayouts[name] = node;
        var origins = new List<LayoutOrigin>();
        foreach (var root in SceneTree.Roots.ToArray())
        {
            root.Owner.ListBelow(origins, inactiveToo: true);
            foreach (var origin in origins)
                if (origin.Alive && shownLayouts.TryGetValue(origin.Layout, out var old))
                    try
                    {
                        Update(origin.Owner, old, Layouts.Read(origin.Layout), themeChanged);
                    }
                    catch (Exception e) when (e is LayoutException or IOException)
                    {
                        Log.Error(e.Message);
                    }
        }
    }

    /// <summary>Updates only what has changed in the file, so that values set by the game stay.</summary>
    static void Update(SceneObject sceneObject, LayoutNode old, LayoutNode updated, bool themeChanged)
    {
        if (themeChanged || !updated.LooksLike(old))
            LayoutBuilder.Reapply(
                sceneObject,
                updated,
                keepText: updated["text"] == old["text"] && updated["key"] == old["key"]
            );
        foreach (var removed in old.Children.Where(c => updated.Find(c.Name) is null))
            EngineObject.Destroy(sceneObject.Transform.Find(removed.Name)?.Owner);
        foreach (var child in updated.Children)
            if (old.Find(child.Name) is not { } oldChild)
                LayoutBuilder.AddTo(sceneObject, child);
            else if (sceneObject.Transform.Find(child.Name) is { } childTransform)
                Update(childTransform.Owner, oldChild, child, themeChanged);
    }
}
