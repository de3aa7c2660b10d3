namespace Common;

/// <summary>
/// At the first start the game begins before all its pictures and sounds are made. What is missing stands in a file in the data folder,
/// for the game; what the game would show now in another, for whoever makes them.
/// </summary>
public static class StillToMake
{
    const string Missing = ".built/missing", Wanted = ".built/wanted";

    /// <summary>Steps on a player's way that take pictures: where a role is made, and the world. What only later ones show is needed for none.</summary>
    public const int ForNone = 0, ForRole = 1, ForWorld = 2;

    /// <param name="Maker">The program that makes the rest, and its first arguments.</param>
    /// <param name="Paths">What is missing, and the first step that nobody can take without it.</param>
    public sealed record List(string[] Maker, Dictionary<string, int> Paths);

    /// <returns>Null: nothing is missing.</returns>
    public static List? Read(string data)
    {
        try
        {
            var lines = File.ReadAllLines(Path.Combine(data, Missing));
            return new(lines[0].Split('\t'), lines.Skip(1).Select(static line => line.Split('\t')).ToDictionary(
                static words => words[0], static words => words.Length > 1 ? int.Parse(words[1]) : ForNone, StringComparer.OrdinalIgnoreCase));
        }
        catch (IOException) { return null; }
    }

    /// <summary>Once nothing is missing, both files go.</summary>
    public static void Write(string data, List list)
    {
        var file = Path.Combine(data, Missing);
        if (list.Paths.Count == 0)
        {
            File.Delete(file);
            File.Delete(Path.Combine(data, Wanted));
            return;
        }
        // Whole or not at all: the game reads it meanwhile.
        File.WriteAllLines(file + ".new", list.Paths.Select(static one => $"{one.Key}\t{one.Value}").Prepend(string.Join('\t', list.Maker)));
        File.Move(file + ".new", file, overwrite: true);
    }

    public static void Ask(string data, IEnumerable<string> paths) => File.AppendAllLines(Path.Combine(data, Wanted), paths);

    /// <returns>The newest first.</returns>
    public static IEnumerable<string> Asked(string data)
    {
        try { return File.ReadAllLines(Path.Combine(data, Wanted)).Reverse(); }
        catch (IOException) { return []; }
    }
}
