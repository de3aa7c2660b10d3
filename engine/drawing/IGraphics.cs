using System.Numerics;
using System.Runtime.CompilerServices;
namespace Engine;

/// <summary>What the engine needs of a drawing library. <see cref="NoGraphics"/> keeps everything in lists for tests, the window draws with OpenGL.</summary>
public interface IGraphics
{
    /// <summary>The engine has started: a window reports its size and offers its clipboard.</summary>
    void Started() { }

    /// <param name="copies">With more than 1, it has room for smaller copies: see <see cref="SmallerCopies"/>.</param>
    int MakeTexture(int width, int height, Filter filter, Wrapping wrap, int copies = 1);
    /// <summary>From any thread: the whole picture with its smaller copies, if that can be done beside the frames. Otherwise 0.</summary>
    int MakeAside(int width, int height, Filter filter, Wrapping wrap, Color32[][] copies) => 0;
    /// <summary>Writes a block of pixels exactly as given; row 0 is the bottom row.</summary>
    /// <param name="copy">0 is the picture itself.</param>
    void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int copy = 0);
    /// <summary>Reads back what <see cref="Upload"/> or drawing left there. Texture 0 is the window.</summary>
    void Read(int texture, int x, int y, int width, int height, Span<Color32> into);
    /// <summary>Plain copy of all pixels, stretched when the sizes differ.</summary>
    void Copy(int texture, int target);
    void Free(int texture);
    /// <summary>What all of them take, as far as anybody counts.</summary>
    long PictureBytes => 0;

    /// <summary>Takes a shader over. It is compiled when it first draws; a broken one logs an error and draws in a colour that nobody overlooks.</summary>
    int MakeShader(string name, string source);

    void Begin(in DrawView view);
    /// <summary>Without indices, every four corner points are a piece with the triangles 0, 1, 2 and 0, 2, 3.</summary>
    void Submit(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, ReadOnlySpan<DrawCall> calls);
    /// <summary>Shows the frame. Runs after the routines that wait for the frame's end, so that they can still read the picture.</summary>
    void Present();
    /// <summary>Takes over what happened to the window since the last call; false when the player closed it.</summary>
    bool PumpWindow();
}

/// <summary>One corner point. Positions are relative to the camera, since the map plane is too wide for single precision.</summary>
public struct Vertex
{
    public Vector2 Position;
    public float Depth;
    public Vector2 Uv;
    internal ushort MaskU, MaskV;
    public Color32 Color;

    /// <summary>A second place, in a mask: from 0 to 1, in steps finer than any texture.</summary>
    public Vector2 Uv2
    {
        readonly get => new Vector2(MaskU, MaskV) / ushort.MaxValue;
        set
        {
            if (value == default) MaskU = MaskV = 0;
            else (MaskU, MaskV) = ((ushort)(Math.Clamp(value.X, 0, 1) * ushort.MaxValue + 0.5f), (ushort)(Math.Clamp(value.Y, 0, 1) * ushort.MaxValue + 0.5f));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Set(Vector3 place, float u, float v, Color32 color)
    {
        (Position, Depth) = (new(place.X, place.Y), place.Z);
        Uv = new(u, v);
        MaskU = MaskV = 0;
        Color = color;
    }
}

/// <summary>A run of triangles with one material and one main texture.</summary>
public readonly record struct DrawCall(Material Material, Texture? Texture, int FirstIndex, int Count);

/// <summary>Where a stream of triangles is seen from and drawn to.</summary>
/// <param name="Camera">None for the last pass of a frame, which is measured in pixels from the lower left corner.</param>
/// <param name="ToClip">From positions relative to <paramref name="Eye"/> to the clip space of OpenGL.</param>
/// <param name="Target">A texture, or 0 for the window.</param>
/// <param name="Clear">The colour that the target is filled with first, if any.</param>
public readonly record struct DrawView(Camera? Camera, Matrix4x4 ToClip, Vector3 Eye, int Target, int Width, int Height, Color? Clear);
