namespace VexaEngine.UI.Extends;

/// <summary>The scroll view of a card strip. It repositions the cards whenever it moves.</summary>
public sealed class CScrollRect : ScrollView
{
    [Saved]
    public CHorizontalCardLayoutGroup? CardLayoutGroup { get; set; }

    /// <summary>The share of the pointer's movement that the cards follow.</summary>
    [Saved]
    public float speed { get; set; } = 0.8f;

    /// <summary>Whether there are more cards than fit into the viewport.</summary>
    public bool HasMore => Content is { } cards && cards.Size.X > (Viewport ?? Box).Size.X;

    protected override float DragSpeed => speed;

    /// <summary>
    /// Moves the strip and repositions its cards. Drags, inertia and the mouse wheel all call this method.
    /// </summary>
    public override void SetContentAnchoredPosition(Vector2 position)
    {
        base.SetContentAnchoredPosition(position);
        CardLayoutGroup?.CalculateLayout();
    }
}

/// <summary>A drop target in the background of a list.</summary>
public sealed class ScrollBackDrop : DropHandler;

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
    protected object? pulled;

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
        if (!IsBeginDrag(dragObj) || scrollRectPool?.NextAvailableObject(true) is not { } copy)
            return;
        m_gameObject = dragObj;
        pulled = data;
        canvarsGroup = Float(copy, parent);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        if (canvarsGroup is { Alive: true })
            canvarsGroup.TakesTouches = true;
    }
}

/// <summary>
/// The handler for drags on a card: a sideways drag scrolls the strip, any other pulls the card out. When all cards are
/// visible, a sideways drag also pulls the card out.
/// </summary>
public sealed class ScrollDrag : DragHandler
{
    [Saved]
    public CScrollRect? scrollRect { get; set; }

    /// <summary>The smallest angle to the upward direction at which a drag scrolls the strip, in degrees.</summary>
    [Saved]
    public float MinAngle { get; set; } = 45;

    /// <summary>The largest angle to the upward direction at which a drag scrolls the strip, in degrees.</summary>
    [Saved]
    public float MaxAngle { get; set; } = 135;

    /// <summary>Whether the current drag scrolls the strip.</summary>
    public bool DragScrollRect { get; private set; }

    public override void OnBeginDrag(PointerData e)
    {
        var way = e.Position - e.PressPosition;
        var fromUp = Math.Abs(UGUIQuorlDrag.GetAngle(default, new(way, 0)));
        DragScrollRect = fromUp > MinAngle && fromUp < MaxAngle && scrollRect?.HasMore != false;
        if (!DragScrollRect)
            base.OnBeginDrag(e);
        else if (HasScrollRect())
            scrollRect!.OnBeginDrag(e);
    }

    public override void OnDrag(PointerData e)
    {
        if (!DragScrollRect)
            base.OnDrag(e);
        else if (HasScrollRect())
            scrollRect!.OnDrag(e);
    }

    public override void OnEndDrag(PointerData e)
    {
        if (!DragScrollRect)
            base.OnEndDrag(e);
        else if (HasScrollRect())
            scrollRect!.OnEndDrag(e);
        DragScrollRect = false;
    }

    bool HasScrollRect()
    {
        if (scrollRect is null)
            LogHelper.LogError("ScrollDrag scrollRect is null !");
        return scrollRect is not null;
    }
}
