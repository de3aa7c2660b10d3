namespace Ordovan.GameLogic.Scene.World;

/// <summary>A component that zooms the map: with the wheel towards the pointer, or with two fingers.</summary>
public sealed class RtsCameraMouse : Component
{
    const float PinchStep = 0.4f;
    const float MinPinch = 0.2f;

    /// <summary>The factor by which one step of the wheel changes the distance.</summary>
    const float WheelStep = 0.86f;

    /// <summary>Whether the player can drag the map.</summary>
    [Saved]
    public bool AllowPan = true;
    public bool AllowZoom = true;

    /// <summary>Whether the camera stops following an object when the player drags the map.</summary>
    public bool PanBreaksFollow = true;
    public float ZoomSpeed = 800;

    RtsCamera? _rtsCamera;
    float DoubleTouchLastDis;

    /// <summary>Whether the player is zooming with two fingers.</summary>
    public bool IsZoom { get; private set; }

    protected override void WhenStarted() => _rtsCamera = Owner.Get<RtsCamera>();

    protected override void WhenFrame()
    {
        if (_rtsCamera is null || !AllowZoom)
            return;
        if (Input.Wheel != 0 && Pointers.At(Input.Pointer) is null)
            _rtsCamera.ZoomAt(Input.Pointer, _rtsCamera.Distance * MathF.Pow(WheelStep, Input.Wheel));
        Pinch(_rtsCamera);
    }

    void Pinch(RtsCamera camera)
    {
        var touches = Input.Touches;
        if (touches.Count < 2)
        {
            IsZoom = false;
            return;
        }
        if (touches[0].Phase != TouchPhase.Moved && touches[1].Phase != TouchPhase.Moved)
            return;
        var distance = Vector2.Distance(touches[0].Position, touches[1].Position);
        if (!IsZoom)
        {
            IsZoom = true;
            DoubleTouchLastDis = distance;
        }
        if (MathF.Abs(distance - DoubleTouchLastDis) <= MinPinch)
            return;
        camera.Distance += distance > DoubleTouchLastDis ? -PinchStep : PinchStep;
        DoubleTouchLastDis = distance;
    }
}
