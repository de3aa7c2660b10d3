namespace Engine;

/// <summary>
/// One cut of a typeface. A letter it lacks comes from the fonts that follow it, in their order.
/// </summary>
public sealed class Font : EngineObject
{
    /// <summary>
    /// Needs no file and measures the same everywhere: letters half as wide as high, ideographs full. It draws blocks.
    /// </summary>
    public static Font Plain { get; } = new(null, []) { Name = "Plain" };

    /// <summary>For labels whose style names no font.</summary>
    public static Font Default => Fonts.Find("text") ?? Plain;

    /// <summary>The bold cut. Without one, letters are thickened when they are drawn.</summary>
    public Font? Bold { get; set; }

    /// <summary>Opened when the first letter is asked of it: most texts need one or two of all fonts.</summary>
    internal FontFile? File
    {
        get
        {
            if (path is { } unopened)
            {
                path = null;
                file = FontFile.Open(unopened);
                if (file == null) Log.Error($"{unopened} is no font.");
            }
            return file;
        }
    }
    readonly Font[] next;
    FontFile? file;
    string? path;

    Font(FontFile? file, Font[] next)
    {
        this.file = file;
        this.next = next;
    }

    /// <summary>Null for bytes that are no TrueType font.</summary>
    public static Font? FromFile(ReadOnlySpan<byte> ttf, params Font[] next)
    {
        var file = FontFile.Open(ttf);
        return file == null ? null : new Font(file, next);
    }

    /// <summary>Characters that this font has but draws too thin to be read; the fonts that follow draw them.</summary>
    internal string Without { get; init; } = "";

    internal static Font Open(string path, string without, params Font[] next) => new(null, next) { path = path, Without = without };

    /// <summary>This font or the first that follows with a picture for the character; this one when none has it.</summary>
    internal Font For(int character) => Find(character) ?? this;

    Font? Find(int character)
    {
        if (File == null || File.Has(character) && !IsWithout(character)) return this;
        foreach (var font in next)
            if (font.Find(character) is { } found) return found;
        return null;
    }

    bool IsWithout(int character) => Without.Length > 0 && character <= char.MaxValue && Without.Contains((char)character);
}
