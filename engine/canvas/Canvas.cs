using System.Numerics;
namespace Engine;

public class CanvasRect : Transform                                         // anchors and pivot start at (0.5, 0.5)
{
    internal override Transform MakeForChild() => new CanvasRect();
    public Vector2 AnchorMin { get; set; }
    public Vector2 AnchorMax { get; set; }
    public Vector2 Pivot { get; set; }
    public Vector2 AnchoredPosition { get; set; }
    public Vector3 AnchoredPosition3 { get; set; }
    public Vector2 SizeDelta { get; set; }
    public Vector2 OffsetMin { get; set; }
    public Vector2 OffsetMax { get; set; }
    public Rect Rect { get; }                                               // own units, origin at the pivot
    public Vector2 Size { get; set; }                                       // the real size, whatever the anchors
    public void Corners(Span<Vector3> world) => throw null!;                               // lower left, upper left, upper right, lower right
    public bool ScreenToLocal(Vector2 screen, Camera? eye, out Vector2 local) => throw null!;    // eye: Canvas.Eye or PointerData.PressEye; null for an overlay
    public bool ToPlane(Vector2 screen, Camera? eye, out Vector3 world) => throw null!; public static Vector2 ToScreen(Vector3 world, Camera? eye) => throw null!;
}
public abstract class CanvasPart : Component
{
    public CanvasRect Box => (CanvasRect)Transform; public Canvas? Canvas { get; }  // own rectangle; canvas on the object or nearest above
    protected internal virtual void WhenResized() { }                       // first step of the next rebuild after Box changed its size
}
public enum CanvasMode { Overlay, Camera, World }
public class Canvas : CanvasPart
{
    public CanvasMode Mode { get; set; }
    public Camera? Eye { get; set; }
    public float Distance { get; set; } = 10; public bool IsRoot { get; }
    public string SortingLayer { get; set; } = "Default"; public int SortingOrder { get; set; }
    public bool OwnSorting { get; set; }
    public float Scale { get; set; } = 1; public float PixelsPerUnit { get; set; } = 100; public bool PixelPerfect { get; set; }
}
public class CanvasGroup : Component { public float Alpha { get; set; } = 1; public bool TakesTouches { get; set; } = true; }
public class ClipRect : CanvasPart { public void Refresh() => throw null!; }               // cuts all below it; the only mask, other shapes are a shader's work
