namespace Common;

/// <summary>
/// The pictures, films and sounds that are still being built, because the first start doesn't wait for all of them. One
/// file in the data folder tells the game what is missing. With another, the game tells the program that builds them
/// what it needs next.
/// </summary>
public static class MissingAssets
{
    const string Missing = ".built/missing";
    const string Wanted = ".built/wanted";

    // The first step of the game that can't be shown without a file: creating a role, or the world. None for files that
    // are needed later.
    public const int ForNone = 0;
    public const int ForRole = 1;
    public const int ForWorld = 2;

    /// <summary>The list of missing files, as it is stored in the data folder.</summary>
    /// <param name="Maker">The program that builds the missing files, and its first arguments.</param>
    /// <param name="Paths">The missing files, each with the first step that can't be shown without it.</param>
    public sealed record List(string[] Maker, Dictionary<string, int> Paths);

    /// <summary>Reads the list of missing files from the data folder. Returns null if nothing is missing.</summary>
    public static List? Read(string data)
    {
        try
        {
            var lines = File.ReadAllLines(Path.Combine(data, Missing));
            return new(
                lines[0].Split('\t'),
                lines
                    .Skip(1)
                    .Select(static line => line.Split('\t'))
                    .ToDictionary(
                        static words => words[0],
                        static words => words.Length > 1 ? int.Parse(words[1]) : ForNone,
                        StringComparer.OrdinalIgnoreCase
                    )
            );
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <summary>Saves the list, or deletes both files once nothing is missing.</summary>
    public static void Write(string data, List list)
    {
        var file = Path.Combine(data, Missing);
        if (list.Paths.Count == 0)
        {
            File.Delete(file);
            File.Delete(Path.Combine(data, Wanted));
            return;
        }
        // Write another file and rename it, because the game may be reading the list at this moment.
        File.WriteAllLines(
            file + ".new",
            list.Paths.Select(static file => $"{file.Key}\t{file.Value}").Prepend(string.Join('\t', list.Maker))
        );
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>Tells the program that builds the files which ones the game needs next.</summary>
    public static void Request(string data, IEnumerable<string> paths) =>
        File.AppendAllLines(Path.Combine(data, Wanted), paths);

    /// <summary>Returns the files that the game has asked for, the newest first.</summary>
    public static IEnumerable<string> Requested(string data)
    {
        try
        {
            return File.ReadAllLines(Path.Combine(data, Wanted)).Reverse();
        }
        catch (IOException)
        {
            return [];
        }
    }
}
