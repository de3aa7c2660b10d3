namespace VexaEngine.UI.Extends;

/// <summary>
/// The scroll view of a drum, which follows the pointer in the drum's direction. On a vertical drum, the start of a
/// drag can also be a swipe to the left or right.
/// </summary>
public sealed class LScrollRect : ScrollView
{
    /// <summary>The largest angle between a swipe and the horizontal, in degrees.</summary>
    const float SwipeAngle = 35;

    /// <summary>
    /// Called when the player swipes to the left on a vertical drum, or turns the mouse wheel towards the next item.
    /// </summary>
    public Action? OnLeftScroll { get; set; }

    /// <summary>
    /// Called when the player swipes to the right on a vertical drum, or turns the mouse wheel towards the previous
    /// item.
    /// </summary>
    public Action? OnRightScroll { get; set; }

    /// <summary>
    /// Called with true when the pointer grabs a horizontal drum, and with false when it releases any drum.
    /// </summary>
    public Action<bool>? OnHeld { get; set; }

    /// <summary>Whether the player is dragging the drum.</summary>
    public bool IsHeld => Dragging;

    public override void OnBeginDrag(PointerData e)
    {
        if (Horizontal)
        {
            base.OnBeginDrag(e);
            if (IsHeld)
                OnHeld?.Invoke(true);
            return;
        }
        var movement = e.Position - e.PressPosition;
        var angle = float.RadiansToDegrees(MathF.Atan2(Math.Abs(movement.Y), -movement.X)); // the angle to the left direction
        if (angle < SwipeAngle)
            OnLeftScroll?.Invoke();
        else if (angle > 180 - SwipeAngle)
            OnRightScroll?.Invoke();
    }

    public override void OnEndDrag(PointerData e)
    {
        var wasHeld = IsHeld;
        base.OnEndDrag(e);
        if (wasHeld && !IsHeld)
            OnHeld?.Invoke(false);
    }

    /// <summary>
    /// Treats each notch of the mouse wheel as a swipe. Normal scrolling needs an end of the list, which a drum doesn't
    /// have.
    /// </summary>
    public override void OnScroll(PointerData e) =>
        (ForwardDistance(e.Wheel) > 0 ? OnLeftScroll : OnRightScroll)?.Invoke();
}
