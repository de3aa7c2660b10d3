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

    internal FontFile? File { get; }
    readonly Font[] next;

    Font(FontFile? file, Font[] next)
    {
        File = file;
        this.next = next;
    }

    /// <summary>Null for bytes that are no TrueType font.</summary>
    public static Font? FromFile(ReadOnlySpan<byte> ttf, params Font[] next)
    {
        var file = FontFile.Open(ttf);
        return file == null ? null : new Font(file, next);
    }

    internal static Font? Open(string path, params Font[] next) => FontFile.Open(path) is { } file ? new Font(file, next) : null;

    /// <summary>This font or the first that follows with a picture for the character; this one when none has it.</summary>
    internal Font For(int character) => Find(character) ?? this;

    Font? Find(int character)
    {
        if (File == null || File.Has(character)) return this;
        foreach (var font in next)
            if (font.Find(character) is { } found) return found;
        return null;
    }
}
