using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The drawing functions that the engine needs. The window implements them with OpenGL. <see cref="NoGraphics"/> only
/// records the frames, for tests.
/// </summary>
public interface IGraphics
{
    /// <summary>
    /// Called when the engine has started. A window then reports its size and connects its clipboard.
    /// </summary>
    void OnStarted() { }

    /// <param name="levelCount">The number of mipmap levels, including the picture itself. See <see
    /// cref="Mipmaps"/>.</param>
    int MakeTexture(int width, int height, Filter filter, Wrapping wrap, int levelCount = 1);

    /// <summary>
    /// Creates a whole texture with its mipmaps, from any thread and without delaying a frame. Returns 0 if that is not
    /// supported.
    /// </summary>
    int MakeInBackground(int width, int height, Filter filter, Wrapping wrap, Color32[][] levels) => 0;

    /// <summary>Writes a block of pixels exactly as given; row 0 is the bottom row.</summary>
    /// <param name="level">The mipmap level. 0 is the picture itself.</param>
    void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int level = 0);

    /// <summary>
    /// Reads pixels back, whether they were uploaded or drawn. The texture can be <see cref="DrawView.Window"/>.
    /// </summary>
    void Read(int texture, int x, int y, int width, int height, Span<Color32> target);

    /// <summary>Copies all pixels, and stretches them if the sizes differ.</summary>
    void Copy(int texture, int target);
    void Free(int texture);

    /// <summary>The memory that all textures take, in bytes. 0 if it isn't counted.</summary>
    long TextureBytes => 0;

    /// <summary>
    /// Registers a shader. It is compiled when it is first used. A broken one logs an error and draws in a conspicuous
    /// colour.
    /// </summary>
    int MakeShader(string name, string source);

    void Begin(in DrawView view);

    /// <summary>
    /// Draws triangles. Without indices, every four vertices are a quad with the triangles 0, 1, 2 and 0, 2, 3.
    /// </summary>
    void Submit(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, ReadOnlySpan<DrawCall> calls);

    /// <summary>
    /// Shows the frame. Runs after the routines that wait for the frame's end, so that they can still read the picture.
    /// </summary>
    void Present();

    /// <summary>
    /// Handles the events of the window since the last call. Returns false if the player has closed it.
    /// </summary>
    bool PumpWindow();
}

/// <summary>A vertex. It is drawn relative to the camera, because the map is too wide for single precision.</summary>
public struct Vertex
{
    public Vector2 Position;
    public float Depth;
    public Vector2 Uv;
    internal ushort MaskU;
    internal ushort MaskV;
    public Color32 Color;

    /// <summary>
    /// The texture coordinates in a mask, from 0 to 1. They are stored in steps that are finer than the pixels of any
    /// texture.
    /// </summary>
    public Vector2 Uv2
    {
        readonly get => new Vector2(MaskU, MaskV) / ushort.MaxValue;
        set
        {
            if (value == default)
                MaskU = MaskV = 0;
            else
                (MaskU, MaskV) = (
                    (ushort)(Math.Clamp(value.X, 0, 1) * ushort.MaxValue + 0.5f),
                    (ushort)(Math.Clamp(value.Y, 0, 1) * ushort.MaxValue + 0.5f)
                );
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Set(Vector3 position, float u, float v, Color32 color)
    {
        Position = new(position.X, position.Y);
        Depth = position.Z;
        Uv = new(u, v);
        MaskU = MaskV = 0;
        Color = color;
    }
}

/// <summary>A run of triangles with one material and one main texture.</summary>
/// <param name="Count">The number of indices, three for each triangle.</param>
public readonly record struct DrawCall(Material Material, Texture? Texture, int FirstIndex, int Count)
{
    /// <summary>Adds a draw call, or extends the last one if that has the same material and texture.</summary>
    internal static void AddTo(ReusableList<DrawCall> calls, DrawCall call)
    {
        if (
            calls.Count > 0
            && ReferenceEquals(calls.Last.Material, call.Material)
            && ReferenceEquals(calls.Last.Texture, call.Texture)
        )
            calls.Last = calls.Last with { Count = calls.Last.Count + call.Count };
        else
            calls.Add(call);
    }
}

/// <summary>The point of view and the target for drawing a stream of triangles.</summary>
/// <param name="Camera">Null if positions are in pixels from the lower left corner, as for overlays.</param>
/// <param name="ToClip">Converts positions relative to <paramref name="Eye"/> to the clip space of OpenGL.</param>
/// <param name="Target">A texture, or <see cref="Window"/>.</param>
/// <param name="Clear">The colour that the target is filled with first, or null to keep its content.</param>
public readonly record struct DrawView(
    Camera? Camera,
    Matrix4x4 ToClip,
    Vector3 Eye,
    int Target,
    int Width,
    int Height,
    Color? Clear
)
{
    /// <summary>The number that stands for the window in place of a texture.</summary>
    public const int Window = 0;
}
