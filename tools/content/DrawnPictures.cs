namespace ContentTool;

/// <summary>Which pictures lie in the data folder, with the key of what each was drawn from.</summary>
sealed class DrawnPictures(Build build)
{
    readonly string file = Path.Combine(build.DataFolder, ".built", "art");

    public Dictionary<string, string> Keys { get; private set; } = Read(Path.Combine(build.DataFolder, ".built", "art"));

    public void Keep(Dictionary<string, string> all)
    {
        Keys = all;
        // Whole or not at all: whoever draws may be ended at any time.
        File.WriteAllLines(file + ".new", all.OrderBy(static one => one.Key, StringComparer.Ordinal).Select(static one => one.Key + "\t" + one.Value));
        File.Move(file + ".new", file, overwrite: true);
    }

    static Dictionary<string, string> Read(string file) =>
        File.Exists(file) ? File.ReadLines(file).Select(static line => line.Split('\t')).ToDictionary(static l => l[0], static l => l[1]) : [];
}
