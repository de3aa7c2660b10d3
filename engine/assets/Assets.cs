using System.Numerics;

namespace Engine;

/// <summary>
/// All assets, which are loaded by path without extension. An asset stays cached while it is in use, so the same path
/// returns the same object. If there is no such asset, the result is null.
/// </summary>
public static partial class Assets
{
    /// <summary>
    /// A cached asset. <see cref="UnloadUnused"/> makes the reference weak until the asset is loaded again, except for
    /// object trees.
    /// </summary>
    sealed class CachedAsset(object asset)
    {
        readonly WeakReference weak = new(asset);
        public object? Strong = asset;

        public object? MakeStrong() => Strong = weak.Target;

        public bool Is(object other) => ReferenceEquals(weak.Target, other);
    }

    static readonly List<IAssetSource> sources = [];
    static readonly Dictionary<string, List<CachedAsset>> loaded = [];
    static readonly HashSet<string> missing = [];
    static SceneObject? templateRoot;

    /// <summary>Adds a source. Sources are asked in the order in which they were added.</summary>
    /// <param name="first">Whether this source is asked before all existing ones.</param>
    public static void AddSource(IAssetSource source, bool first = false) =>
        sources.Insert(first ? 0 : sources.Count, source);

    /// <summary>
    /// Removes the sources of an assembly and clears the cache. Called before an updated game library starts, because
    /// that brings its own classes.
    /// </summary>
    public static void RemoveSources(System.Reflection.Assembly assembly)
    {
        sources.RemoveAll(source => source.GetType().Assembly == assembly);
        ClearCache();
    }

    public static object? Load(string path, Type? type = null)
    {
        type ??= typeof(object);
        if (path == "")
            return null;
        if (FindLoaded(path, type) is { } cached)
            return cached;
        object? found = null;
        for (var i = 0; i < sources.Count && found is null; i++)
            found = Open(sources[i], path, type);
        return KeepLoaded(path, type, found);
    }

    public static T? Load<T>(string path)
        where T : class => (T?)Load(path, typeof(T));

    /// <summary>
    /// Loads an asset in the background. The request completes in a later frame, with null if there is no such asset.
    /// </summary>
    public static Request LoadAsync(string path, Type? type = null)
    {
        type ??= typeof(object);
        // Keep a reference until the request completes, because the asset could be unloaded before.
        var cached = FindLoaded(path, type);
        IAssetSource[] sourcesToAsk = path == "" || cached is not null ? [] : [.. sources];
        return Loads.Start(typeof(Assets), path, type, sourcesToAsk, found =>
            path == "" ? null : cached ?? KeepLoaded(path, type, found)
        );
    }

    public static Shader? Shader(string name) => Engine.Shader.Named(name);

    /// <summary>Returns all sprites of a sheet.</summary>
    public static Sprite[] Sprites(string path) => Load<Sprite[]>(path) ?? [];

    /// <summary>
    /// Removes an asset from the cache, so that the next load reads it again. Objects that use it keep it. Object trees
    /// stay in the cache.
    /// </summary>
    public static void Unload(object? asset)
    {
        if (asset is null or SceneObject or Component)
            return;
        foreach (var (path, list) in loaded)
            if (list.RemoveAll(l => l.Is(asset)) > 0 && list.Count == 0)
                loaded.Remove(path);
    }

    /// <summary>Releases all cached assets that are not in use, except for object trees, which stay cached.</summary>
    public static void UnloadUnused()
    {
        foreach (var list in loaded.Values)
        foreach (var cached in list)
            if (cached.Strong is not SceneObject)
                cached.Strong = null;
        missing.Clear();
    }

    /// <summary>
    /// Clears the cache after the files of the sources have changed. Objects that use an old asset keep it.
    /// </summary>
    public static void ClearCache()
    {
        loaded.Clear();
        missing.Clear();
        LayoutArt.Reset();
    }

    /// <summary>
    /// Removes object trees from the cache, so that they are built again with pictures that were missing until now.
    /// </summary>
    public static void ClearTemplates()
    {
        foreach (var list in loaded.Values)
            list.RemoveAll(static cached => cached.Strong is SceneObject);
        missing.Clear();
    }

