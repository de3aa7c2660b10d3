namespace Engine;

/// <summary>One style of a typeface. Letters that it lacks come from its fallback fonts, in their order.</summary>
public sealed class Font : EngineObject
{
    /// <summary>
    /// A font that needs no file and has the same measures everywhere. It draws blocks: letters are half as wide as
    /// high, ideographs as wide as high.
    /// </summary>
    public static Font Plain { get; } = new(file: null, fallbacks: []) { Name = "Plain" };

    /// <summary>The font of labels whose style has none.</summary>
    public static Font Default => Fonts.Find("text") ?? Plain;

    /// <summary>The bold version. If there is none, letters are made thicker when they are drawn.</summary>
    public Font? Bold { get; set; }

    /// <summary>
    /// The font file. It is opened on first use, because most texts need only one or two of all fonts.
    /// </summary>
    internal FontFile? File
    {
        get
        {
            if (path is { } unopenedPath)
            {
                path = null;
                file = FontFile.Open(unopenedPath);
                if (file == null)
                    Log.Error($"{unopenedPath} is no font.");
            }
            return file;
        }
    }

    readonly Font[] fallbacks;
    FontFile? file;
    string? path;

    Font(FontFile? file, Font[] fallbacks)
    {
        this.file = file;
        this.fallbacks = fallbacks;
    }

    /// <summary>Reads a TrueType font. Returns null if the bytes are not one.</summary>
    public static Font? FromFile(ReadOnlySpan<byte> ttf, params Font[] fallbacks)
    {
        var file = FontFile.Open(ttf);
        return file == null ? null : new Font(file, fallbacks);
    }

    /// <summary>
    /// Characters that this font has, but draws too thin to be read. The fallback fonts draw them instead.
    /// </summary>
    internal string Excluded { get; init; } = "";

    internal static Font Open(string path, string excluded, params Font[] fallbacks) =>
        new(file: null, fallbacks) { path = path, Excluded = excluded };

    /// <summary>
    /// Returns the first font that can draw a character: this one or a fallback font. If none can, it is this one.
    /// </summary>
    internal Font FontFor(int character) => Find(character) ?? this;

    Font? Find(int character)
    {
        if (File == null || File.Has(character) && !IsExcluded(character))
            return this;
        foreach (var font in fallbacks)
            if (font.Find(character) is { } found)
                return found;
        return null;
    }

    bool IsExcluded(int character) =>
        Excluded.Length > 0 && character <= char.MaxValue && Excluded.Contains((char)character);
}
