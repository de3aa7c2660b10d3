namespace Engine;

/// <summary>
/// Pictures and sounds that are still being made while the game runs. Loads in the background wait for theirs, which is then made next; what
/// is wanted at once is missing, as any other file that isn't there.
/// </summary>
public static class LateAssets
{
    static volatile IReadOnlyDictionary<string, int>? missing;
    static readonly HashSet<string> asked = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Hears once of each that somebody waits for. Runs on the main thread.</summary>
    public static Action<string>? Ask { private get; set; }

    /// <summary>By path, ignoring case, with the game's first step that cannot do without it, or 0. Null: all are there. Any thread may set another.</summary>
    public static IReadOnlyDictionary<string, int>? Missing
    {
        get => missing;
        set => missing = value;
    }

    /// <summary>How many are missing for a step, and for those before it.</summary>
    public static int NeededFor(int step) => missing?.Values.Count(first => first > 0 && first <= step) ?? 0;

    public static bool Lacks(string path) => missing?.ContainsKey(path) == true;

    /// <summary>How many of those that somebody waits for are still missing.</summary>
    public static int Awaited => missing is { } late ? asked.Count(late.ContainsKey) : 0;

    internal static bool Awaits(string path)
    {
        if (missing is not { } late) return false;
        // A sprite comes with its sheet.
        if (!late.ContainsKey(path) && (path.LastIndexOf('/') is not (> 0 and var slash) || !late.ContainsKey(path = path[..slash]))) return false;
        if (asked.Add(path)) Ask?.Invoke(path);
        return true;
    }

    internal static void Reset()
    {
        (missing, Ask) = (null, null);
        asked.Clear();
    }
}
