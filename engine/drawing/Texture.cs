namespace Engine;

/// <summary>Whether the pixels of a scaled texture stay sharp (Point) or are blended (Linear).</summary>
public enum Filter
{
    /// <summary>Enlarged pixels keep sharp edges.</summary>
    Point,

    /// <summary>Neighbouring pixels are blended.</summary>
    Linear,
}

/// <summary>The pixels beyond the edges of a texture: its outermost ones, or the texture again.</summary>
public enum Wrapping
{
    /// <summary>Beyond the edge, the last pixels continue.</summary>
    Clamp,

    /// <summary>Beyond the edge, the picture begins again.</summary>
    Repeat,
}

/// <summary>
/// A picture whose pixels can be read and written. Row 0 is the bottom row. It is uploaded to the graphics card when it
/// is first drawn, so it can be created on any thread. A picture from a file stays compressed until its pixels are
/// needed.
/// </summary>
public partial class Texture : EngineObject
{
    static Texture? white;

    readonly Filter filter;
    Wrapping wrap;
    readonly bool fromFile;
    byte[]? fileBytes; // the file, until its pixels are needed
    Color32[]? pixels; // not multiplied by alpha; null if only the file or the card has them
    Func<byte[]>? source; // reads the file again; null if it is unknown or the pixels may differ

    public Texture(int width, int height, Filter filter = Filter.Linear, Wrapping wrap = Wrapping.Clamp)
    {
        Width = width;
        Height = height;
        this.filter = filter;
        this.wrap = wrap;
    }

    Texture(byte[] fileBytes, int width, int height)
        : this(width, height)
    {
        this.fileBytes = fileBytes;
        fromFile = true;
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>
    /// Whether shaders read exactly the numbers that were written, as needed for lookup tables. Otherwise colours are
    /// multiplied by their alpha, as the standard shaders expect.
    /// </summary>
    public bool Exact { get; set; }

    /// <summary>
    /// Whether the first frames can do without this picture, such as the background of a window. In a running game they
    /// don't wait for it.
    /// </summary>
    public bool CanAppearLater { get; set; }

    /// <summary>How the picture continues beyond its edges: by its outermost pixels, or by repetition.</summary>
    public Wrapping Wrap
    {
        get => wrap;
        set
        {
            if (wrap == value)
                return;
            if (IsUploaded)
                pixels = Pixels();
            WhenFreed(); // the next use creates it again
            wrap = value;
        }
    }

    public static Texture White => white ??= MakeWhite();

    /// <summary>
    /// Whether one grey pixel replaces each picture from a file. Tests whose pictures nobody looks at use this, because
    /// loading the real ones takes most of the time for drawing a game.
    /// </summary>
    public static bool UsesPlaceholders { get; set; }

    bool IsPlaceholder => fromFile && UsesPlaceholders;

    /// <summary>
    /// Creates a texture from a PNG, JPEG, QOI or <see cref="CutOut"/> file. A broken one gives a chequered placeholder
    /// and an error in the log.
    /// </summary>
    public static Texture FromFile(byte[] file)
    {
        const int placeholderSize = 16;
        var (width, height) = PictureFile.Size(file);
        return width > 0
            ? new(file, width, height)
            : new(placeholderSize, placeholderSize)
            {
                pixels = PictureFile.Placeholder(placeholderSize, placeholderSize),
            };
    }

    /// <summary>
    /// Sets how the file can be read again. This allows <see cref="TextureMemory"/> to free the memory of a picture
    /// that isn't drawn.
    /// </summary>
    internal void SetSource(Func<byte[]> source) => this.source = source;

    public Color Get(int x, int y) =>
        Pixels()[Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)].ToColor();

    /// <summary>Sets a pixel. Positions outside of the picture are ignored.</summary>
    public void Set(int x, int y, Color color)
    {
        if (x < 0 || y < 0 || x >= Width || y >= Height)
            return;
        Pixels()[y * Width + x] = color.ToColor32();
        PixelArea.AddTo(changed, new(x, y, Width: 1, Height: 1));
    }

    public Color32[] GetAll() => (Color32[])Pixels().Clone();

    public void SetAll(ReadOnlySpan<Color32> pixels) => SetBlock(x: 0, y: 0, Width, Height, pixels);

    public void SetBlock(int x, int y, int width, int height, ReadOnlySpan<Color32> pixels)
    {
        if (
            x < 0
            || y < 0
            || width < 0
            || height < 0
            || x + width > Width
            || y + height > Height
            || pixels.Length < width * height
        )
            throw new ArgumentException(
                $"A block of {width} by {height} pixels at {x}, {y} does not fit into {Width} by {Height}, or has too few pixels."
            );
        var target = Pixels();
        for (var row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(target.AsSpan((y + row) * Width + x));
        PixelArea.AddTo(changed, new(x, y, width, height));
    }

    public byte[] ToPng() => PictureFile.Png(Width, Height, Pixels());

    public byte[] ToJpeg(int quality) => PictureFile.Jpeg(Width, Height, Pixels(), quality);

    /// <summary>Reads the file again. Returns null if it is gone.</summary>
    byte[]? ReadFileAgain()
    {
        try
        {
            return source?.Invoke();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The picture \"{Name}\" cannot be read again: {e.Message}");
            return null;
        }
    }

    protected internal override EngineObject CopyAsset()
    {
        var copy = new Texture(Width, Height, filter, wrap) { Name = Name, Exact = Exact };
        copy.SetAll(Pixels());
        return copy;
    }

    internal static void ForgetShared() => white = null;

    /// <summary>
    /// Returns the pixels, for reading or writing. Pixels that only the graphics card has are read back. Those of a
    /// render target are read back each time, because they change.
    /// </summary>
    private protected virtual Color32[] Pixels()
    {
        if (pixels != null)
            return pixels;
        if ((fileBytes ?? (IsUploaded ? null : ReadFileAgain())) is { } file)
        {
            pixels = PictureFile.Read(file, Width, Height);
            fileBytes = null;
            source = null; // the caller can change the pixels, and then they differ from the file
            return pixels;
        }
        source = null;
        return pixels = IsUploaded ? ReadBack() : new Color32[Width * Height];
    }

    private protected Color32[] ReadBack()
    {
        var result = new Color32[Width * Height];
        Painter.Graphics.Read(Handle, x: 0, y: 0, Width, Height, result);
        if (!Exact)
            AlphaColors.Divide(result);
        return result;
    }

    static Texture MakeWhite()
    {
        var texture = new Texture(width: 1, height: 1, Filter.Point) { Name = "White" };
        texture.Set(0, 0, new(1, 1, 1));
        return texture;
    }
}
