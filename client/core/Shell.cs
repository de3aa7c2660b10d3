namespace Ordovan.Core;

/// <summary>
/// Marks features that others already call but that are not built yet. Such a class answers empty, zero or false,
/// and says so once a run.
/// </summary>
public static class Shell
{
    /// <summary>How each of these notes ends.</summary>
    public const string Ending = "is not in this version yet.";

    static readonly HashSet<string> said = [];

    public static void Note(string feature)
    {
        lock (said)
            if (!said.Add(feature)) return;
        Log.Warning($"{feature} {Ending}");
    }

    public static void Reset()
    {
        lock (said) said.Clear();
    }
}
