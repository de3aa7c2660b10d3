/*
 * Defines the objects that the drawing code passes around: pictures, the materials that shade
 * them, the renderers that show them, sorting layers and cameras. A renderer carries a material
 * and a place in the sorting order; a DrawStream collects triangles under a key made of layer,
 * order, queue and distance, and sorts them by it before submitting. It tells textures and
 * materials apart by reference, so sharing one object between renderers keeps the draw calls few.
 * Renderers store a sorting layer by name, while the stream works with its index in
 * Layers.Sorting.
 */
using System.Numerics;
namespace Engine;

public enum Filter { Point, Linear }
public enum Wrapping { Clamp, Repeat }
public class Texture : EngineObject
{
    public Texture(int width, int height, Filter filter = Filter.Linear, Wrapping wrap = Wrapping.Clamp) => throw null!;
    public int Width { get; }
    public int Height { get; }
    public static Texture White { get; } = null!;
    public Color Get(int x, int y) => throw null!; public void Set(int x, int y, Color c) => throw null!; public Color32[] GetAll() => throw null!; public void SetAll(ReadOnlySpan<Color32> pixels) => throw null!;
    public void SetBlock(int x, int y, int w, int h, ReadOnlySpan<Color32> pixels) => throw null!;                       // row 0 is the bottom row
    public void Apply() => throw null!;                                                    // one upload of what changed
    public byte[] ToJpeg(int quality) => throw null!; public byte[] ToPng() => throw null!; public static Texture FromFile(ReadOnlySpan<byte> bytes) => throw null!;
}
/// <summary>
/// Being a Texture, it can itself be drawn or copied from. The private constructor leaves Take as
/// the way to get one, and because targets are pooled, a holder must drop its reference after
/// GiveBack.
/// </summary>
public sealed class RenderTarget : Texture
{
    private RenderTarget() : base(0, 0) { }
    public static RenderTarget Take(int width, int height) => throw null!; public void GiveBack() => throw null!;                      // pooled 
    public void ReadInto(Texture t) => throw null!;
}
/// <summary>
/// Texture is null until the creator sets it, although its type doesn't say so.
/// </summary>
public sealed class Sprite : EngineObject { public Texture Texture = null!; public Rect Area; public Vector2 Pivot; public float PixelsPerUnit = 100; public Vector4 Border; }
public sealed class Shader : EngineObject { public static int IdOf(string property) => 0; }
/// <summary>
/// Two materials with equal values still split a draw call, because DrawStream compares references.
/// The texture is passed beside the material, so a single material can serve many pictures.
/// </summary>
public sealed class Material : EngineObject
{
    public Material(Shader shader) => throw null!; public Material(Material source) => throw null!;
    public Shader Shader { get; set; }
    public Texture? Main { get; set; }
    public Color Color { get; set; }
    /// <summary>
    /// Has no effect within a DrawBatch, whose calls all get the default queue so that they stay in
    /// their owner's order.
    /// </summary>
    public int Queue { get; set; }
    public bool Has(int id) => throw null!; public void Set(int id, float v) => throw null!; public void Set(int id, Vector4 v) => throw null!; public void Set(int id, Texture? v) => throw null!;
    public float GetFloat(int id) => throw null!; public Texture? GetTexture(int id) => throw null!; public bool this[string keyword] { get => throw null!; set { } }
}
public static class Draw
{
    public static void Global(int id, float v) => throw null!; public static void Global(int id, Vector4 v) => throw null!; public static void Global(int id, Texture? v) => throw null!; public static void Global(int id, Matrix4x4 v) => throw null!;
    public static void Copy(Texture source, RenderTarget result, Material? through = null, int pass = 0) => throw null!;  // 
    public static Texture Screen() => throw null!;                                         // after FrameEnd 
}
public sealed class Mesh : EngineObject { public Vector3[] Points = []; public Vector2[] Uv = []; public Color32[] Colors = []; public int[] Triangles = []; }

public abstract class Renderer : Component
{
    public string SortingLayer { get; set; } = "Default"; public int SortingOrder { get; set; }
    public Material? Shared { get; set; }
    /// <summary>
    /// A separate copy is a different object, so these triangles can't join those of neighbours
    /// that use the shared material.
    /// </summary>
    public Material Own { get; set; } = null!;                     // Own copies on first use
    public bool Seen { get; }
    public Bounds Bounds { get; }
}
/// <summary>
/// DrawStream.DrawAll tests for this type; because it is sealed, the test is cheap and the call
/// needs no virtual dispatch.
/// </summary>
public sealed class SpriteRenderer : Renderer { public Sprite? Sprite { get; set; } public Color Color { get; set; } public bool Tiled { get; set; } public Vector2 Size { get; set; } }
public class MeshRenderer : Renderer { public Mesh? Mesh { get; set; } }
public sealed class LineRenderer : Renderer
{
    public void SetPoints(ReadOnlySpan<Vector3> p) => throw null!; public float Width { get; set; }
    public bool TileTexture { get; set; }
    public int CornerPoints { get; set; }
    public (float At, Color Color)[] Colors { get; set; } = [];
}
public static class Layers
{
    public static int Of(string name) => throw null!; public static int Mask(params string[] names) => throw null!;
    /// <summary>
    /// The position is the layer's index: 3 is "Default" and 7 is "Effect". Drawn.SortingLayer
    /// looks names up here, so inserting one shifts all that follow.
    /// </summary>
    public static readonly string[] Sorting = ["Terrain", "Label", "Lowest", "Default", "Lower", "Low", "Normal", "Effect", "High", "Higher", "Highest"];
}
public sealed class Camera : Component
{
    public bool Orthographic { get; set; }
    public float Size { get; set; }
    public float FieldOfView { get; set; }
    public float Aspect { get; }
    public float Depth { get; set; }
    /// <summary>
    /// DrawStream.DrawAll doesn't look at this, so a source must check it in its own Draw.
    /// </summary>
    public int Mask { get; set; }
    public Color Background { get; set; }
    public RenderTarget? Target { get; set; }
    public Vector3 ToScreen(Vector3 world) => throw null!; public Vector3 ToView(Vector3 world) => throw null!; public Vector3 ToWorld(Vector3 screen) => throw null!; public Ray RayAt(Vector2 screen) => throw null!;
    public void Render() => throw null!; public static Camera? Main { get; }               // tagged "MainCamera"
}
