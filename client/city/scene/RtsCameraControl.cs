namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The component that moves the camera over the city by touch or mouse, and reports what the player clicked.
/// </summary>
public sealed class RtsCameraControl : Component
{
    const float ViewHeight = 25.6f;
    const float DistanceTolerance = 0.00001f;
    const float Thousandth = 0.001f;
    const float RayLength = 100;

    /// <summary>The limit for the camera's z coordinate, which is so high that the camera never reaches it.</summary>
    const float MaxDepth = 99999;

    /// <summary>A press that moves less than this in both directions counts as a click.</summary>
    const float TapPixels = 10;

    /// <summary>
    /// The camera's distance divided by this is half the height of the visible area, in units of the scene.
    /// </summary>
    const float DistancePerHalfHeight = 3.5f;

    public bool AllowPan = true;

    /// <summary>Whether the camera stops following an object when the player drags the city.</summary>
    public bool PanBreaksFollow = true;
    public bool AllowZoom = true;
    public float ZoomSpeed = 800;

    /// <summary>How far the camera can move from the middle to each side when it is closest.</summary>
    public float BoundMaxX = 16.8f;

    /// <summary>How far the camera can move from the middle to each side when it is farthest.</summary>
    public float BoundMinX = 13;

    /// <summary>How far the camera can move from the middle up and down when it is closest.</summary>
    public float BoundMaxY = 8.8f;

    /// <summary>How far the camera can move from the middle up and down when it is farthest.</summary>
    public float BoundMinY = 6;

    RtsCamera? _rtsCamera;
    Camera? mCamera;
    Vector2 downPos;
    Vector2 clickDownPos;
    Vector2 oldPosition1;
    Vector2 oldPosition2;
    bool isPressed;
    (Vector3 To, bool Snap)? pendingJump;

    /// <summary>
    /// The factor for the speed of dragging with which the ground stays exactly under the finger, whatever the size of
    /// the window is.
    /// </summary>
    public float AllowPanRata => 2 / DistancePerHalfHeight / Thousandth / Math.Max(1, Screen.Height);

    public float PanSpeed => (Rts?.Distance ?? 0) * AllowPanRata;

    RtsCamera? Rts => _rtsCamera ??= Owner.Get<RtsCamera>();
    Camera? Camera => mCamera ??= Owner.Get<Camera>();

    /// <summary>
    /// Moves the camera after the updates of this frame. If there are several calls in a frame, the last one counts.
    /// </summary>
    /// <param name="snap">Whether the camera jumps to the position instead of moving there gradually.</param>
    public void JumpTo(Vector3 position, bool snap) => pendingJump = (position, snap);

    /// <summary>Makes the city follow the finger until it is lifted, without counting that as a click.</summary>
    public void Grab(Vector2 pointer)
    {
        isPressed = true;
        downPos = pointer;
        clickDownPos = new(float.MinValue);
    }

    /// <summary>Sets how much of the city is visible, which the player chooses in the settings.</summary>
    public void ResetDistance()
    {
        if (Rts is not { } camera)
            return;
        // Limit the distance, because a very wide window would show what is beside the ground.
        var maxDistance =
            MainCityScene.GroundSize.X / 2 * DistancePerHalfHeight * Screen.Height / Math.Max(1, Screen.Width);
        var distance = Math.Min(GetViewSetting("InnerDistance"), maxDistance);
        camera.MinDistance = distance;
        camera.MaxDistance = distance + DistanceTolerance;
        camera.Distance = distance;
    }

    /// <summary>Limits the camera's position, so that the picture never shows what is beside the ground.</summary>
    public void InitBounds()
    {
        BoundMaxY = BoundMinY = GetViewSetting("InnerMove");
        BoundMaxX = BoundMinX = Math.Max(
            0,
            (MainCityScene.GroundSize.X - (ViewHeight - 2 * BoundMaxY) / Math.Max(1, Screen.Height) * Screen.Width) / 2
        );
        UpdateBoxCollider();
    }

    /// <summary>Limits how far the camera can move at its current distance from the city.</summary>
    public void UpdateBoxCollider()
    {
        if (Rts is not { } camera)
            return;
        var zoomOut = Math.Clamp(
            (camera.Distance - camera.MinDistance)
                / Math.Max(DistanceTolerance, camera.MaxDistance - camera.MinDistance),
            0,
            1
        );
        var bounds = new Vector3(
            float.Lerp(BoundMaxX, BoundMinX, zoomOut),
            float.Lerp(BoundMaxY, BoundMinY, zoomOut),
            MaxDepth
        );
        camera.MinBounds = -bounds;
        camera.MaxBounds = bounds;
    }

