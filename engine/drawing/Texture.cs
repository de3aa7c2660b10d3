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
public class Texture : EngineObject
{
    /// <summary>A picture that was unpacked in the background.</summary>
    /// <param name="Levels">The picture and its mipmaps, ready for upload. Empty if they have already been
    /// uploaded.</param>
    /// <param name="Handle">The texture on the graphics card, or 0 if the picture has not been uploaded yet.</param>
    sealed record Unpacked(Color32[][] Levels, int Handle, int Era);

    /// <summary>The maximum width and height that weak graphics cards support.</summary>
    const int MaxSide = 4096;

    static Texture? white;
    readonly Filter filter;
    Wrapping wrap;
    readonly bool fromFile;
    byte[]? fileBytes; // the file, until its pixels are needed
    Color32[]? pixels; // not multiplied by alpha; null if only the file or the card has them
    Func<byte[]>? source; // reads the file again; null if it is unknown or the pixels may differ
    Task<Unpacked>? unpacking;
    readonly ReusableList<PixelArea> changed = new();
    bool applyOnDraw;
    int handle;
    int era; // the handle is valid in this era only
    int uploadingLevel;
    int missingRows; // the mipmap level that is being uploaded, and its number of missing rows

    public Texture(int width, int height, Filter filter = Filter.Linear, Wrapping wrap = Wrapping.Clamp)
    {
        Width = width;
        Height = height;
        this.filter = filter;
        this.wrap = wrap;
    }

    Texture(byte[] packed, int width, int height)
        : this(width, height) => (this.fileBytes, fromFile) = (packed, true);

