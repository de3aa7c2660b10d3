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
    static readonly TimeSpan quiet = TimeSpan.FromMilliseconds(150);

    /// <summary>
    /// The layouts as the open windows show them. They can be older than the files, because a file may be broken for a
    /// while.
    /// </summary>
    static readonly Dictionary<string, LayoutNode> before = [];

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
        watcher.Changed += (_, _) => Wait();
        watcher.Created += (_, _) => Wait();
        watcher.Renamed += (_, _) => Wait();
        watcher.EnableRaisingEvents = true;
    }

    public static void Stop()
    {
        Running = false;
        before.Clear();
        watcher?.Dispose();
        timer?.Dispose();
        watcher = null;
        timer = null;
    }

    static void Wait()
    {
        try
        {
            timer?.Change(quiet, Timeout.InfiniteTimeSpan);
        }
        catch (ObjectDisposedException) { } // a late event of a watcher that was stopped
    }

    /// <summary>Updates everything that was built from layouts to the current state of the files.</summary>
    /// <param name="read">The layouts as they were read before the change.</param>
    public static void Update(IReadOnlyDictionary<string, LayoutNode> read, bool themeChanged)
    {
        foreach (var (name, node) in read)
            before[name] = node;
        var found = new List<LayoutOrigin>();
        foreach (var root in SceneTree.Roots.ToArray())
        {
            root.Owner.ListBelow(found, inactiveToo: true);
            foreach (var origin in found)
                if (origin.Alive && before.TryGetValue(origin.Layout, out var old))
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
    static void Update(SceneObject o, LayoutNode old, LayoutNode now, bool themeChanged)
    {
        if (themeChanged || !now.LooksLike(old))
            LayoutBuilder.Reapply(o, now, keepText: now["text"] == old["text"] && now["key"] == old["key"]);
        foreach (var gone in old.Children.Where(c => now.Find(c.Name) is null))
            EngineObject.Destroy(o.Transform.Find(gone.Name)?.Owner);
        foreach (var child in now.Children)
            if (old.Find(child.Name) is not { } known)
                LayoutBuilder.AddTo(o, child);
            else if (o.Transform.Find(child.Name) is { } there)
                Update(there.Owner, known, child, themeChanged);
    }
}
