using System.Collections.Concurrent;
using Silk.NET.OpenGL;
namespace Engine;

/// <summary>Textures, what is drawn into them, and which of them are bound.</summary>
/// <param name="software">The processor draws: what costs a card nothing takes most of its time.</param>
sealed unsafe class GlTextures(GL gl, bool software)
{
    sealed record Size(int Width, int Height, int Copies = 1)
    {
        public long Bytes
        {
            get
            {
                var bytes = 0L;
                for (var copy = 0; copy < Copies; copy++) bytes += 4L * Math.Max(1, Width >> copy) * Math.Max(1, Height >> copy);
                return bytes;
            }
        }
    }

    const int Units = 16;
    /// <summary>A little sharper than what the card would choose for pictures drawn smaller than they are.</summary>
    const float Sharper = -0.5f;
    /// <summary>Frames are squeezed along one side only; without this they smear along the other one too. Cards that lack it ignore it.</summary>
    const float Slanted = 8;

    readonly Dictionary<int, uint> frames = [];                 // by texture
    readonly ConcurrentDictionary<int, Size> sizes = [];
    readonly int[] bound = new int[Units];
    long bytes;

    public long Bytes => Interlocked.Read(ref bytes);

    public int Make(int width, int height, Filter filter, Wrapping wrap, int copies)
    {
        var texture = (int)gl.GenTexture();
        Bind(0, texture);
        Reserve(width, height, filter, wrap, copies);
        Note(texture, new(width, height, copies));
        return texture;
    }

    /// <summary>The whole picture at once, on another thread that draws aside.</summary>
    public int MakeWhole(int width, int height, Filter filter, Wrapping wrap, Color32[][] copies)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        Reserve(width, height, filter, wrap, copies.Length);
        for (var copy = 0; copy < copies.Length; copy++) Write(0, 0, Math.Max(1, width >> copy), Math.Max(1, height >> copy), copies[copy], copy);
        gl.BindTexture(TextureTarget.Texture2D, 0);
        gl.Finish();
        Note((int)texture, new(width, height, copies.Length));
        return (int)texture;
    }

    void Note(int texture, Size size)
    {
        sizes[texture] = size;
        Interlocked.Add(ref bytes, size.Bytes);
    }

    void Reserve(int width, int height, Filter filter, Wrapping wrap, int copies)
    {
        // Known before there is any picture, or drivers would reserve room for the picture alone and move it later.
        Set(TextureParameterName.TextureMinFilter,
            copies > 1 ? software ? GLEnum.LinearMipmapNearest : GLEnum.LinearMipmapLinear : filter == Filter.Linear ? GLEnum.Linear : GLEnum.Nearest);
        Set(TextureParameterName.TextureMagFilter, filter == Filter.Linear ? GLEnum.Linear : GLEnum.Nearest);
        Set(TextureParameterName.TextureWrapS, wrap == Wrapping.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, wrap == Wrapping.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMaxLevel, (GLEnum)(copies - 1));
        if (copies > 1)
        {
            gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)GLEnum.TextureLodBias, Sharper);
            if (!software) gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)GLEnum.TextureMaxAnisotropy, Slanted);
        }
        for (var copy = 0; copy < copies; copy++)
            gl.TexImage2D(TextureTarget.Texture2D, copy, InternalFormat.Rgba8, (uint)Math.Max(1, width >> copy), (uint)Math.Max(1, height >> copy), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    public void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int copy)
    {
        Bind(0, texture);
        Write(x, y, width, height, pixels, copy);
    }

    void Write(int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int copy)
    {
        fixed (Color32* from = pixels)
            gl.TexSubImage2D(TextureTarget.Texture2D, copy, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, from);
    }

    public void Read(int texture, int x, int y, int width, int height, Span<Color32> into)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, FrameOf(texture));
        fixed (Color32* to = into) gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, to);
    }

    public void Copy(int texture, int target, (int Width, int Height) window)
    {
        var (from, to) = (sizes[texture], target == 0 ? new(window.Width, window.Height) : sizes[target]);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, FrameOf(texture));
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, FrameOf(target));
        var filter = (from.Width, from.Height) == (to.Width, to.Height) ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear;
        gl.BlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, to.Width, to.Height, ClearBufferMask.ColorBufferBit, filter);
    }

    public void Free(int texture)
    {
        if (frames.Remove(texture, out var frame)) gl.DeleteFramebuffer(frame);
        if (sizes.TryRemove(texture, out var size)) Interlocked.Add(ref bytes, -size.Bytes);
        gl.DeleteTexture((uint)texture);
        for (var i = 0; i < Units; i++) if (bound[i] == texture) bound[i] = 0;
    }

    /// <summary>What to bind for drawing into a texture or reading from it; 0 is the window.</summary>
    public uint FrameOf(int texture)
    {
        if (texture == 0) return 0;
        if (frames.TryGetValue(texture, out var frame)) return frame;
        frames[texture] = frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, (uint)texture, 0);
        return frame;
    }

    public void Bind(int unit, int texture)
    {
        if (bound[unit] == texture && unit != 0) return;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (bound[unit] == texture) return;
        gl.BindTexture(TextureTarget.Texture2D, (uint)texture);
        bound[unit] = texture;
    }

    void Set(TextureParameterName name, GLEnum value) => gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
}
