using System.Collections.Concurrent;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The textures, the framebuffers for drawing into them, and their bindings.</summary>
/// <param name="software">Whether the processor does the drawing. Filters that cost a graphics card nothing then take
/// most of the time.</param>
sealed unsafe class GlTextures(GL gl, bool software)
{
    /// <param name="Pieces">See <see cref="Texture.Pieces"/>.</param>
    sealed record Size(int Width, int Height, int Levels = 1, int Pieces = 1)
    {
        public static Size Of(int width, int height, int levels)
        {
            var pieces = Texture.CountPieces(height);
            if (pieces <= 1 || levels <= 1)
                return new(width, height, levels);
            // Leave out the levels in which a pixel would belong to two pieces.
            var separateLevels = BitOperations.TrailingZeroCount(height / pieces) + 1;
            return new(width, height, Math.Min(levels, separateLevels), pieces);
        }

        public TextureTarget Target => Pieces > 1 ? TextureTarget.Texture2DArray : TextureTarget.Texture2D;

        public long Bytes
        {
            get
            {
                var bytes = 0L;
                for (var level = 0; level < Levels; level++)
                    bytes += 4L * Math.Max(1, Width >> level) * Math.Max(1, Height >> level);
                return bytes;
            }
        }
    }

    const int Units = 16;

    /// <summary>The texture unit for writing to textures. Shaders read from it too.</summary>
    const int WritingUnit = 0;

    /// <summary>The mipmap bias. A value below 0 makes shrunk pictures a little sharper.</summary>
    const float MipmapBias = -0.5f;

    /// <summary>
    /// The level of anisotropic filtering. Without it, frames that are shrunk in one direction get blurred in the other
    /// one too. Cards without this feature ignore it.
    /// </summary>
    const float AnisotropyLevel = 8;

    readonly Dictionary<int, uint> framebuffers = []; // framebuffers by texture
    readonly ConcurrentDictionary<int, Size> sizes = [];
    readonly int[] bound = new int[Units];
    long bytes;

    public long Bytes => Interlocked.Read(ref bytes);

    public int Make(int width, int height, Filter filter, Wrapping wrap, int levelCount)
    {
        var texture = (int)gl.GenTexture();
        var size = Size.Of(width, height, levelCount);
        Register(texture, size);
        Bind(WritingUnit, texture);
        Reserve(size, filter, wrap);
        return texture;
    }

    /// <summary>Creates a texture with all its pixels, on another thread than the main one.</summary>
    public int MakeComplete(int width, int height, Filter filter, Wrapping wrap, Color32[][] levels)
    {
        var texture = gl.GenTexture();
        var size = Size.Of(width, height, levels.Length);
        gl.BindTexture(size.Target, texture);
        Reserve(size, filter, wrap);
        for (var level = 0; level < levels.Length; level++)
            Write(size, x: 0, y: 0, Math.Max(1, width >> level), Math.Max(1, height >> level), levels[level], level);
        gl.BindTexture(size.Target, 0);
        gl.Finish();
        Register((int)texture, size);
        return (int)texture;
    }

    void Register(int texture, Size size)
    {
        sizes[texture] = size;
        Interlocked.Add(ref bytes, size.Bytes);
    }

    void Reserve(Size size, Filter filter, Wrapping wrap)
    {
        var target = size.Target;
        var levelCount = size.Levels;
        // Set the parameters before the pixels. Otherwise drivers would reserve memory without mipmaps, and move the
        // texture later.
        var minFilter = filter == Filter.Linear ? GLEnum.Linear : GLEnum.Nearest;
        if (levelCount > 1)
            minFilter = software ? GLEnum.LinearMipmapNearest : GLEnum.LinearMipmapLinear;
        Set(TextureParameterName.TextureMinFilter, minFilter);
        Set(TextureParameterName.TextureMagFilter, filter == Filter.Linear ? GLEnum.Linear : GLEnum.Nearest);
        Set(TextureParameterName.TextureWrapS, wrap == Wrapping.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, wrap == Wrapping.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMaxLevel, (GLEnum)(levelCount - 1));
        if (levelCount > 1)
        {
            // If the processor does the drawing, don't sharpen repeated pictures, as on the ground of the map. Smaller
            // mipmaps are read much faster, and the grass loses only a little detail.
            if (!software || wrap == Wrapping.Clamp)
                gl.TexParameter(target, (TextureParameterName)GLEnum.TextureLodBias, MipmapBias);
            if (!software)
                gl.TexParameter(target, (TextureParameterName)GLEnum.TextureMaxAnisotropy, AnisotropyLevel);
        }
        for (var level = 0; level < levelCount; level++)
            ReserveLevel(size, level);

        void Set(TextureParameterName name, GLEnum value) => gl.TexParameter(target, name, (int)value);
    }

