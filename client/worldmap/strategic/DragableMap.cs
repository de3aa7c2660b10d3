namespace VexaEngine.UI.Extends;

/// <summary>
/// A component that lets the player drag a picture of the map. After the release it drifts on, but never leaves its
/// bounds.
/// </summary>
public sealed class DragableMap : Component, IDragBegin, IDrag, IDragEnd, IWheel
{
    public delegate void OnPositionHandler(Vector2 position);

    const float MinSpeed = 0.01f;

    /// <summary>The part of the speed that is left after each frame.</summary>
    const float sensitive = 0.5f;

    Vector2 originPos;
    Vector2 mVelocity;
    bool bDrift;

    public bool bCanDrag { get; set; } = true;
    public bool bDragging { get; private set; }

    // The limits of the picture's position.
    public float maxX { get; set; }
    public float minX { get; set; }
    public float maxY { get; set; }
    public float minY { get; set; }

    /// <summary>Called with the map's new position in each frame in which it moves.</summary>
    public OnPositionHandler? SetOnMapCenterHandler { get; set; }

    /// <summary>Called when the mouse wheel turns. Values above 0 mean up.</summary>
    public Action<float>? Wheeled { get; set; }

    /// <summary>
    /// Whether the map moves, while it is dragged or afterwards. Setting this to false stops it immediately.
    /// </summary>
    public bool CanDrift
    {
        set
        {
            bDrift = value;
            if (!value)
                mVelocity = default;
        }
    }

    CanvasRect Box => (CanvasRect)Transform;

    public void OnBeginDrag(PointerData e)
    {
        if (!bCanDrag)
            return;
        CanDrift = false;
        bDragging = true;
        originPos = Box.AnchoredPosition;
    }

    public void OnDrag(PointerData e)
    {
        if (!bCanDrag)
            return;
        bDrift = true;
        mVelocity = ToCanvasUnits(e.Delta);
    }

    public void OnEndDrag(PointerData e)
    {
        if (!bCanDrag)
            return;
        bDragging = false;
        bDrift = true;
        mVelocity = ToCanvasUnits(e.Delta);
    }

    public void OnScroll(PointerData e) => Wheeled?.Invoke(e.Wheel.Y);

    protected override void WhenLate()
    {
        if (!bDrift)
            return;
        originPos += mVelocity;
        originPos = new(Math.Max(minX, Math.Min(originPos.X, maxX)), Math.Max(minY, Math.Min(originPos.Y, maxY)));
        Box.AnchoredPosition = originPos;
        SetOnMapCenterHandler?.Invoke(originPos);
        mVelocity *= sensitive;
        if (Math.Abs(mVelocity.X) < MinSpeed && Math.Abs(mVelocity.Y) < MinSpeed)
            CanDrift = false;
    }

    /// <summary>
    /// Converts pixels of the screen to units of the window, so that the map stays under the pointer.
    /// </summary>
    Vector2 ToCanvasUnits(Vector2 pixels) =>
        Owner.GetAbove<Canvas>() is { Scale: > 0 } canvas ? pixels / canvas.Scale : pixels;
}
