using Common;

namespace ContentTool;

/// <summary>
/// The order in which the first start makes pictures, films and sounds, and a list of what is still missing. The
/// running game reads that list.
/// </summary>
public sealed class FirstStart
{
    const string File = "first.txt";

    readonly Build build;
    readonly MissingAssets.List missing;
    readonly List<(Pace Pace, string Path)> order;

    public FirstStart(Build build)
    {
        this.build = build;
        string[] maker =
        [
            Environment.ProcessPath!,
            typeof(FirstStart).Assembly.Location,
            build.ContentFolder,
            build.DataFolder,
        ];
        missing = new(maker, MissingAssets.Read(build.DataFolder)?.Paths ?? new(StringComparer.OrdinalIgnoreCase));
        order =
        [
            .. System
                .IO.File.ReadLines(Path.Combine(build.ContentFolder, File))
                .Where(static line => line != "" && line[0] != '#')
                .Select(static line => line.Split(' '))
                .Select(static words => (Enum.Parse<Pace>(words[0], ignoreCase: true), words[1])),
        ];
    }

    /// <summary>
    /// Returns the groups that a run makes, in the order of the file. Each group is a function that says whether a path
    /// belongs to it.
    /// </summary>
    public IEnumerable<Func<string, bool>> Groups(Pace pace) =>
        order.Where(one => one.Pace == pace).Select(one => (Func<string, bool>)(path => Matches(one.Path, path)));

    /// <summary>Returns the run that makes a picture, a film or a sound bank.</summary>
    public Pace PaceOf(string path) =>
        order.Find(one => Matches(one.Path, path)) is (var pace, not null) ? pace : Pace.Rest;

    static bool Matches(string pattern, string path) =>
        pattern.EndsWith('*') ? path.StartsWith(pattern.AsSpan(..^1), StringComparison.Ordinal) : path == pattern;

    public void MarkMissing(IEnumerable<string> paths) =>
        UpdateList(() =>
        {
            foreach (var path in paths)
                missing.Paths[path] = path.StartsWith("sounds/", StringComparison.Ordinal)
                    ? MissingAssets.ForNone
                    : PaceOf(path) switch
                    {
                        Pace.Role => MissingAssets.ForRole,
                        Pace.World => MissingAssets.ForWorld,
                        _ => MissingAssets.ForNone,
                    };
        });

    public void MarkDone(IEnumerable<string> paths) =>
        UpdateList(() =>
        {
            foreach (var path in paths)
                missing.Paths.Remove(path);
        });

    void UpdateList(Action change)
    {
        lock (missing)
        {
            change();
            MissingAssets.Write(build.DataFolder, missing);
        }
    }
}
