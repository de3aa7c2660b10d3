namespace ContentTool;

/// <summary>The pictures in the data folder, each with a key of everything that it was drawn from.</summary>
sealed class DrawnPictures(Build build)
{
    readonly string file = FileOf(build);

    public Dictionary<string, string> Keys { get; private set; } = Read(FileOf(build));

    public void Keep(Dictionary<string, string> keys)
    {
        Keys = keys;
        // Write to another file first, because this process can be ended at any time.
        File.WriteAllLines(
            file + ".new",
            keys.OrderBy(static one => one.Key, StringComparer.Ordinal).Select(static one => one.Key + "\t" + one.Value)
        );
        File.Move(file + ".new", file, overwrite: true);
    }

    static string FileOf(Build build) => Path.Combine(build.StateFolder, "art");

    static Dictionary<string, string> Read(string file) =>
        File.Exists(file)
            ? File.ReadLines(file)
                .Select(static line => line.Split('\t'))
                .ToDictionary(static l => l[0], static l => l[1])
            : [];
}
