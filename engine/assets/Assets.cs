using System.Numerics;

namespace Engine;

/// <summary>
/// Everything that is loaded by path, without extension. An asset stays as long as somebody uses it: the same path gives the
/// same object until then. A missing or broken one is logged and gives null.
/// </summary>
public static class Assets
{
    /// <summary>Held firmly until the next <see cref="UnloadUnused"/>, afterwards only while somebody uses it.</summary>
    sealed class Loaded(object asset)
    {
        readonly WeakReference inUse = new(asset);
        public object? Held = asset;
        public object? Take() => Held = inUse.Target;
        public bool Is(object other) => ReferenceEquals(inUse.Target, other);
    }

    static readonly List<IAssetSource> sources = [];
    static readonly Dictionary<string, Func<SceneObject>> templates = [];
    static readonly Dictionary<string, List<Loaded>> loaded = [];
    static readonly HashSet<string> missing = [];
    static SceneObject? nursery;

    /// <summary>Sources are asked in the order in which they were added, but for one that holds over all that are there.</summary>
    public static void Use(IAssetSource source, bool first = false) => sources.Insert(first ? 0 : sources.Count, source);

    /// <summary>A game that was loaded into another one builds everything anew, from its own classes.</summary>
    public static void ForgetSources(System.Reflection.Assembly of)
    {
        sources.RemoveAll(source => source.GetType().Assembly == of);
        Forget();
    }

    /// <summary>An object tree written in code. It is built once; whoever wants to show it makes copies.</summary>
    public static void Template(string path, Func<SceneObject> build) => templates[path] = build;

    public static object? Load(string path, Type? type = null)
    {
        type ??= typeof(object);
        if (path == "") return null;
        if (Known(path, type) is { } known) return known;
        object? found = null;
        if (!templates.ContainsKey(path))
            for (var i = 0; i < sources.Count && found is null; i++) found = Open(sources[i], path, type);
        return Settle(path, type, found);
    }

    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    /// <summary>Turns done in a later frame; the result is null when there is no such asset.</summary>
    public static Request LoadAsync(string path, Type? type = null)
    {
        type ??= typeof(object);
        var template = path == "" || templates.ContainsKey(path);
        // Held until the answer: it may be unloaded before.
        var known = template ? null : Known(path, type);
        return Loads.Start(typeof(Assets), path, type, template || known is not null ? [] : [.. sources],
            found => path == "" ? null : known ?? Settle(path, type, found));
    }

    public static Shader? Shader(string name) => Engine.Shader.Named(name);

    /// <summary>All pictures of a sheet.</summary>
    public static Sprite[] Sprites(string path) => Load<Sprite[]>(path) ?? [];

    /// <summary>The next load of it reads it anew. Whoever still uses it keeps it.</summary>
    public static void Unload(object? asset)
    {
        if (asset is null or SceneObject or Component) return;
        foreach (var (path, list) in loaded)
            if (list.RemoveAll(l => l.Is(asset)) > 0 && list.Count == 0) loaded.Remove(path);
    }

    /// <summary>Lets go of all that nobody else holds.</summary>
    public static void UnloadUnused()
    {
        foreach (var list in loaded.Values)
            foreach (var one in list)
                if (one.Held is not SceneObject) one.Held = null;
        missing.Clear();
    }

    /// <summary>What the sources hold has changed: all is read anew. Whoever uses an old asset keeps it.</summary>
    public static void Forget()
    {
        loaded.Clear();
        missing.Clear();
        LayoutArt.Reset();
    }

    /// <summary>Layouts and figures are built anew when they are next wanted: some of their pictures were missing until now.</summary>
    public static void ForgetTemplates()
    {
        foreach (var list in loaded.Values) list.RemoveAll(static one => one.Held is SceneObject);
        missing.Clear();
    }

