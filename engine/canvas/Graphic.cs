using System.Numerics;
namespace Engine;

public struct MeshPoint { public Vector3 Position; public Color32 Color; public Vector2 Uv, Uv2; }
public sealed class MeshBuilder
{
    public int Count { get; }
    public ref MeshPoint this[int i] { get => throw null!; }
    public void Clear() => throw null!; public static Rect UvOf(Sprite s) => throw null!;
    public void Add(in MeshPoint p) => throw null!; public void Triangle(int a, int b, int c) => throw null!; public void Quad(Rect place, Rect uv, Color32 color) => throw null!;
}
public abstract class Graphic : CanvasPart
{
    public Color Color { get; set; } = new(1, 1, 1); public Color Tint { get; set; } = new(1, 1, 1);      // Tint multiplies Color and leaves it as it is
    public void TintTo(Color goal, float seconds) => throw null!;                          // real time
    public virtual Material? Material { get; set; }                         // reads the default one when none was set
    protected virtual Material DefaultMaterial { get; } = null!; protected virtual Material DrawnMaterial(Material basis) => basis;
    public virtual Texture? MainTexture { get; }
    public Rect PixelRect { get; }                           // Rect, moved to whole pixels on a pixel-perfect canvas
    public bool TouchTarget { get; set; } = true; protected internal virtual bool TakesTouchAt(Vector2 local) => true;
    protected virtual void Fill(MeshBuilder mesh) { }
    public void MarkMesh() => throw null!; public void MarkMaterial() => throw null!; public void MarkAll() => throw null!;
}
public enum PictureKind { Simple, Sliced, Tiled, Filled }
public enum Side { Left, Right, Bottom, Top }
public class Picture : Graphic, ILayoutElement
{
    public Sprite? Sprite { get; set; }
    public Sprite? OverrideSprite { get; set; }
    public PictureKind Kind { get; set; }
    public bool KeepAspect { get; set; }
    public float FillAmount { get; set; } = 1; public Side FillFrom { get; set; }
    public void NativeSize() => throw null!;
    public LayoutNeed Need(int axis) => default; public int Priority => 0;
}
public class RawPicture : Graphic { public Texture? Texture { get; set; } public Rect Uv { get; set; } = new(0, 0, 1, 1); public void NativeSize() => throw null!; }
public class CanvasLine : Graphic                                           // 
{
    public Vector2[] Points { get; set; } = []; public Sprite? Sprite { get; set; }
    public float Width { get; set; }
    public bool ImproveResolution { get; set; }
    public bool UseNativeSize { get; set; }
}
