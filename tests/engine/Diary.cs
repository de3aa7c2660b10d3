/*
 * Logs each engine hook as "name.call" in one static list that all instances share, so a test can
 * compare the order of calls across objects. Tests also add entries of their own.
 */
using Engine;

/// <summary>A component that records the engine's calls.</summary>
class Diary : Component
{
    public static readonly List<string> Lines = [];

    void Record(string call) => Lines.Add($"{Name}.{call}");

    protected override void WhenCreated() => Record("created");

    protected override void WhenEnabled() => Record("enabled");

    protected override void WhenStarted() => Record("started");

    protected override void WhenFixed() => Record("fixed");

    protected override void WhenFrame() => Record("frame");

    protected override void WhenLate() => Record("late");

    protected override void WhenDisabled() => Record("disabled");

    protected override void WhenDestroyed() => Record("destroyed");

    /// <summary>
    /// Empties the list as well, so each call returns only what was logged since the last one.
    /// </summary>
    public static string Take()
    {
        var text = string.Join(" ", Lines);
        Lines.Clear();
        return text;
    }
}