    /// <summary>Builds objects that neither run nor draw, and outlive scene changes: only their copies live.</summary>
    internal static T Build<T>(Func<T> build)
    {
        if (nursery is not { Alive: true })
        {
            nursery = new SceneObject("Templates");
            nursery.SetActive(false);
            Scenes.Keep(nursery);
        }
        var outer = SceneTree.Nursery;
        SceneTree.Nursery = nursery.Transform;
        try { return build(); }
        finally { SceneTree.Nursery = outer; }
    }

    /// <summary>Whether an asset of one type can be made from another.</summary>
    internal static bool CanMake(Type wanted, Type from) =>
        wanted == typeof(Sprite) && from == typeof(Texture) || typeof(Component).IsAssignableFrom(wanted) && from == typeof(SceneObject);

    internal static object? Open(IAssetSource source, string path, Type type) => Guard(path, () => source.Open(path, type));

    /// <summary>Main thread: the last step of an asset that a background source found.</summary>
    internal static object? Finish(string path, object? found) => found is LateAsset late ? Guard(path, () => Build(late.Finish)) : found;

    /// <summary>Whatever is wrong with an asset is logged with its path, and costs only that asset.</summary>
    static object? Guard(string path, Func<object?> work)
    {
        var outer = Log.About;
        Log.About = $"Asset \"{path}\"";
        try { return work(); }
        catch (Exception e)
        {
            Log.Error(e.ToString());
            return null;
        }
        finally { Log.About = outer; }
    }

    static object? Settle(string path, Type type, object? found)
    {
        // Somebody may have loaded it at once while it was under way.
        if (Known(path, type) is { } known) return known;
        found = Finish(path, templates.TryGetValue(path, out var build) ? new LateAsset(build) : found);
        if (found is not null)
        {
            Keep(path, found);
            if (Known(path, type) is { } wanted) return wanted;
        }
        if (type == typeof(Sprite) && InSheet(path) is { } sprite)
        {
            Keep(path, sprite);
            return sprite;
        }
        if (missing.Add(path)) Log.Warning($"There is no asset \"{path}\"{(type == typeof(object) ? "" : $" of type {type.Name}")}.");
        return null;
    }

    /// <summary>"Prefabs/Build/Castle" is also the sprite "Castle" of the sheet "Prefabs/Build".</summary>
    static Sprite? InSheet(string path)
    {
        var slash = path.LastIndexOf('/');
        if (slash < 0) return null;
        missing.Add(path[..slash]);                             // a folder without a sheet is nothing to warn of
        return Array.Find(Sprites(path[..slash]), s => s.Name == path[(slash + 1)..]);
    }

    static object? Known(string path, Type type)
    {
        if (!loaded.TryGetValue(path, out var list)) return null;
        foreach (var one in list)
            if (one.Take() is { } asset && asset is not EngineObject { Alive: false } && type.IsInstanceOfType(asset)) return asset;
        foreach (var one in list)
        {
            if (one.Held is EngineObject { Alive: false } || Fit(one.Held, type) is not { } made) continue;
            if (made is not Component) Keep(path, made);
            return made;
        }
        return null;
    }

    /// <summary>The asset as the wanted type: a template's component, a picture as a sprite. Null when it cannot be had so.</summary>
    internal static object? Fit(object? asset, Type type)
    {
        if (type.IsInstanceOfType(asset)) return asset;
        if (asset is SceneObject o && typeof(Component).IsAssignableFrom(type))
            foreach (var part in o.Parts)
                if (type.IsInstanceOfType(part)) return part;
        if (asset is Texture texture && type == typeof(Sprite))
            return new Sprite { Name = texture.Name, Texture = texture, Area = new(0, 0, texture.Width, texture.Height), Pivot = new Vector2(0.5f) };
        return null;
    }

    static void Keep(string path, object asset)
    {
        if (!loaded.TryGetValue(path, out var list)) loaded[path] = list = [];
        list.Add(new(asset));
    }

    internal static void Reset()
    {
        sources.Clear();
        templates.Clear();
        loaded.Clear();
        missing.Clear();
        nursery = null;
        Loads.Reset();
        LateAssets.Reset();
        AssetKinds.Reset();
    }
}
