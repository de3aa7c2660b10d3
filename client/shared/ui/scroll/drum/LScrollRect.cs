namespace VexaEngine.UI.Extends;

/// <summary>Tells by the first movement of a drag whether it is a swipe to the side.</summary>
public sealed class LScrollRect : ScrollView
{
    const float SwipeAngle = 35;

    public Action? OnLeftScroll { get; set; }
    public Action? OnRightScroll { get; set; }

    public override void OnBeginDrag(PointerData e)
    {
        var way = e.Position - e.PressPosition;
        var a = float.RadiansToDegrees(MathF.Atan2(Math.Abs(way.Y), -way.X));       // from straight left
        if (a < SwipeAngle) OnLeftScroll?.Invoke();
        else if (a > 180 - SwipeAngle) OnRightScroll?.Invoke();
    }

    /// <summary>A notch is a swipe too: a drum has no end that would stop a wheel.</summary>
    public override void OnScroll(PointerData e) => (Onward(e.Wheel) > 0 ? OnLeftScroll : OnRightScroll)?.Invoke();
}
