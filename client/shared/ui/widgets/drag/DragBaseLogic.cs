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

    /// <summary>
    /// Called when the player starts to drag an object. Creates the floating copy, if it can be dragged.
    /// </summary>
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

    /// <summary>Called when the dragged object is dropped on a target.</summary>
    public virtual void OnDrop(DropHandler dropHandler) { }

    /// <summary>Called when the pointer reaches a target during a drag.</summary>
    public virtual void OnPointerEnter(DropHandler dropHandler) { }

    /// <summary>Called when the pointer leaves a target during a drag.</summary>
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
