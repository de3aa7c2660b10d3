namespace VexaEngine.UI.Extends;

/// <summary>Follows the pointer on its own way. Across it, the first movement of a drag tells whether it is a swipe to the side.</summary>
public sealed class LScrollRect : ScrollView
{
    const float SwipeAngle = 35;

    public Action? OnLeftScroll { get; set; }
    public Action? OnRightScroll { get; set; }
    /// <summary>The pointer took hold of it, or let it go.</summary>
    public Action<bool>? OnHeld { get; set; }
    public bool IsHeld => Dragging;

    public override void OnBeginDrag(PointerData e)
    {
        if (Horizontal)
        {
            base.OnBeginDrag(e);
            if (IsHeld) OnHeld?.Invoke(true);
            return;
        }
        var way = e.Position - e.PressPosition;
        var a = float.RadiansToDegrees(MathF.Atan2(Math.Abs(way.Y), -way.X));       // from straight left
        if (a < SwipeAngle) OnLeftScroll?.Invoke();
        else if (a > 180 - SwipeAngle) OnRightScroll?.Invoke();
    }

    public override void OnEndDrag(PointerData e)
    {
        var held = IsHeld;
        base.OnEndDrag(e);
        if (held && !IsHeld) OnHeld?.Invoke(false);
    }

    /// <summary>A notch is a swipe too: a drum has no end that would stop a wheel.</summary>
    public override void OnScroll(PointerData e) => (Onward(e.Wheel) > 0 ? OnLeftScroll : OnRightScroll)?.Invoke();
}
