using System.Reflection;

namespace Engine;

/// <summary>The components for the words of "kind=".</summary>
static class LayoutKinds
{
    /// <summary>The component for a word, and the functions that create it and read its settings.</summary>
    public sealed record Kind(Type Part, Func<Component> Make, Action<Component, LayoutNode>? Set);

    /// <summary>
    /// The components that every window has: the canvas, its scaling, and the data that the game reads about the
    /// window.
    /// </summary>
    static readonly string[] windowWords = ["canvas", "screen", "panel"];

    static readonly Dictionary<string, Kind> customKinds = new(StringComparer.Ordinal);
    static readonly List<Assembly> assemblies = [typeof(LayoutKinds).Assembly];
    static readonly Dictionary<string, Kind?> classes = new(StringComparer.Ordinal);

    /// <summary>
    /// Registers the component for a word. If it derives from the engine's own component for that word, it is first set
    /// up like that one.
    /// </summary>
    public static void Add<T>(string word, Action<T, LayoutNode>? set)
        where T : Component, new()
    {
        var kind = Of(set);
        if (
            PlainKinds.All.TryGetValue(word, out var plain)
            && plain.Set is { } plainSet
            && plain.Part.IsAssignableFrom(typeof(T))
        )
            kind = kind with { Set = plainSet + kind.Set };
        customKinds[word] = kind;
    }

    /// <summary>
    /// Adds an assembly to search for components. If two of the added ones have a class of the same name, that of the
    /// later one is used.
    /// </summary>
    public static void Add(Assembly assembly)
    {
        if (!assemblies.Contains(assembly))
            assemblies.Insert(1, assembly);
        classes.Clear();
    }

    public static Kind Of<T>(Action<T, LayoutNode>? set = null)
        where T : Component, new() =>
        new(typeof(T), static () => new T(), set is null ? null : (part, node) => set((T)part, node));

    public static void Reset()
    {
        customKinds.Clear();
        classes.Clear();
        assemblies.RemoveRange(1, assemblies.Count - 1);
    }

    /// <summary>
    /// Returns the components of a node in the order in which they are added. Words that need no component are left
    /// out.
    /// </summary>
    public static IEnumerable<Kind> PartsOf(LayoutNode node)
    {
        var words = node["root"] switch
        {
            "panel" => windowWords.Union(node.Kinds),
            { } root => node.Kinds.Prepend(root),
            null => node.Kinds,
        };
        foreach (var word in words)
            if (Find(node, word) is { } kind)
                yield return kind;
        foreach (var kind in LayoutGroups.PartsOf(node))
            yield return kind;
        foreach (var extra in node.Extras)
        {
            // A tool that draws windows without the game doesn't have the game's own components, so leave them out.
            if (Layouts.ShowSamples && FindClass(extra.Name) is null && !PlainKinds.All.ContainsKey(extra.Name))
                continue;
            var kind = FindClass(extra.Name)
                ?? Find(extra, extra.Name)
                ?? throw extra.Fault($"no component '{extra.Name}'");
            // The component reads the values behind its own name, not those of the object.
            yield return kind with
            {
                Set = kind.Set is { } set ? (part, _) => set(part, extra) : null,
            };
        }
    }

    public static bool HasPart(LayoutNode node, Type part)
    {
        if (part == typeof(SceneObject) || part.IsAssignableFrom(typeof(CanvasRect)))
            return true;
        foreach (var kind in PartsOf(node))
            if (part.IsAssignableFrom(kind.Part))
                return true;
        return false;
    }

    static Kind? Find(LayoutNode node, string word)
    {
        if (customKinds.TryGetValue(word, out var kind) || PlainKinds.All.TryGetValue(word, out kind))
            return kind;
        if (PlainKinds.WithoutComponent.Contains(word))
            return null;
        throw node.Fault($"no kind '{word}'");
    }

    /// <summary>Finds any component by its class name. Its saved values can be set in the layout.</summary>
    static Kind? FindClass(string name)
    {
        if (classes.TryGetValue(name, out var cached))
            return cached;
        foreach (var assembly in assemblies)
        foreach (var type in TypeNames.Of(assembly, name))
            if (!type.IsAbstract && !type.IsGenericType && type.IsSubclassOf(typeof(Component)))
                return classes[name] = new(
                    type,
                    () => (Component)Activator.CreateInstance(type, nonPublic: true)!,
                    LayoutValues.Set
                );
        return classes[name] = null;
    }
}
