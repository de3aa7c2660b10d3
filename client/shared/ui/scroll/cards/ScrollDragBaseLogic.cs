namespace VexaEngine.UI.Extends;

/// <summary>The drag of a card out of its strip. The floating copy is a cell from the strip's own pool.</summary>
public abstract class ScrollDragBaseLogic : DragBaseLogic
{
    protected CHorizontalCardLayoutGroup? group;
    protected Element? element;
    protected ScrollRectPool? scrollRectPool;

    /// <summary>The entry that the card's position in the strip shows now.</summary>
    protected object? data;

    /// <summary>
    /// The entry that is being dragged. It can differ from <see cref="data"/>, because the strip may be refilled during
    /// a drag.
    /// </summary>
    protected object? draggedData;

    /// <summary>The floating copy of the card that is being dragged.</summary>
    protected CanvasGroup? canvarsGroup;

    public void Init(object? data, ScrollRectPool? pool, CHorizontalCardLayoutGroup group, Element element)
    {
        this.data = data;
        scrollRectPool = pool;
        this.group = group;
        this.element = element;
    }

    public override void OnBeginDrag(Transform parent, SceneObject dragObj)
    {
        if (!IsBeginDrag(dragObj) || scrollRectPool?.NextAvailableObject(autoActive: true) is not { } copy)
            return;
        m_gameObject = dragObj;
        draggedData = data;
        canvarsGroup = Float(copy, parent);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        if (canvarsGroup is { Alive: true })
            canvarsGroup.TakesTouches = true;
    }
}
