/*
 * Looks up fonts by name in a table read from a list in the data folder, and holds the language
 * that text is drawn for. A lookup first reloads the table if the data folder is not the one last
 * read. Loading goes line by line from top to bottom, and a line can refer only to fonts already
 * in the table, so order in the list matters.
 */
namespace Engine;

/// <summary>The shipped fonts by name, as fonts/fonts.txt in the data folder lists them.</summary>
public static class Fonts
{
    static readonly Dictionary<string, Font> fonts = new(StringComparer.OrdinalIgnoreCase);
    static string? folder;

    /// <summary>
    /// The language of the texts, such as "ja" or "zh-Hant". Chinese and Japanese draw some characters differently.
    /// </summary>
    public static string Language
    {
        get => language;
        set
        {
            if (language == value)
                return;
            // Set before the labels are restyled, because Digits.Localize reads it.
            language = value;
            Label.RestyleAll();
        }
    }

    static string language = "";

    public static Font? Find(string name)
    {
        if (folder != Host.DataFolder)
            Read(Host.DataFolder);
        return fonts.GetValueOrDefault(name);
    }

    static void Read(string dataFolder)
    {
        // Remembered before reading, so that a missing list is not searched for again at the next
        // lookup.
        folder = dataFolder;
        fonts.Clear();
        var list = Path.Combine(dataFolder, "fonts", "fonts.txt");
        if (dataFolder == "" || !File.Exists(list))
            return;
        var lineNumber = 0;
        foreach (var line in File.ReadLines(list))
        {
            lineNumber++;
            var words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            // A faulty line is logged and skipped, and the lines after it still load.
            try
            {
                Add(words, Path.GetDirectoryName(list)!);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
            {
                Log.Error($"{list}({lineNumber}): {e.Message}");
            }
        }
    }

    static void Add(string[] words, string folder)
    {
        if (words.Length < 2)
            throw new FormatException("A font needs a name and a file.");
        var fallback = FindNamed(words, "next=");
        var file = Path.Combine(folder, words[1]);
        if (!File.Exists(file))
            throw new FormatException($"There is no file {words[1]}.");
        var font = Font.Open(file, FindValue(words, "without=") ?? "", fallback == null ? [] : [fallback]);
        font.Name = words[0];
        font.Bold = FindNamed(words, "bold=");
        // A repeated name replaces the earlier font, but fonts that already took that one as
        // fallback or bold version keep it.
        fonts[font.Name] = font;
    }

    static Font? FindNamed(string[] words, string key)
    {
        var name = FindValue(words, key);
        return name == null
            ? null
            : fonts.GetValueOrDefault(name) ?? throw new FormatException($"No font \"{name}\" stands above.");
    }

    /// <summary>
    /// For "next=" the word "next=cjk" gives "cjk". Without such a word the result is null.
    /// </summary>
    static string? FindValue(string[] words, string key) => words.FirstOrDefault(w => w.StartsWith(key))?[key.Length..];
}