    /// <summary>
    /// Builds template objects. They never run or draw, and survive scene changes. Only copies of them are shown.
    /// </summary>
    internal static T Build<T>(Func<T> build)
    {
        if (templateRoot is not { Alive: true })
        {
            templateRoot = new SceneObject("Templates");
            templateRoot.SetActive(false);
            Scenes.Keep(templateRoot);
        }
        var previousParent = SceneTree.DefaultParent;
        SceneTree.DefaultParent = templateRoot.Transform;
        try
        {
            return build();
        }
        finally
        {
            SceneTree.DefaultParent = previousParent;
        }
    }

    /// <summary>Returns whether an asset of one type can be made from another.</summary>
    internal static bool CanConvert(Type result, Type source) =>
        result == typeof(Sprite) && source == typeof(Texture)
        || typeof(Component).IsAssignableFrom(result) && source == typeof(SceneObject);

    internal static object? Open(IAssetSource source, string path, Type type) =>
        Guard(path, () => source.Open(path, type));

    /// <summary>
    /// Finishes a <see cref="LateAsset"/>, and returns any other asset as it is. Must be called on the main thread.
    /// </summary>
    internal static object? Finish(string path, object? found) =>
        found is LateAsset late ? Guard(path, () => Build(late.Finish)) : found;

    /// <summary>Runs a loading step. An exception is logged with the asset's path, and the result is null.</summary>
    static object? Guard(string path, Func<object?> work)
    {
        var previousContext = Log.Context;
        Log.Context = $"Asset \"{path}\"";
        try
        {
            return work();
        }
        catch (Exception e)
        {
            Log.Error(e.ToString());
            return null;
        }
        finally
        {
            Log.Context = previousContext;
        }
    }

    static object? KeepLoaded(string path, Type type, object? found)
    {
        // The asset may have been loaded synchronously while the background load was running.
        if (FindLoaded(path, type) is { } cached)
            return cached;
        found = Finish(path, found);
        if (found is not null)
        {
            Keep(path, found);
            if (FindLoaded(path, type) is { } converted)
                return converted;
        }
        if (type == typeof(Sprite) && FindInSheet(path) is { } sprite)
        {
            Keep(path, sprite);
            return sprite;
        }
        if (missing.Add(path))
            Log.Warning($"There is no asset \"{path}\"{(type == typeof(object) ? "" : $" of type {type.Name}")}.");
        return null;
    }

    /// <summary>
    /// Finds a sprite by the path of its sheet: "Prefabs/Build/Castle" is the sprite "Castle" of the sheet
    /// "Prefabs/Build".
    /// </summary>
    static Sprite? FindInSheet(string path)
    {
        var slash = path.LastIndexOf('/');
        if (slash < 0)
            return null;
        missing.Add(path[..slash]); // don't warn if the folder has no sheet
        return Array.Find(Sprites(path[..slash]), s => s.Name == path[(slash + 1)..]);
    }

    static object? FindLoaded(string path, Type type)
    {
        if (!loaded.TryGetValue(path, out var list))
            return null;
        foreach (var cached in list)
            if (
                cached.MakeStrong() is { } asset
                && asset is not EngineObject { Alive: false }
                && type.IsInstanceOfType(asset)
            )
                return asset;
        foreach (var cached in list)
        {
            if (cached.Strong is EngineObject { Alive: false } || Convert(cached.Strong, type) is not { } converted)
                continue;
            if (converted is not Component)
                Keep(path, converted);
            return converted;
        }
        return null;
    }

    /// <summary>
    /// Returns an asset as the wanted type. For this, a template can become one of its components, and a texture a
    /// sprite. Returns null if that isn't possible.
    /// </summary>
    internal static object? Convert(object? asset, Type type)
    {
        if (type.IsInstanceOfType(asset))
            return asset;
        if (asset is SceneObject sceneObject && typeof(Component).IsAssignableFrom(type))
            foreach (var part in sceneObject.Parts)
                if (type.IsInstanceOfType(part))
                    return part;
        if (asset is Texture texture && type == typeof(Sprite))
            return new Sprite
            {
                Name = texture.Name,
                Texture = texture,
                Area = new(0, 0, texture.Width, texture.Height),
                Pivot = new Vector2(0.5f),
            };
        return null;
    }

    static void Keep(string path, object asset)
    {
        if (!loaded.TryGetValue(path, out var list))
            loaded[path] = list = [];
        list.Add(new(asset));
    }

    internal static void Reset()
    {
        sources.Clear();
        loaded.Clear();
        missing.Clear();
        templateRoot = null;
        Loads.Reset();
        LateAssets.Reset();
    }
}
