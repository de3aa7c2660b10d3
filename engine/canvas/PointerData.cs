using System.Numerics;
namespace Engine;

public enum PointerButton { Primary, Secondary, Middle }

/// <summary>What a finger or a mouse button does. One object a finger, used again: do not keep it.</summary>
public sealed class PointerData
{
    internal PointerData(int id, PointerButton button) => (Id, Button) = (id, button);

    /// <summary>0: the first finger, and the mouse with its left button.</summary>
    public int Id { get; }
    public PointerButton Button { get; }
    /// <summary>In pixels from the lower left.</summary>
    public Vector2 Position { get; internal set; }
    /// <summary>Since the last frame.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }
    /// <summary>In canvas units, up is positive.</summary>
    public Vector2 Wheel { get; internal set; }
    /// <summary>The camera of the canvas that was pressed; none for an overlay.</summary>
    public Camera? PressEye { get; internal set; }

    /// <summary>Topmost hit.</summary>
    public SceneObject? Under { get; internal set; }
    /// <summary>Took the press.</summary>
    public SceneObject? Pressed { get; internal set; }
    /// <summary>Gets the drag, from its first step to its end.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>Set in <see cref="IDragReady.OnInitializePotentialDrag"/>: the drag need not leave <see cref="Pointers.DragStart"/> first.</summary>
    public bool DragsAtOnce { get; set; }

    internal SceneObject? ClickOwner, DragSource;
    /// <summary>What the last click hit, if anything on a canvas, and when.</summary>
    internal SceneObject? Clicked;
    internal float ClickedAt = float.MinValue;
    /// <summary>It has become something else since.</summary>
    internal bool ClickedIsOther;
    /// <summary>This press was not meant for what it hit.</summary>
    internal bool Ignored;
    /// <summary>The hit object and all above it that know the pointer is there.</summary>
    internal readonly List<SceneObject> Entered = [];
    internal bool Down, OnCanvas;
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
/// <summary>Enter on the selected object.</summary>
public interface ISubmit { void OnSubmit(); }
