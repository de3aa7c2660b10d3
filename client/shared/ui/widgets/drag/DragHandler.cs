namespace VexaEngine.UI.Extends;

/// <summary>
/// Base of the drag and drop logic of a feature. A subclass decides what can be dragged, fills the copy that floats
/// under the pointer, and handles drops. It reports to its window through its own events.
/// </summary>
public abstract class DragBaseLogic : EventDispatcher
{
    SceneObject? template;

    protected SceneObject? cloneObj;
    protected CanvasRect? cloneTrans;
    protected SceneObject? m_gameObject;

    /// <summary>The object that is being dragged, or null.</summary>
    public SceneObject? gameObject => m_gameObject;

    /// <summary>Sets the template of the floating copy. With null, the previous template stays.</summary>
    public virtual void Init(SceneObject? template) => this.template = template ?? this.template;

    public virtual void OnBeginDrag(Transform parent, SceneObject dragObj)
    {
        if (!IsBeginDrag(dragObj) || template is null)
            return;
        m_gameObject = dragObj;
        Float(EngineObject.Copy(template, parent), parent);
    }

    /// <summary>Returns whether this object can be dragged.</summary>
    protected abstract bool IsBeginDrag(SceneObject dragObj);

    /// <summary>Fills the floating copy with its content.</summary>
    protected abstract void DragBeginInit(SceneObject cloneObj);

    public virtual void OnDraging(CanvasRect rectTransform, PointerData eventData)
    {
        if (
            cloneTrans is { Alive: true }
            && rectTransform.ScreenToWorld(eventData.Position, eventData.PressCamera, out var point)
        )
            cloneTrans.Position = point;
    }

    /// <summary>
    /// Ends the drag and forgets the dragged object. Otherwise the next drag would drop it again, even if that only
    /// scrolls a list.
    /// </summary>
    internal void End(DropHandler? dropHandler)
    {
        OnEndDrag(dropHandler);
        m_gameObject = null;
    }

    /// <summary>Called when the player releases the dragged object.</summary>
    /// <param name="dropHandler">The target below the pointer, or null.</param>
    public virtual void OnEndDrag(DropHandler? dropHandler) { }

    public virtual void OnDrop(DropHandler dropHandler) { }

    public virtual void OnPointerEnter(DropHandler dropHandler) { }

    public virtual void OnPointerExit(DropHandler dropHandler) { }

    /// <summary>
    /// Puts the copy in front of everything else in the parent. It doesn't react to the pointer, so that drop targets
    /// below it can.
    /// </summary>
    protected CanvasGroup Float(SceneObject copy, Transform parent)
    {
        cloneObj = copy;
        cloneTrans = (CanvasRect)copy.Transform;
        cloneTrans.Pivot = cloneTrans.AnchorMin = cloneTrans.AnchorMax = new(0.5f);
        cloneTrans.SetParent(parent, keepWorld: false);
        cloneTrans.IndexInParent = parent.Count - 1;
        var group = copy.Get<CanvasGroup>() ?? copy.Add<CanvasGroup>();
        group.TakesTouches = false;
        copy.SetActive(true);
        DragBeginInit(copy);
        return group;
    }
}

/// <summary>A component that makes its object draggable, with the behaviour that its logic defines.</summary>
public class DragHandler : CanvasPart, IDragBegin, IDrag, IDragEnd
{
    protected DragBaseLogic? baseLogic;
    protected bool isDragging;

    public DragBaseLogic? Logic
    {
        get => baseLogic;
        set => baseLogic = value;
    }

    public virtual void OnBeginDrag(PointerData e)
    {
        if (!IsLeftTouch(e) || Canvas is not { } canvas)
            return;
        if (Logic is null)
        {
            LogHelper.LogWarning("DragHandler::OnBeginDrag DragLogic is null.");
            return;
        }
        isDragging = true;
        Logic.OnBeginDrag(canvas.Transform, Owner);
    }

    public virtual void OnDrag(PointerData e)
    {
        if (!IsLeftTouch(e) || Logic is null)
            return;
        isDragging = true;
        Logic.OnDraging(Box, e);
    }

    public virtual void OnEndDrag(PointerData e)
    {
        if (!IsLeftTouch(e))
            return;
        if (Logic is null)
        {
            LogHelper.LogWarning("DragHandler::OnEndDrag DragLogic is null.");
            return;
        }
        Logic.End(e.Under?.Get<DropHandler>());
        isDragging = false;
    }

    /// <summary>
    /// Returns whether the event comes from the first finger or the primary button, because others can't drag.
    /// </summary>
    internal static bool IsLeftTouch(PointerData e) => e is { Button: PointerButton.Primary, Id: 0 };
}

/// <summary>A place where things can be dropped. The logic of the dragged object handles the drop.</summary>
public class DropHandler : CanvasPart, IDrop, IEnter, IExit, IEventDispatcher
{
    readonly EventDispatcher m_EventDispatcher = new();

    /// <summary>The logic of the drag handler on the same object.</summary>
    public virtual DragBaseLogic? Logic => Owner.Get<DragHandler>()?.Logic;

    public virtual void OnDrop(PointerData e) => Dragged(e)?.OnDrop(this);

    public virtual void OnPointerEnter(PointerData e) => Dragged(e)?.OnPointerEnter(this);

    public virtual void OnPointerExit(PointerData e) => Dragged(e)?.OnPointerExit(this);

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
    DragBaseLogic? Dragged(PointerData e) =>
        DragHandler.IsLeftTouch(e)
        && e.Dragged is { Alive: true } dragged
        && !ReferenceEquals(dragged, Owner)
        && dragged.Get<DragHandler>()?.Logic is { gameObject: not null } logic
            ? logic
            : null;
}

/// <summary>A drop target without its own behaviour. Its listeners handle the drop.</summary>
public sealed class GeneralDropHandler : DropHandler;
