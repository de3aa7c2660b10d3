namespace VexaEngine.UI.Extends;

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
        var movement = e.Position - e.PressPosition;
        var angleFromUp = float.RadiansToDegrees(MathF.Atan2(Math.Abs(movement.X), movement.Y));
        DragScrollRect = angleFromUp > MinAngle && angleFromUp < MaxAngle && scrollRect?.HasMore != false;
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
