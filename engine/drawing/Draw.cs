using System.Numerics;

namespace Engine;

/// <summary>Global values that all shaders can read, and drawing without a camera.</summary>
public static class Draw
{
    static readonly SmallMap<Vector4> numbers = new();
    static readonly SmallMap<Matrix4x4> matrices = new();
    static readonly SmallMap<Texture?> textures = new();
    static readonly DrawStream stream = new();

    /// <summary>The number of draw calls in the last frame. A large number is what costs the most time.</summary>
    public static int Calls => Painter.Calls;

    /// <summary>The memory that all pictures take on the graphics card, in bytes, including their mipmaps.</summary>
    public static long PictureBytes => Painter.Graphics.TextureBytes;

    public static void SetGlobal(int id, float value) => SetGlobal(id, new Vector4(value, 0, 0, 0));

    public static void SetGlobal(int id, Vector4 value)
    {
        if (numbers.Find(id, out var old) && old == value)
            return;
        numbers.Set(id, value);
        Version++;
    }

    public static void SetGlobal(int id, Texture? value)
    {
        textures.Set(id, value);
        Version++;
    }

    public static void SetGlobal(int id, Matrix4x4 value)
    {
        matrices.Set(id, value);
        Version++;
    }

    /// <summary>Copies the source over the whole target, optionally through the shader of a material.</summary>
    public static void Copy(Texture source, RenderTarget result, Material? material = null) =>
        Copy(source, result.Handle, result.Width, result.Height, material);

    /// <summary>Returns a screenshot of this frame. Call it after <see cref="Wait.FrameEnd"/>.</summary>
    public static Texture Screenshot()
    {
        Painter.DrawSkippedFrame();
        var width = Engine.Screen.Width;
        var height = Engine.Screen.Height;
        var pixels = new Color32[width * height];
        Painter.Graphics.Read(DrawView.Window, x: 0, y: 0, width, height, pixels);
        for (var i = 0; i < pixels.Length; i++)
            pixels[i].A = 255;
        var picture = new Texture(width, height);
        picture.SetAll(pixels);
        return picture;
    }

    /// <summary>A number that grows with each change of a global value.</summary>
    internal static int Version { get; private set; }

    internal static bool Find(int id, out Vector4 value) => numbers.Find(id, out value);

    internal static bool Find(int id, out Matrix4x4 value) => matrices.Find(id, out value);

    internal static bool Find(int id, out Texture? value) => textures.Find(id, out value);

    internal static void Copy(Texture source, int target, int width, int height, Material? material)
    {
        if (material == null)
        {
            if (Painter.IsPresenting)
                Painter.Graphics.Copy(source.Handle, target);
            return;
        }
        stream.Begin(DrawStream.Pixels(target, width, height, clear: null));
        var corners = stream.AddQuads(key: default, material, source, quads: 1, source: null);
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = Quad.UnitCorner(i);
            corners[i] = new()
            {
                Position = corner * new Vector2(width, height),
                Uv = corner,
                Uv2 = corner,
                Color = new(255, 255, 255),
            };
        }
        stream.Submit();
    }

    internal static void Forget()
    {
        numbers.Clear();
        matrices.Clear();
        textures.Clear();
    }
}