    void ReserveLevel(Size size, int level)
    {
        var width = (uint)Math.Max(1, size.Width >> level);
        var height = (uint)Math.Max(1, size.Height / size.Pieces >> level);
        if (size.Pieces == 1)
            gl.TexImage2D(
                size.Target,
                level,
                InternalFormat.Rgba8,
                width,
                height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                null
            );
        else
            gl.TexImage3D(
                size.Target,
                level,
                InternalFormat.Rgba8,
                width,
                height,
                (uint)size.Pieces,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                null
            );
    }

    public void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int level)
    {
        Bind(WritingUnit, texture);
        Write(sizes[texture], x, y, width, height, pixels, level);
    }

    void Write(Size size, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int level)
    {
        // A picture in pieces has no mipmaps beyond this, because they would mix the pieces.
        if (level >= size.Levels)
            return;
        fixed (Color32* start = pixels)
        {
            if (size.Pieces == 1)
                gl.TexSubImage2D(
                    size.Target,
                    level,
                    x,
                    y,
                    (uint)width,
                    (uint)height,
                    PixelFormat.Rgba,
                    PixelType.UnsignedByte,
                    start
                );
            else
                foreach (var (piece, firstRow, rows, earlierRows) in SplitByPieces(size, y, height, level))
                    gl.TexSubImage3D(
                        size.Target,
                        level,
                        x,
                        firstRow,
                        piece,
                        (uint)width,
                        (uint)rows,
                        1,
                        PixelFormat.Rgba,
                        PixelType.UnsignedByte,
                        start + earlierRows * width
                    );
        }
    }

    /// <summary>
    /// Splits the rows of a picture by its pieces. Returns for each piece the first row in it, the number of rows, and
    /// how many rows the earlier pieces took.
    /// </summary>
    static IEnumerable<(int Piece, int FirstRow, int Rows, int EarlierRows)> SplitByPieces(
        Size size,
        int y,
        int height,
        int level
    )
    {
        var pieceHeight = size.Height / size.Pieces >> level;
        for (int doneRows = 0, rows; doneRows < height; doneRows += rows)
        {
            var (piece, firstRow) = Math.DivRem(y + doneRows, pieceHeight);
            rows = Math.Min(height - doneRows, pieceHeight - firstRow);
            yield return (piece, firstRow, rows, doneRows);
        }
    }

    public void Read(int texture, int x, int y, int width, int height, Span<Color32> target)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, FramebufferOf(texture));
        fixed (Color32* start = target)
        {
            if (texture == DrawView.Window || sizes[texture] is not { Pieces: > 1 } size)
                gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
            else
                foreach (var (piece, firstRow, rows, earlierRows) in SplitByPieces(size, y, height, level: 0))
                {
                    gl.FramebufferTextureLayer(
                        FramebufferTarget.ReadFramebuffer,
                        FramebufferAttachment.ColorAttachment0,
                        (uint)texture,
                        0,
                        piece
                    );
                    gl.ReadPixels(
                        x,
                        firstRow,
                        (uint)width,
                        (uint)rows,
                        PixelFormat.Rgba,
                        PixelType.UnsignedByte,
                        start + earlierRows * width
                    );
                }
        }
    }

    public void Copy(int texture, int target, (int Width, int Height) window)
    {
        var sourceSize = sizes[texture];
        var targetSize = target == DrawView.Window ? new(window.Width, window.Height) : sizes[target];
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, FramebufferOf(texture));
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, FramebufferOf(target));
        var filter =
            (sourceSize.Width, sourceSize.Height) == (targetSize.Width, targetSize.Height)
                ? BlitFramebufferFilter.Nearest
                : BlitFramebufferFilter.Linear;
        gl.BlitFramebuffer(
            0,
            0,
            sourceSize.Width,
            sourceSize.Height,
            0,
            0,
            targetSize.Width,
            targetSize.Height,
            ClearBufferMask.ColorBufferBit,
            filter
        );
    }

    public void Free(int texture)
    {
        if (framebuffers.Remove(texture, out var frame))
            gl.DeleteFramebuffer(frame);
        if (sizes.TryRemove(texture, out var size))
            Interlocked.Add(ref bytes, -size.Bytes);
        gl.DeleteTexture((uint)texture);
        for (var i = 0; i < Units; i++)
            if (bound[i] == texture)
                bound[i] = 0;
    }

    /// <summary>Returns the framebuffer for drawing into a texture or reading from it.</summary>
    public uint FramebufferOf(int texture)
    {
        if (texture == DrawView.Window)
            return 0; // OpenGL's number for the window
        if (framebuffers.TryGetValue(texture, out var frame))
            return frame;
        framebuffers[texture] = frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        if (sizes[texture].Pieces == 1)
            gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer,
                FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D,
                (uint)texture,
                0
            );
        return frame;
    }

    public void Bind(int unit, int texture)
    {
        if (bound[unit] == texture && unit != WritingUnit)
            return;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (bound[unit] == texture)
            return;
        gl.BindTexture(sizes[texture].Target, (uint)texture);
        bound[unit] = texture;
    }
}
