using System.Numerics;
namespace Engine;

public enum PointerButton { Primary, Secondary, Middle }
public sealed class PointerData                                             // one object a finger, used again: do not keep it
{
    public int Id { get; }
    public PointerButton Button { get; }             // Id 0: first finger and left mouse button
    public Vector2 Position { get; }
    public Vector2 Delta { get; }
    public Vector2 PressPosition { get; }
    public Vector2 Wheel { get; }
    public Camera? PressEye { get; }
    public SceneObject? Under { get; }
    public SceneObject? Pressed { get; }
    public SceneObject? Dragged { get; }  // topmost hit; press owner; drag source
}
public interface IPress { void OnPointerDown(PointerData e); }
public interface IRelease { void OnPointerUp(PointerData e); }
public interface IClick { void OnPointerClick(PointerData e); }
public interface IDragReady { void OnInitializePotentialDrag(PointerData e); }
public interface IEnter { void OnPointerEnter(PointerData e); }
public interface IExit { void OnPointerExit(PointerData e); }
public interface IDragBegin { void OnBeginDrag(PointerData e); }
public interface IDrag { void OnDrag(PointerData e); }
public interface IDragEnd { void OnEndDrag(PointerData e); }
public interface IDrop { void OnDrop(PointerData e); }
public interface IWheel { void OnScroll(PointerData e); }
public interface ISelect { void OnSelect(); void OnDeselect(); }
public interface ISubmit { void OnSubmit(); }                               // Enter on the selected object
public static class Pointers
{
    public static bool OverCanvas(int id = 0) => throw null!; public static SceneObject? At(Vector2 screen) => throw null!; public static float DragStart { get; set; } = 10;  // pixels
    public static SceneObject? Selected { get; }
    public static void Select(SceneObject? o) => throw null!;
}
