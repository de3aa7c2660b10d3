namespace VexaEngine.UI.Extends;

/// <summary>A place where objects can be dropped. The logic of the dragged object handles the drop.</summary>
public class DropHandler : CanvasPart, IDrop, IEnter, IExit, IEventDispatcher
{
    readonly EventDispatcher m_EventDispatcher = new();

    /// <summary>The logic of the drag handler on the same object.</summary>
    public virtual DragBaseLogic? Logic => Owner.Get<DragHandler>()?.Logic;

    public virtual void OnDrop(PointerData e) => GetDraggedLogic(e)?.OnDrop(this);

    public virtual void OnPointerEnter(PointerData e) => GetDraggedLogic(e)?.OnPointerEnter(this);

    public virtual void OnPointerExit(PointerData e) => GetDraggedLogic(e)?.OnPointerExit(this);

    public virtual void AddEventListener(int type, OnBubbleEventHandler handler) =>
        m_EventDispatcher.AddEventListener(type, handler);

    public virtual bool DispatchEvent(BubbleEventBase? e) => m_EventDispatcher.DispatchEvent(e);

    public virtual bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler handler) =>
        m_EventDispatcher.RemoveEventListener(type, handler);

    public virtual void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    /// <summary>
    /// Returns the logic of the dragged object, or null if it can't be dropped here. Nothing can be dropped on itself.
    /// </summary>
    DragBaseLogic? GetDraggedLogic(PointerData e) =>
        DragHandler.IsLeftTouch(e)
        && e.Dragged is { Alive: true } dragged
        && !ReferenceEquals(dragged, Owner)
        && dragged.Get<DragHandler>()?.Logic is { gameObject: not null } logic
            ? logic
            : null;
}

/// <summary>A drop target without its own behaviour. The logic of the dragged object handles the drop.</summary>
public sealed class GeneralDropHandler : DropHandler;
