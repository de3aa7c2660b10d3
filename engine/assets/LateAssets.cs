namespace Engine;

/// <summary>
/// Pictures, films and sounds that are still being generated while the game runs. A background load waits for its file,
/// which is then generated next. A synchronous load fails as for any other missing file.
/// </summary>
public static class LateAssets
{
    static volatile IReadOnlyDictionary<string, int>? missing;
    static readonly HashSet<string> requested = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Called on the main thread, once for each missing path that a load waits for.</summary>
    public static Action<string>? Requested { private get; set; }

    /// <summary>
    /// The paths of the missing files, ignoring case. Each has the number of the first step of the game that can't do
    /// without the file, such as entering the world, or 0 if there is none. Null if nothing is missing. Can be set from
    /// any thread.
    /// </summary>
    public static IReadOnlyDictionary<string, int>? Missing
    {
        get => missing;
        set => missing = value;
    }

    /// <summary>Returns how many files are missing for this step of the game and the steps before it.</summary>
    public static int NeededFor(int step) =>
        missing?.Values.Count(firstStep => firstStep > 0 && firstStep <= step) ?? 0;

    public static bool IsMissing(string path) => missing?.ContainsKey(path) == true;

    /// <summary>The number of missing files that a load is waiting for.</summary>
    public static int Awaited => missing is { } missingFiles ? requested.Count(missingFiles.ContainsKey) : 0;

    /// <summary>Returns whether a load has to wait for the file. If so, the file is generated next.</summary>
    internal static bool RequestIfMissing(string path)
    {
        if (missing is not { } missingFiles)
            return false;
        // A sprite is part of its sheet, so wait for the sheet.
        var slash = path.LastIndexOf('/');
        if (!missingFiles.ContainsKey(path) && slash > 0)
            path = path[..slash];
        if (!missingFiles.ContainsKey(path))
            return false;
        if (requested.Add(path))
            Requested?.Invoke(path);
        return true;
    }

    internal static void Reset()
    {
        missing = null;
        Requested = null;
        requested.Clear();
    }
}
