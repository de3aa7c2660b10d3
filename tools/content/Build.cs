using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Common;

namespace ContentTool;

/// <summary>One run over content/, with its folders and errors. Work whose results are up to date is skipped.</summary>
public sealed class Build : IDisposable
{
    const string State = ".built";

    readonly FileStream lockFile;
    readonly HashSet<string> currentMarks = new(StringComparer.Ordinal);
    int errors;

    public string ContentFolder { get; }
    public string DataFolder { get; }

    /// <summary>The folder with what builds remember for the next one. It isn't part of the game.</summary>
    public string StateFolder => Path.Combine(DataFolder, State);

    /// <summary>How much of the slow work this run does. Once everything has been made, it is always Whole.</summary>
    public Pace Pace { get; }

    /// <summary>The state of the first start. Only used by runs that are not Whole.</summary>
    public FirstStart First => first.Value;

    readonly Lazy<FirstStart> first;

    // Names that content may refer to. The steps that read their sources add them.
    public Names Texts { get; } = new("text key");
    public Names Cells { get; } = new("cell layout");
    public Names Sounds { get; } = new("sound");

    /// <summary>The text keys of each text table.</summary>
    public Dictionary<string, HashSet<string>> TextsByTable { get; } = [];

    public Build(string contentFolder, string dataFolder, Pace pace = Pace.Whole)
    {
        ContentFolder = Path.GetFullPath(contentFolder);
        DataFolder = Path.GetFullPath(dataFolder);
        Directory.CreateDirectory(StateFolder);
        lockFile = Lock(DataFolder);
        Pace = File.Exists(Stamp) ? Pace.Whole : pace;
        first = new(() => new(this));
    }

    /// <summary>The path of a file that exists once everything has been made.</summary>
    string Stamp => Path.Combine(StateFolder, "stamp");

    public void Dispose() => lockFile.Dispose();

    /// <summary>Whether there was an error. Slow work can then wait for the next build.</summary>
    public bool Failed => errors > 0;

    public bool Run(IEnumerable<IStep> steps)
    {
        foreach (var step in steps)
        {
            var clock = Stopwatch.StartNew();
            step.Run(this);
            // Later runs of the first start happen while the game is running, when nobody reads their output.
            if (clock.Elapsed.TotalSeconds > 1 && Pace <= Pace.Login)
                Console.WriteLine($"content: {step.GetType().Name} took {clock.Elapsed.TotalSeconds:0.0} s");
        }
        if (errors > 0)
            return false;
        if (Pace is > Pace.Whole and < Pace.Rest)
            return true;
        foreach (
            var oldMark in Directory
                .EnumerateFiles(StateFolder, "*.made")
                .Where(f => !currentMarks.Contains(f))
                .ToList()
        )
            DeleteOutputs(oldMark);
        MissingAssets.Write(DataFolder, new([], []));
        File.WriteAllText(Stamp, "");
        return true;
    }

    /// <summary>Returns the files below content/FOLDER, as full paths in a fixed order.</summary>
    public List<string> Files(string folder, string pattern)
    {
        var path = Path.Combine(ContentFolder, folder);
        if (!Directory.Exists(path))
            return [];
        var files = Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories).ToList();
        files.Sort(StringComparer.Ordinal);
        return files;
    }

    /// <summary>Returns the full path of a file in the data folder, and creates the file's folder.</summary>
    public string Output(string path)
    {
        var full = Path.Combine(DataFolder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        return full;
    }

    /// <summary>
    /// Reports an error, which fails the build after all steps have run. It has the compiler's format, so that editors
    /// can jump to the line.
    /// </summary>
    public void Error(string file, int line, string reason)
    {
        Interlocked.Increment(ref errors);
        Console.Error.WriteLine($"{file}({Math.Max(line, 1)}): error CONTENT: {reason}");
    }

    /// <summary>
    /// Does the work unless its inputs (and the code that does it) are the same as last time and its outputs still
    /// exist. The work returns what it wrote, as paths below the data folder; what it no longer writes is deleted.
    /// </summary>
    public void Once(string name, IEnumerable<string> inputs, Func<IEnumerable<string>> work)
    {
        var mark = Path.Combine(StateFolder, name + ".made");
        currentMarks.Add(mark);
        var code = work.Method.Module.ModuleVersionId.ToString();
        var key = HashOf(inputs, code);
        var lastLines = File.Exists(mark) ? File.ReadAllLines(mark) : [];
        if (
            lastLines.Length > 0
            && lastLines[0] == key
            && lastLines.Skip(1).All(o => File.Exists(Path.Combine(DataFolder, o)))
        )
            return;

        var errorsBefore = errors;
        var outputs = work().ToList();
        if (errors > errorsBefore)
            return;
        foreach (var obsolete in lastLines.Skip(1).Except(outputs))
            File.Delete(Path.Combine(DataFolder, obsolete));
        File.WriteAllLines(mark, outputs.Prepend(key));
    }

    string HashOf(IEnumerable<string> files, string code)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(code));
        foreach (var file in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(ContentFolder, file)));
            hash.AppendData(SHA256.HashData(File.ReadAllBytes(file)));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    void DeleteOutputs(string mark)
    {
        foreach (var output in File.ReadLines(mark).Skip(1))
            File.Delete(Path.Combine(DataFolder, output));
        File.Delete(mark);
    }

    /// <summary>
    /// Locks the data folder, and waits if another build is using it. After the wait, everything is usually up to date.
    /// </summary>
    public static FileStream Lock(string dataFolder)
    {
        var path = Path.Combine(dataFolder, State, "lock");
        var clock = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (clock.Elapsed < TimeSpan.FromMinutes(10))
            {
                Thread.Sleep(50);
            }
        }
    }
}
