using System.Numerics;

namespace Engine;

public enum PointerButton
{
    Primary,
    Secondary,
    Middle,
}

/// <summary>
/// The state of a finger or a mouse button. The object is reused for later events, so don't keep a reference to it.
/// </summary>
public sealed class PointerData
{
    internal PointerData(int id, PointerButton button) => (Id, Button) = (id, button);

    /// <summary>0 for the first finger and the left mouse button, negative for the other mouse buttons.</summary>
    public int Id { get; }

    public PointerButton Button { get; }

    /// <summary>The position of the pointer in pixels, from the lower left of the window.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last frame, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement of the mouse wheel in canvas units. Up is positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>The camera of the canvas that was pressed, or null for an overlay.</summary>
    public Camera? PressCamera { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Under { get; internal set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that receives the current drag.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>
    /// Whether a drag begins without first moving by <see cref="Pointers.DragStart"/>. Set it in
    /// <see cref="IDragReady.OnInitializePotentialDrag"/>.
    /// </summary>
    public bool DragsAtOnce { get; set; }

    /// <summary>The object that is clicked if the pointer is released over it.</summary>
    internal SceneObject? ClickOwner;

    /// <summary>The object that is dragged if the pointer moves.</summary>
    internal SceneObject? DragSource;

    /// <summary>The object that the last click hit, or null if it hit none, and the time of that click.</summary>
    internal SceneObject? LastClicked;

    internal float LastClickTime = float.MinValue;

    /// <summary>
    /// Whether the clicked object shows something else by now, see <see cref="Pointers.CancelTaps(SceneObject)"/>.
    /// </summary>
    internal bool HasClickedChanged;

    /// <summary>
    /// Whether this press does nothing, because it is the second half of a double-click that was meant for something
    /// else.
    /// </summary>
    internal bool Ignored;

    /// <summary>
    /// The objects that were told that the pointer has entered them: the object under the pointer and all its parents.
    /// </summary>
    internal readonly List<SceneObject> Entered = [];

    internal bool Down;
    internal bool IsOverCanvas;
}

/// <summary>A component that is notified when a finger or a mouse button is pressed on its object.</summary>
public interface IPress
{
    void OnPointerDown(PointerData e);
}

/// <summary>A component that is notified when a press on its object ends.</summary>
public interface IRelease
{
    void OnPointerUp(PointerData e);
}

/// <summary>A component that is notified when its object is clicked.</summary>
public interface IClick
{
    void OnPointerClick(PointerData e);
}

/// <summary>
/// A component that is notified when its object is pressed, before it is clear whether a drag follows.
/// </summary>
public interface IDragReady
{
    void OnInitializePotentialDrag(PointerData e);
}

/// <summary>A component that is notified when the pointer enters its object.</summary>
public interface IEnter
{
    void OnPointerEnter(PointerData e);
}

/// <summary>A component that is notified when the pointer leaves its object.</summary>
public interface IExit
{
    void OnPointerExit(PointerData e);
}

/// <summary>A component that is notified when the player begins to drag its object.</summary>
public interface IDragBegin
{
    void OnBeginDrag(PointerData e);
}

/// <summary>A component that is notified when the pointer moves while the player drags its object.</summary>
public interface IDrag
{
    void OnDrag(PointerData e);
}

/// <summary>A component that is notified when the player stops dragging its object.</summary>
public interface IDragEnd
{
    void OnEndDrag(PointerData e);
}

/// <summary>A component that is notified when the player drops something on its object.</summary>
public interface IDrop
{
    void OnDrop(PointerData e);
}

/// <summary>A component that is notified when the mouse wheel is turned over its object.</summary>
public interface IWheel
{
    void OnScroll(PointerData e);
}

/// <summary>
/// A component that is notified when its object is selected, for example by a click, or no longer is.
/// </summary>
public interface ISelect
{
    void OnSelect();
    void OnDeselect();
}

/// <summary>A component that can be pressed with a key.</summary>
public interface ISubmit
{
    void OnSubmit();
}