    /// <summary>Returns the object in the city at a point of the screen, or null.</summary>
    public SceneObject? DoneTouchPanelRayCast(float screenX, float screenY)
    {
        if (Camera is not { } camera)
        {
            LogHelper.LogWarning("mCamera IsNullOrEmpty");
            return null;
        }
        if (screenX < 0 || screenY < 0 || screenX >= Screen.Width || screenY >= Screen.Height)
            return null;
        return Rays.Cast(camera.RayAt(new(screenX, screenY)), RayLength, Layers.Mask(MainCityScene.Layer), out var hit)
            ? hit.Collider.Owner
            : null;
    }

    /// <summary>Returns whether two fingers have moved apart.</summary>
    /// <param name="oP1">The previous position of the first finger.</param>
    /// <param name="nP1">The new position of the first finger.</param>
    public static bool isEnlarge(Vector2 oP1, Vector2 oP2, Vector2 nP1, Vector2 nP2) =>
        Vector2.DistanceSquared(oP1, oP2) < Vector2.DistanceSquared(nP1, nP2);

    static float GetViewSetting(string key) =>
        API.Text.GetGameConfigFloat(key + (API.Setting.InnerViewDistance ? "Far" : "Near"));

    protected override void WhenFrame()
    {
        if (Rts is not { } camera)
            return;
        if (Input.Touches.Count > 1)
        {
            isPressed = false;
            Pinch(camera);
            return;
        }
        oldPosition1 = default;
        oldPosition2 = default;
        var pointer = Input.Pointer;
        if (Input.Down(Input.LeftButton) && !Pointers.IsOverCanvas())
        {
            isPressed = true;
            downPos = pointer;
            clickDownPos = pointer;
        }
        if (!isPressed)
            return;
        if (pointer != downPos)
            Pan(camera, pointer);
        if (!Input.Up(Input.LeftButton))
            return;
        isPressed = false;
        if (MathF.Abs(pointer.X - clickDownPos.X) < TapPixels && MathF.Abs(pointer.Y - clickDownPos.Y) < TapPixels)
            Tap(DoneTouchPanelRayCast(pointer.X, pointer.Y));
    }

    protected override void WhenLate()
    {
        if (pendingJump is not var (to, snap))
            return;
        pendingJump = null;
        Rts?.JumpTo(to, snap);
    }

    void Pan(RtsCamera camera, Vector2 pointer)
    {
        var step = (downPos - pointer) * PanSpeed * Thousandth;
        downPos = pointer;
        if (!AllowPan)
            return;
        camera.AddToPosition(step.X, step.Y, 0);
        if (PanBreaksFollow && step.LengthSquared() > Thousandth * Thousandth)
            camera.EndFollow();
    }

    void Pinch(RtsCamera camera)
    {
        var first = Input.Touches[0];
        var second = Input.Touches[1];
        if (first.Phase != TouchPhase.Moved && second.Phase != TouchPhase.Moved)
            return;
        var step = ZoomSpeed * Thousandth;
        if (AllowZoom)
            camera.Distance += isEnlarge(oldPosition1, oldPosition2, first.Position, second.Position) ? -step : step;
        camera.Distance = Math.Clamp(camera.Distance, camera.MinDistance, camera.MaxDistance);
        UpdateBoxCollider();
        oldPosition1 = first.Position;
        oldPosition2 = second.Position;
    }

    /// <summary>Reports a click on an object. Other code also calls this to act as if the player had clicked.</summary>
    public static void Tap(SceneObject? hit)
    {
        if (hit is null)
            return;
        if (hit.Name == MainCityScene.SceneBox)
            API.Event.Send(EventDefine.BuildBackGroudClick);
        else if (hit.Get<BaseBuildUint>() is { } unit)
        {
            unit.OnClcik();
            API.Event.Send(EventDefine.BuildOnClick, VarStores.Of(unit.GetBuildUintType(), unit));
        }
        else if (hit.Get<PathingObject>() is { } walker)
        {
            walker.OnClick();
            API.Event.Send(EventDefine.BuildOnClick, VarStores.Of(walker.GetBuildUintType(), walker));
        }
    }

    // ---------- not in use

    public void SetAllowPan(bool bFlag) => AllowPan = bFlag;

    public void SetAllowZoom(bool bFlag) => AllowZoom = bFlag;
}
