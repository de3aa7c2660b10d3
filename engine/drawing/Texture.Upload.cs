namespace Engine;

// The copy of the picture on the graphics card.
public partial class Texture
{
    /// <summary>A picture that was unpacked in the background.</summary>
    /// <param name="Levels">The picture and its mipmaps, ready for upload. Empty if they have already been
    /// uploaded.</param>
    /// <param name="Handle">The texture on the graphics card, or 0 if the picture has not been uploaded yet.</param>
    sealed record Unpacked(Color32[][] Levels, int Handle, int Era);

    /// <summary>The maximum width and height that weak graphics cards support.</summary>
    const int MaxSide = 4096;

    readonly ReusableList<PixelArea> changed = new(); // written, but not uploaded yet
    bool applyOnDraw;
    Task<Unpacked>? unpacking;
    int handle;
    int era; // the handle is valid in this era only
    int uploadingLevel; // the mipmap level that is being uploaded
    int missingRows; // the number of rows of that level that have not been uploaded yet

    ~Texture()
    {
        if (handle != 0)
            Painter.FreeLater(handle, era);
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
            Create(width: 1, height: 1);
            Painter.Graphics.Upload(handle, x: 0, y: 0, width: 1, height: 1, [new(128, 128, 128)]);
            return false;
        }
        if (!fromFile)
        {
            Create(Width, Height);
            if (pixels != null)
                Upload(new(X: 0, Y: 0, Width, Height));
            changed.Clear();
            return false;
        }
        unpacking ??= BackgroundWork.Add(Task.Run(() => Unpack(uploadNow: true)));
        return !unpacking.IsCompleted || UploadPart(unpacking.GetAwaiter().GetResult());
    }

    /// <summary>
    /// Starts to upload an unpacked file, or continues to do so. Returns whether it must be called again.
    /// </summary>
    bool UploadPart(Unpacked unpacked)
    {
        if (IsUploadStarted)
            return UploadRows(unpacked.Levels);
        if (unpacked.Handle == 0)
        {
            Create(Width, Height, unpacked.Levels.Length);
            uploadingLevel = 0;
            missingRows = Height;
            return true;
        }
        if (unpacked.Era != Painter.Era)
        {
            unpacking = null; // the picture was uploaded to a window that is gone, so start again
            return true;
        }
        handle = unpacked.Handle;
        era = unpacked.Era;
        missingRows = 0;
        FinishUpload();
        return false;
    }

    /// <summary>Uploads the next rows of the current mipmap level. Returns whether rows are missing.</summary>
    bool UploadRows(Color32[][] levels)
    {
        int width = Math.Max(1, Width >> uploadingLevel);
        int height = Math.Max(1, Height >> uploadingLevel);
        int rows = Math.Min(missingRows, RowsPerUpload(width));
        int firstRow = height - missingRows;
        Painter.Graphics.Upload(
            handle,
            x: 0,
            firstRow,
            width,
            rows,
            levels[uploadingLevel].AsSpan(firstRow * width, rows * width),
            uploadingLevel
        );
        missingRows -= rows;
        if (missingRows == 0 && ++uploadingLevel < levels.Length)
            missingRows = Math.Max(1, Height >> uploadingLevel);
        if (missingRows > 0)
            return true;
        FinishUpload();
        return false;
    }

    void Create(int width, int height, int levelCount = 1)
    {
        handle = Painter.Graphics.MakeTexture(width, height, filter, wrap, levelCount);
        era = Painter.Era;
    }

    void FinishUpload()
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

    static int RowsPerUpload(int width)
    {
        const int maxPixels = 65_536;
        return Math.Max(1, maxPixels / width);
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
                x: 0,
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
}