    ~Texture()
    {
        if (handle != 0)
            Painter.FreeLater(handle, era);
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
    public void Set(int x, int y, Color c)
    {
        if (x < 0 || y < 0 || x >= Width || y >= Height)
            return;
        Pixels()[y * Width + x] = c.ToColor32();
        PixelArea.AddTo(changed, new(x, y, 1, 1));
    }

    public Color32[] GetAll() => (Color32[])Pixels().Clone();

    public void SetAll(ReadOnlySpan<Color32> pixels) => SetBlock(0, 0, Width, Height, pixels);

    public void SetBlock(int x, int y, int w, int h, ReadOnlySpan<Color32> pixels)
    {
        if (x < 0 || y < 0 || w < 0 || h < 0 || x + w > Width || y + h > Height || pixels.Length < w * h)
            throw new ArgumentException(
                $"A block of {w} by {h} pixels at {x}, {y} does not fit into {Width} by {Height}, or has too few pixels."
            );
        var target = Pixels();
        for (var row = 0; row < h; row++)
            pixels.Slice(row * w, w).CopyTo(target.AsSpan((y + row) * Width + x));
        PixelArea.AddTo(changed, new(x, y, w, h));
    }

    /// <summary>Uploads all pixels that were written since the last call.</summary>
    public void Apply()
    {
        applyOnDraw = false;
        if (IsUploaded)
            UploadChanged(); // otherwise the first use uploads everything
        changed.Clear();
    }

    /// <summary>
    /// Uploads the written pixels when the picture is next drawn. That takes one upload, no matter how often pixels are
    /// written until then.
    /// </summary>
    public void ApplyWhenDrawn() => applyOnDraw = true;

    public byte[] ToPng() => PictureFile.Png(Width, Height, Pixels());

    public byte[] ToJpeg(int quality) => PictureFile.Jpeg(Width, Height, Pixels(), quality);

    /// <summary>
    /// The number of textures that hold this picture on the graphics card. A sheet that is higher than weak cards
    /// support is cut into pieces of the same height. No sprite touches their borders, and only shaders have to know of
    /// them.
    /// </summary>
    internal int Pieces => fromFile && !Exact && !IsPlaceholder ? CountPieces(Height) : 1;

    internal static int CountPieces(int height) => (height + MaxSide - 1) / MaxSide;

    bool IsUploadStarted => handle != 0 && era == Painter.Era;
    bool IsUploaded => IsUploadStarted && missingRows == 0;

    /// <summary>Whether the picture can be drawn without loading a file first.</summary>
    internal bool IsReady => IsUploaded || !fromFile;

    internal bool Unpacking => unpacking is { IsCompleted: false };

    /// <summary>The frame in which the picture was last drawn, as counted by <see cref="TextureMemory"/>.</summary>
    internal int LastDrawn { get; private set; }

    internal void MarkUsed() => LastDrawn = TextureMemory.Now;

    /// <summary>The texture on the graphics card, created on first access. Main thread only.</summary>
    internal int Handle
    {
        get
        {
            LastDrawn = TextureMemory.Now;
            if (applyOnDraw)
                Apply();
            if (IsUploaded)
                return handle;
            if (fromFile && !IsUploadStarted && !IsPlaceholder)
                unpacking ??= Task.FromResult(Unpack(uploadNow: false));
            while (UploadPart())
                unpacking?.Wait();
            return handle;
        }
    }

    /// <summary>
    /// Starts to unpack the file in the background, because the picture is about to be drawn. Main thread only.
    /// </summary>
    internal void Prefetch()
    {
        if (fromFile && !IsUploadStarted && !IsPlaceholder)
            unpacking ??= Task.Run(() => Unpack(uploadNow: false));
    }

    /// <summary>
    /// Uploads some rows to the graphics card, and returns whether others are missing. A file is unpacked in the
    /// background first. Call this repeatedly before showing a large picture, so that its first frame isn't slow. Main
    /// thread only.
    /// </summary>
    public bool UploadPart()
    {
        if (IsUploaded)
            return false;
        if (IsPlaceholder)
        {
            handle = Painter.Graphics.MakeTexture(1, 1, filter, wrap);
            era = Painter.Era;
            Painter.Graphics.Upload(handle, 0, 0, 1, 1, [new(128, 128, 128)]);
            return false;
        }
        if (!fromFile)
        {
            handle = Painter.Graphics.MakeTexture(Width, Height, filter, wrap);
            era = Painter.Era;
            if (pixels != null)
                Upload(new(0, 0, Width, Height));
            changed.Clear();
            return false;
        }
        unpacking ??= Task.Run(() => Unpack(uploadNow: true));
        if (!unpacking.IsCompleted)
            return true;
        var (levels, readyHandle, readyEra) = unpacking.GetAwaiter().GetResult();
        if (!IsUploadStarted && readyHandle != 0)
        {
            if (readyEra != Painter.Era)
            {
                unpacking = null; // the handle belongs to a window that is gone, so start again
                return true;
            }
            handle = readyHandle;
            era = readyEra;
            missingRows = 0;
            return FinishUpload();
        }
        if (!IsUploadStarted)
        {
            handle = Painter.Graphics.MakeTexture(Width, Height, filter, wrap, levels.Length);
            era = Painter.Era;
            uploadingLevel = 0;
            missingRows = Height;
            return true;
        }
        int width = Math.Max(1, Width >> uploadingLevel);
        int height = Math.Max(1, Height >> uploadingLevel);
        int rows = Math.Min(missingRows, RowsPerUpload(width));
        int firstRow = height - missingRows;
        Painter.Graphics.Upload(
            handle,
            0,
            firstRow,
            width,
            rows,
            levels[uploadingLevel].AsSpan(firstRow * width, rows * width),
            uploadingLevel
        );
        missingRows -= rows;
        if (missingRows == 0 && ++uploadingLevel < levels.Length)
            missingRows = Math.Max(1, Height >> uploadingLevel);
        return missingRows > 0 || FinishUpload();
    }

    /// <summary>Cleans up after the upload. Returns false, because no rows are missing.</summary>
    bool FinishUpload()
    {
        // Pixels may have been written during the upload.
        if (pixels != null)
            UploadChanged();
        changed.Clear();
        unpacking = null;
        if (Painter.Graphics is not NoGraphics)
            (fileBytes, pixels) = (null, null); // frees memory; the pixels can be read back
        LastDrawn = TextureMemory.Now;
        if (source != null)
            TextureMemory.Add(this);
        return false;
    }

    /// <summary>
    /// Frees the picture's memory on the graphics card. The next use loads the file again. Returns false if the picture
    /// has to stay there.
    /// </summary>
    internal bool TryEvict()
    {
        if (!IsUploaded || source == null || pixels != null)
            return false;
        WhenFreed();
        return true;
    }

    /// <summary>Unpacks the pixels and creates the mipmaps. Can run on any thread.</summary>
    /// <param name="uploadNow">Whether to upload them right away, if that is possible from any thread.</param>
    Unpacked Unpack(bool uploadNow)
    {
        var file = fileBytes ?? ReadFileAgain();
        var writtenPixels = pixels;
        var currentEra = Painter.Era;
        Color32[] allPixels;
        if (writtenPixels != null)
            allPixels = (Color32[])writtenPixels.Clone();
        else
            allPixels = file != null ? PictureFile.Read(file, Width, Height) : new Color32[Width * Height];
        if (!Exact)
            AlphaColors.Multiply(allPixels);
        var levels = Exact ? [allPixels] : Mipmaps.Of(allPixels, Width, Height);
        var uploadedHandle = uploadNow ? Painter.Graphics.MakeInBackground(Width, Height, filter, wrap, levels) : 0;
        return new(uploadedHandle != 0 ? [] : levels, uploadedHandle, currentEra);
    }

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

    protected internal override void WhenFreed()
    {
        if (IsUploadStarted)
            Painter.Graphics.Free(handle);
        unpacking?.ContinueWith(static done =>
        {
            if (done is { IsCompletedSuccessfully: true, Result: { Handle: not 0 } unpacked })
                Painter.FreeLater(unpacked.Handle, unpacked.Era);
        });
        handle = 0;
        missingRows = 0;
        unpacking = null;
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
        Painter.Graphics.Read(Handle, 0, 0, Width, Height, result);
        if (!Exact)
            AlphaColors.Divide(result);
        return result;
    }

    static int RowsPerUpload(int width)
    {
        const int pixels = 65_536;
        return Math.Max(1, pixels / width);
    }

    void UploadChanged()
    {
        foreach (var area in changed)
            Upload(area);
    }

    void Upload(PixelArea area)
    {
        if (Exact && area.Width == Width)
        {
            Painter.Graphics.Upload(
                handle,
                0,
                area.Y,
                Width,
                area.Height,
                pixels.AsSpan(area.Y * Width, area.Height * Width)
            );
            return;
        }
        var rowsAtOnce = RowsPerUpload(area.Width);
        for (var doneRows = 0; doneRows < area.Height; doneRows += rowsAtOnce)
        {
            var rows = Math.Min(rowsAtOnce, area.Height - doneRows);
            var block = Painter.Pixels(area.Width * rows);
            for (var row = 0; row < rows; row++)
                pixels
                    .AsSpan((area.Y + doneRows + row) * Width + area.X, area.Width)
                    .CopyTo(block[(row * area.Width)..]);
            if (!Exact)
                AlphaColors.Multiply(block);
            Painter.Graphics.Upload(handle, area.X, area.Y + doneRows, area.Width, rows, block);
        }
    }

    static Texture MakeWhite()
    {
        var texture = new Texture(1, 1, Filter.Point) { Name = "White" };
        texture.Set(0, 0, new(1, 1, 1));
        return texture;
    }
}
