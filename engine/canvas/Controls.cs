/*
 * Declares the canvas controls as properties, signals and overridable handlers. Pressable gathers
 * the press, hover and selection interfaces in one base with empty virtual handlers, and the
 * button, slider, dropdown and text field add clicks or drags to it. ScrollView derives from
 * CanvasPart directly and also joins rebuilds and layout. Nearly all state is in auto-properties,
 * so an assignment only stores the value: it clamps nothing, raises no signal and marks no layout.
 */
using System.Numerics;
namespace Engine;

public enum PressLook { Normal, Highlighted, Pressed, Disabled }
public enum PressStyle { None, Tint, Swap }
public abstract class Pressable : CanvasPart, IPress, IRelease, IEnter, IExit, ISelect
{
    /// <summary>
    /// Tab skips a control while Interactable is false, and FormKey presses only a button where it
    /// is true.
    /// </summary>
    public bool Interactable { get; set; } = true; public Graphic? Target { get; set; }
    /// <summary>
    /// Tints starts empty although Tint is the default style, so an override of Show must check the
    /// length before it reads a colour.
    /// </summary>
    public PressStyle Style { get; set; } = PressStyle.Tint; public Color[] Tints { get; set; } = [];
    protected virtual void Show(PressLook look, bool atOnce) { }            // base: tints; Swap is the client's
    public virtual void OnPointerDown(PointerData e) { }
    public virtual void OnPointerUp(PointerData e) { }
    public virtual void OnPointerEnter(PointerData e) { }
    public virtual void OnPointerExit(PointerData e) { }
    public virtual void OnSelect() { }
    public virtual void OnDeselect() { }
}
public class Button : Pressable, IClick { public Signal Clicked { get; } = new(); public virtual void OnPointerClick(PointerData e) { } }
public class Slider : Pressable, IDrag
{
    /// <summary>
    /// With Max at 1, an untouched slider covers 0 to 1. Nothing checks that Min stays below Max or
    /// moves Value into a changed range, so the caller keeps the three consistent.
    /// </summary>
    public float Min { get; set; }
    public float Max { get; set; } = 1; public bool Whole { get; set; }
    public float Value { get; set; }
    public Signal<float> Changed { get; } = new();
    public CanvasRect? Bar { get; set; }
    public CanvasRect? Handle { get; set; }
    public Side From { get; set; }
    public void OnDrag(PointerData e) { }
}
public class ScrollBar : Slider { public float HandleSize { get; set; } = 1; }                            //  no layout uses one
public class Dropdown : Pressable, IClick
{
    /// <summary>
    /// Value is an index into Options. It starts at 0 while the list is still empty, so compare it
    /// with the count before reading an option.
    /// </summary>
    public List<string> Options { get; set; } = []; public int Value { get; set; }
    public Signal<int> Changed { get; } = new(); public void Refresh() => throw null!;
    public Label? Caption { get; set; }
    public CanvasRect? Template { get; set; }
    public void Open() => throw null!; public void Close() => throw null!; public void OnPointerClick(PointerData e) { }
}
public enum TypedKind { Any, Whole, Decimal, Secret }
public class InputField : Pressable, IClick, IDrag
{
    public string Text { get; set; } = ""; public int Limit { get; set; }
    public bool ManyLines { get; set; }
    public TypedKind Kind { get; set; }
    public Label? Label { get; set; }
    public Graphic? Hint { get; set; }
    public Signal<string> Changed { get; } = new(); public Signal<string> Ended { get; } = new(); public bool Focused { get; }
    public void Focus() => throw null!; public void Blur() => throw null!;
    public void OnPointerClick(PointerData e) { }
    public void OnDrag(PointerData e) { }
}
public static class TextInput                                               // between the focused field and the window adapter, or a test
{
    public static Rect? Area { get; }                                       // caret on the screen, for the candidate list; null: stop text input
    public static void Feed(string text) => throw null!; public static void Compose(string text, int caret) => throw null!;
}
public class ScrollView : CanvasPart, IDragReady, IDragBegin, IDrag, IDragEnd, IWheel, IRebuild, ILayoutElement, ILayoutGroup
{
    public enum MovementType { Unrestricted, Elastic, Clamped }
    /// <summary>
    /// The first member has the value 0, so bars whose visibility is never set are Permanent.
    /// Reordering the members would change that default.
    /// </summary>
    public enum ScrollbarVisibility { Permanent, AutoHide, AutoHideAndExpandViewport }
    public CanvasRect? Content { get; set; }
    public CanvasRect? Viewport { get; set; }
    public bool Horizontal { get; set; } = true; public bool Vertical { get; set; } = true;
    public MovementType Movement { get; set; } = MovementType.Elastic; public float Elasticity { get; set; } = 0.1f; public bool Inertia { get; set; } = true; public float DecelerationRate { get; set; } = 0.135f;
    public float ScrollSensitivity { get; set; } = 1; public Vector2 Velocity { get; set; }
    public Vector2 NormalizedPosition { get; set; }
    public Signal<Vector2> Changed { get; } = new();
    public ScrollBar? HorizontalBar { get; set; }
    public ScrollBar? VerticalBar { get; set; }
    public ScrollbarVisibility HorizontalBarShows { get; set; }
    public ScrollbarVisibility VerticalBarShows { get; set; }
    public virtual void StopMovement() { }
    public virtual void SetContentAnchoredPosition(Vector2 position) { }
    public virtual void OnInitializePotentialDrag(PointerData e) { }
    public virtual void OnBeginDrag(PointerData e) { }
    public virtual void OnDrag(PointerData e) { }
    public virtual void OnEndDrag(PointerData e) { }
    public virtual void OnScroll(PointerData e) { }
    // for the client's lists: what they read, and what they may replace
    protected CanvasRect ViewRect { get; } = null!; protected Bounds ViewBounds { get; }
    protected Bounds ContentBounds { get; }
    protected bool Dragging { get; }
    /// <summary>
    /// Held is the only one of these state properties that a subclass can assign; the bounds and
    /// Dragging are read-only to it.
    /// </summary>
    protected bool Held { get; set; }
    protected void UpdateBounds(bool updateItems) => throw null!; protected void Shift(Vector2 by) => throw null!;  // Held: a refill moves the content; Shift: content and remembered places
    /// <summary>
    /// The defaults are neutral: no items updated, no live cells, and a scale and speed of 1, which
    /// change nothing they multiply.
    /// </summary>
    protected virtual bool UpdateItems(Bounds view, Bounds content) => false; protected virtual int LiveCells => 0; protected virtual float RubberScale => 1; protected virtual float DragSpeed => 1;
    /// <summary>
    /// Override both together, otherwise a position that was set can't be read back.
    /// </summary>
    protected virtual float GetNormalizedPosition(int axis) => 0; protected virtual void SetNormalizedPosition(float value, int axis) { }
    protected virtual float BarSize(int axis, float over) => 1;
    /// <summary>
    /// Runs only after Canvases.Register, which lasts for one rebuild. The phases PreLayout, Layout
    /// and PostLayout come first, then LayoutComplete, and later PreRender and
    /// GraphicUpdateComplete.
    /// </summary>
    public virtual void Rebuild(RebuildPhase phase) { }
    public virtual void LayoutComplete() { }
    public virtual void GraphicUpdateComplete() { }
    /// <summary>
    /// A need of -1 means no preference: Canvases.Preferred raises a negative result to 0.
    /// </summary>
    public virtual LayoutNeed Need(int axis) => new(-1, -1); public virtual int Priority => -1; public virtual void SetLayoutHorizontal() { }
    public virtual void SetLayoutVertical() { }
}
