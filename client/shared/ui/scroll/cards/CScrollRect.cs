namespace VexaEngine.UI.Extends;

/// <summary>Carries a strip of cards, which bends anew whenever it moves.</summary>
public sealed class CScrollRect : ScrollView
{
    [Saved] public CHorizontalCardLayoutGroup? CardLayoutGroup { get; set; }
    /// <summary>How far the cards follow the pointer.</summary>
    [Saved] public float speed { get; set; } = 0.8f;

    /// <summary>There are more cards than it can show.</summary>
    public bool HasMore => Content is { } cards && cards.Size.X > (Viewport ?? Box).Size.X;

    protected override float DragSpeed => speed;

    /// <summary>Drags, glides and the wheel all come by here.</summary>
    public override void SetContentAnchoredPosition(Vector2 position)
    {
        base.SetContentAnchoredPosition(position);
        CardLayoutGroup?.CalculateLayout();
    }
}

/// <summary>Takes what is dropped behind a list.</summary>
public sealed class ScrollBackDrop : DropHandler;

/// <summary>Pulls a card out of its strip: the floating copy is a cell of the strip's own pool.</summary>
public abstract class ScrollDragBaseLogic : DragBaseLogic
{
    protected CHorizontalCardLayoutGroup? group;
    protected Element? element;
    protected ScrollRectPool? scrollRectPool;
    /// <summary>Who or what has the place now, and who is being pulled out of it: the strip may be filled anew meanwhile.</summary>
    protected object? data, pulled;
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
        if (!IsBeginDrag(dragObj) || scrollRectPool?.NextAvailableObject(true) is not { } copy) return;
        (m_gameObject, pulled) = (dragObj, data);
        canvarsGroup = Float(copy, parent);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        if (canvarsGroup is { Alive: true }) canvarsGroup.TakesTouches = true;
    }
}

/// <summary>On a card: a drag to the side moves the strip, any other pulls the card out. A strip that shows all of its cards has nowhere to move.</summary>
public sealed class ScrollDrag : DragHandler
{
    [Saved] public CScrollRect? scrollRect { get; set; }
    [Saved] public float MinAngle { get; set; } = 45;
    [Saved] public float MaxAngle { get; set; } = 135;
    /// <summary>The present drag is the strip's.</summary>
    public bool DragScrollRect { get; private set; }

    public override void OnBeginDrag(PointerData e)
    {
        var way = e.Position - e.PressPosition;
        var fromUp = Math.Abs(UGUIQuorlDrag.GetAngle(default, new(way, 0)));
        DragScrollRect = fromUp > MinAngle && fromUp < MaxAngle && scrollRect?.HasMore != false;
        if (!DragScrollRect) base.OnBeginDrag(e);
        else if (HasStrip()) scrollRect!.OnBeginDrag(e);
    }

    public override void OnDrag(PointerData e)
    {
        if (!DragScrollRect) base.OnDrag(e);
        else if (HasStrip()) scrollRect!.OnDrag(e);
    }

    public override void OnEndDrag(PointerData e)
    {
        if (!DragScrollRect) base.OnEndDrag(e);
        else if (HasStrip()) scrollRect!.OnEndDrag(e);
        DragScrollRect = false;
    }

    bool HasStrip()
    {
        if (scrollRect is null) LogHelper.LogError("ScrollDrag scrollRect is null !");
        return scrollRect is not null;
    }
}
