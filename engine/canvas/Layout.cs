/*
 * Declares the contract between canvas elements and the code that arranges them. An ILayoutElement
 * answers Need for one axis at a time, and an ILayoutGroup applies sizes and positions in separate
 * horizontal and vertical steps. Changes are reported through Canvases, either as a layout to mark
 * or as an IRebuild part to register.
 */
using System.Numerics;
namespace Engine;

/// <summary>
/// The -1 is filled in only when the constructor gets arguments: new LayoutNeed(10, 20) has
/// Flexible -1, but default(LayoutNeed) has 0, which counts as an opinion.
/// </summary>
public readonly record struct LayoutNeed(float Min, float Preferred, float Flexible = -1);                // -1: no opinion
public interface ILayoutElement { LayoutNeed Need(int axis); int Priority { get; } }                      // axis 0 width, 1 height
public interface ILayoutGroup { void SetLayoutHorizontal(); void SetLayoutVertical(); }
public enum RebuildPhase { PreLayout, Layout, PostLayout, PreRender }
public interface IRebuild { void Rebuild(RebuildPhase phase); void LayoutComplete(); void GraphicUpdateComplete(); }
public static class Canvases
{
    public static void ForceUpdate() => throw null!; public static bool LayingOut { get; } // layout now; meshes still wait for the end of the frame
    public static void MarkLayout(CanvasRect r) => throw null!; public static void LayOutNow(CanvasRect r) => throw null!; public static float Preferred(CanvasRect r, int axis) => throw null!;
    public static void Register(IRebuild part) => throw null!; public static void Unregister(IRebuild part) => throw null!;             // for the next rebuild
}
public abstract class LayoutGroup : CanvasPart, ILayoutElement, ILayoutGroup
{
    public int Left { get; set; }
    public int Right { get; set; }
    public int Top { get; set; }
    public int Bottom { get; set; }
    public virtual TextAnchor ChildAnchor { get; set; }
    /// <summary>
    /// Need and Priority aren't virtual, unlike the two Set methods, so a subclass can override the
    /// placement but not the reported need.
    /// </summary>
    public LayoutNeed Need(int axis) => default; public int Priority => 0; public virtual void SetLayoutHorizontal() { }
    public virtual void SetLayoutVertical() { }
}
public class LineGroup : LayoutGroup { public bool Column { get; set; } public float Spacing { get; set; } public bool SizeWidth { get; set; } public bool SizeHeight { get; set; } }  // Size...: sets the children's size too
public enum GridLimit { Flexible, Columns, Rows }
public class GridGroup : LayoutGroup { public Vector2 Cell { get; set; } public Vector2 Spacing { get; set; } public GridLimit Limit { get; set; } public int Count { get; set; } }
public class LayoutSize : CanvasPart, ILayoutElement
{
    public Vector2 Min { get; set; }
    public Vector2 Preferred { get; set; }
    public Vector2 Flexible { get; set; }
    public bool Ignore { get; set; }
    public LayoutNeed Need(int axis) => default; public int Priority => 1;
}
/// <summary>
/// Implements ILayoutGroup but not ILayoutElement, so it takes part when sizes are set and reports
/// no need of its own.
/// </summary>
public class FitSize : CanvasPart, ILayoutGroup { public bool Width { get; set; } public bool Height { get; set; } public void SetLayoutHorizontal() { } public void SetLayoutVertical() { } }
