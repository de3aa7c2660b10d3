namespace VexaEngine.UI.Extends;

/// <summary>
/// What a drag means: a feature derives from it, says what may be dragged, fills the copy that floats under the pointer, and
/// answers drops. It tells its window through a dispatcher of its own.
/// </summary>
public abstract class DragBaseLogic : IEventDispatcher
{
    readonly EventDispatcher m_EventDispatcher = new();
    SceneObject? template;

    protected SceneObject? cloneObj;
    protected CanvasRect? cloneTrans;
    protected SceneObject? m_gameObject;

    /// <summary>What is dragged.</summary>
    public SceneObject? gameObject => m_gameObject;

    /// <summary>Takes what the floating copy is made from; nothing keeps the former one.</summary>
    public virtual void Init(SceneObject? template) => this.template = template ?? this.template;

    public virtual void OnBeginDrag(Transform parent, SceneObject dragObj)
    {
        if (!IsBeginDrag(dragObj) || template is null) return;
        m_gameObject = dragObj;
        Float(EngineObject.Copy(template, parent), parent);
    }

    /// <summary>May this be dragged?</summary>
    protected abstract bool IsBeginDrag(SceneObject dragObj);
    /// <summary>Fills the floating copy.</summary>
    protected abstract void DragBeginInit(SceneObject cloneObj);

    public virtual void OnDraging(CanvasRect rectTransform, PointerData eventData)
    {
        if (cloneTrans is { Alive: true } && rectTransform.ToPlane(eventData.Position, eventData.PressEye, out var point)) cloneTrans.Position = point;
    }

    /// <summary>The next drag may be of nothing, as one that only moves a list: then nothing is dropped either.</summary>
    internal void End(DropHandler? dropHandler)
    {
        OnEndDrag(dropHandler);
        m_gameObject = null;
    }

    /// <param name="dropHandler">The target below the pointer, if any.</param>
    public virtual void OnEndDrag(DropHandler? dropHandler) { }
    public virtual void OnDrop(DropHandler dropHandler) { }
    public virtual void OnPointerEnter(DropHandler dropHandler) { }
    public virtual void OnPointerExit(DropHandler dropHandler) { }

    public virtual void AddEventListener(int type, OnBubbleEventHandler handler) => m_EventDispatcher.AddEventListener(type, handler);
    public virtual bool DispatchEvent(BubbleEventBase? e) => m_EventDispatcher.DispatchEvent(e);
    public virtual bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);
    public virtual void RemoveEventListener(int type, OnBubbleEventHandler handler) => m_EventDispatcher.RemoveEventListener(type, handler);
    public virtual void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    /// <summary>Lays the copy over everything else in the parent; targets below it still see the pointer.</summary>
    protected CanvasGroup Float(SceneObject copy, Transform parent)
    {
        cloneObj = copy;
        cloneTrans = (CanvasRect)copy.Transform;
        cloneTrans.Pivot = cloneTrans.AnchorMin = cloneTrans.AnchorMax = new(0.5f);
        cloneTrans.SetParent(parent, keepWorld: false);
        cloneTrans.Place = parent.Count - 1;
        var group = copy.Get<CanvasGroup>() ?? copy.Add<CanvasGroup>();
        group.TakesTouches = false;
        copy.SetActive(true);
        DragBeginInit(copy);
        return group;
    }
}

/// <summary>Lets its object be dragged, as its logic says.</summary>
public class DragHandler : CanvasPart, IDragBegin, IDrag, IDragEnd
{
    protected DragBaseLogic? baseLogic;
    protected bool isDragging;

    public DragBaseLogic? Logic { get => baseLogic; set => baseLogic = value; }

    public virtual void OnBeginDrag(PointerData e)
    {
        if (!IsLeftTouch(e) || Canvas is not { } canvas) return;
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
        if (!IsLeftTouch(e) || Logic is null) return;
        isDragging = true;
        Logic.OnDraging(Box, e);
    }

    public virtual void OnEndDrag(PointerData e)
    {
        if (!IsLeftTouch(e)) return;
        if (Logic is null)
        {
            LogHelper.LogWarning("DragHandler::OnEndDrag DragLogic is null.");
            return;
        }
        Logic.End(e.Under?.Get<DropHandler>());
        isDragging = false;
    }

    /// <summary>A second finger or button drags nothing.</summary>
    internal static bool IsLeftTouch(PointerData e) => e is { Button: PointerButton.Primary, Id: 0 };
}

/// <summary>A place that things can be dropped on; what that means is up to the logic of what is dragged.</summary>
public class DropHandler : CanvasPart, IDrop, IEnter, IExit, IEventDispatcher
{
    readonly EventDispatcher m_EventDispatcher = new();

    /// <summary>Of the drag handler on the same object.</summary>
    public virtual DragBaseLogic? Logic => Owner.Get<DragHandler>()?.Logic;

    public virtual void OnDrop(PointerData e) => Dragged(e)?.OnDrop(this);
    public virtual void OnPointerEnter(PointerData e) => Dragged(e)?.OnPointerEnter(this);
    public virtual void OnPointerExit(PointerData e) => Dragged(e)?.OnPointerExit(this);

    public virtual void AddEventListener(int type, OnBubbleEventHandler handler) => m_EventDispatcher.AddEventListener(type, handler);
    public virtual bool DispatchEvent(BubbleEventBase? e) => m_EventDispatcher.DispatchEvent(e);
    public virtual bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);
    public virtual void RemoveEventListener(int type, OnBubbleEventHandler handler) => m_EventDispatcher.RemoveEventListener(type, handler);
    public virtual void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    /// <summary>Nothing can be dropped on itself.</summary>
    DragBaseLogic? Dragged(PointerData e) => DragHandler.IsLeftTouch(e) && e.Dragged is { Alive: true } dragged && !ReferenceEquals(dragged, Owner)
        && dragged.Get<DragHandler>()?.Logic is { gameObject: not null } logic ? logic : null;
}

/// <summary>Takes what is dropped, and leaves the rest to who listens.</summary>
public sealed class GeneralDropHandler : DropHandler;
