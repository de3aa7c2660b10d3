using Common;

namespace ContentTool;

/// <summary>What the first start makes in which order, and what is still missing. The running game reads that.</summary>
public sealed class FirstStart
{
    const string File = "first.txt";

    readonly Build build;
    readonly StillToMake.List missing;
    readonly List<(Pace Pace, string Path)> order;

    public FirstStart(Build build)
    {
        this.build = build;
        string[] maker = [Environment.ProcessPath!, typeof(FirstStart).Assembly.Location, build.ContentFolder, build.DataFolder];
        missing = new(maker, StillToMake.Read(build.DataFolder)?.Paths ?? new(StringComparer.OrdinalIgnoreCase));
        order = [.. System.IO.File.ReadLines(Path.Combine(build.ContentFolder, File)).Where(static line => line != "" && line[0] != '#')
            .Select(static line => line.Split(' ')).Select(static words => (Enum.Parse<Pace>(words[0], ignoreCase: true), words[1]))];
    }

    /// <summary>What belongs together, as the file names it.</summary>
    public IEnumerable<Func<string, bool>> Groups(Pace pace) =>
        order.Where(one => one.Pace == pace).Select(one => (Func<string, bool>)(path => Fits(one.Path, path)));

    /// <summary>When a picture, a film or a bank of sounds is made.</summary>
    public Pace PaceOf(string path) => order.Find(one => Fits(one.Path, path)) is (var pace, not null) ? pace : Pace.Rest;

    static bool Fits(string pattern, string path) =>
        pattern.EndsWith('*') ? path.StartsWith(pattern.AsSpan(..^1), StringComparison.Ordinal) : path == pattern;

    public void Lacks(IEnumerable<string> paths) => Change(() =>
    {
        foreach (var path in paths)
            missing.Paths[path] = path.StartsWith("sounds/", StringComparison.Ordinal) ? StillToMake.ForNone : PaceOf(path) switch
            {
                Pace.Role => StillToMake.ForRole,
                Pace.World => StillToMake.ForWorld,
                _ => StillToMake.ForNone,
            };
    });

    public void Has(IEnumerable<string> paths) => Change(() =>
    {
        foreach (var path in paths) missing.Paths.Remove(path);
    });

    void Change(Action change)
    {
        lock (missing)
        {
            change();
            StillToMake.Write(build.DataFolder, missing);
        }
    }
}
