namespace Ordovan.GameLogic.Scene.World;

// The player's input on the map: dragging it, and clicks on tiles and marches.
public sealed partial class TileMap
{
    /// <summary>
    /// The greatest distance in pixels that the pointer moves during a click. Beyond that, the player is dragging the
    /// map.
    /// </summary>
    const int MaxClickPixels = 10;

    const int TilesPerReport = 10;
    const float StillSeconds = 0.3f;
    const float MinMove = 0.001f;
    const float RayLength = 10000000;

    // How fast the camera follows: immediately while the player drags the map, and gently otherwise.
    const float DragDampening = 24;
    const float FreeDampening = 7;

    RtsCamera mRtsCamera = null!;
    RtsCameraMouse? mRtsMouse;
    Vector2 downPos;
    Vector2 clickDownPos;
    bool movingState;

    /// <summary>Whether the player can click and drag the map. False while a scene is played on it.</summary>
    public bool AcceptsTouches { get; set; } = true;

    Vector3 mPrevMovingQueryTilePos;
    Vector3 mPrevCamCenterWorldPos;
    float mPrevMouseNotMoveTime;

    void CameraInit()
    {
        mRtsCamera = mCamera.Owner.Get<RtsCamera>() ?? mCamera.Owner.Add<RtsCamera>();
        mRtsCamera.Init();
        mRtsMouse = mCamera.Owner.Get<RtsCameraMouse>();
        mRtsCamera.LimitPosition = LimitToMap;
    }

    /// <summary>Limits a position so that the picture never shows anything beyond the map's edge.</summary>
    Vector3 LimitToMap(Vector3 worldPosition)
    {
        var position = WorldPos2UIPos(worldPosition);
        const int margin = 4;
        var edgeTiles = Math.Min(TilesInSight + margin, Math.Min(mapData.mapWidth, mapData.mapHeight)) / 2;
        var limitedPosition = Vector3.Clamp(
            position,
            new(edgeTiles * tileWidth, edgeTiles * tileHeight, 0),
            new(SceneWidth - edgeTiles * tileWidth, SceneHeight - edgeTiles * tileHeight, 0)
        );
        return position.X == limitedPosition.X && position.Y == limitedPosition.Y
            ? worldPosition
            : UIPosToWorldPos(limitedPosition);
    }

    public void UpdateControl()
    {
        if (mCamera is not { Alive: true, Enabled: true } || mRtsMouse is null)
            return;
        var overUI = LaunchUtils.IsPointerOverUIObject();
        if (Input.Down(Input.LeftButton) && !overUI && AcceptsTouches)
            OnPress();
        if (movingState && Input.Held(Input.LeftButton))
            ReportMoves();
        if (Input.Up(Input.LeftButton) && movingState)
        {
            movingState = false;
            if (!overUI)
                OnRelease();
        }
        if (mRtsMouse.AllowPan)
            DragMap(overUI);
        mRtsCamera.MoveDampening = movingState ? DragDampening : FreeDampening;
    }

    void OnPress()
    {
        camCenterUIPos = WorldPos2UIPos(camCenterWorldPos);
        mPrevMovingQueryTilePos = WorldPos2TilePos(camCenterWorldPos);
        downPos = Input.Pointer;
        clickDownPos = Input.Pointer;
        movingState = true;
    }

    /// <summary>Notifies the handlers every ten tiles while the player drags the map, and when it stops.</summary>
    void ReportMoves()
    {
        var previousCenter = mPrevCamCenterWorldPos;
        var tilePosition = WorldPos2TilePos(camCenterWorldPos);
        mPrevCamCenterWorldPos = camCenterWorldPos;
        if (Vector3.Distance(tilePosition, mPrevMovingQueryTilePos) > TilesPerReport)
        {
            if (Dragged is null)
                return;
            mPrevMovingQueryTilePos = tilePosition;
            Dragged((int)tilePosition.X, (int)tilePosition.Y);
            return;
        }
        mPrevMouseNotMoveTime = Space.AreEqual(previousCenter, camCenterWorldPos)
            ? mPrevMouseNotMoveTime + Time.Delta
            : 0;
        if (mPrevMouseNotMoveTime <= StillSeconds || DragPaused is null)
            return;
        mPrevMouseNotMoveTime = 0;
        if (tilePosition.X == mPrevMovingQueryTilePos.X || tilePosition.Y == mPrevMovingQueryTilePos.Y)
            return;
        mPrevMovingQueryTilePos = tilePosition;
        DragPaused((int)tilePosition.X, (int)tilePosition.Y);
    }

    void OnRelease()
    {
        var movement = Vector2.Abs(Input.Pointer - clickDownPos);
        if (movement.X <= MaxClickPixels && movement.Y <= MaxClickPixels)
            OnClick();
        else if (DragEnded is not null)
        {
            GetTileCoordByUIPos(camCenterUIPos.X, camCenterUIPos.Y, out var x, out var y);
            DragEnded(Tile.Get(x, y));
        }
    }

    void OnClick()
    {
        // Check for a march first, because armies are drawn above the land.
        if (
            MarchClicked is { } onClickMarch
            && DoneTouchPanelRayCastReturnObj(Input.Pointer.X, Input.Pointer.Y) is { } march
            && onClickMarch(march)
        )
            return;
        GetTileCoordByScreenPos(Input.Pointer, out var x, out var y);
        if (Tile.Get(x, y) is not { } tile || TileClicked is null)
            return;
        try
        {
            TileClicked(tile);
        }
        catch (Exception e)
        {
            LogHelper.LogWarning("Invoke SetOnClickTileHandler callback error, info ", e);
        }
    }

    void DragMap(bool overUI)
    {
        // A second finger zooms instead of dragging.
        if (Input.Touches.Count > 1)
            movingState = false;
        if (!movingState || overUI || !Input.Held(Input.LeftButton))
            return;
        var step = Input.Pointer - downPos;
        downPos = Input.Pointer;
        if (step == default)
            return;
        MoveByPixels(step);
        if (mRtsMouse!.PanBreaksFollow && step.Length() * mRtsCamera.UnitsPerPixel > MinMove)
            mRtsCamera.EndFollow();
        CallSafely(nameof(SetMousePostionHandler), SetMousePostionHandler);
    }

    /// <summary>Moves the land by a number of pixels on the screen.</summary>
    public void MoveByPixels(Vector2 pixels)
    {
        var step = pixels * -mRtsCamera.UnitsPerPixel;
        mRtsCamera.AddToPosition(step.X, step.Y / MathF.Cos(float.DegreesToRadians(mRtsCamera.Tilt)), 0); // the view is slanted
    }

    /// <summary>Moves the camera smoothly to a position in the world.</summary>
    public void GlideTo(Vector3 position) => mRtsCamera.JumpTo(position, snap: false);

    /// <summary>Returns the place of the map under a pixel, or the world's origin when there is none.</summary>
    public Vector3 DoneTouchPanelRayCast(float screenX, float screenY) =>
        IsOnScreen(screenX, screenY)
        && Rays.Cast(mCamera.RayAt(new(screenX, screenY)), float.MaxValue, touchMask, out var hit)
            ? hit.Point
            : default;

    /// <summary>Returns the march under a pixel, or null.</summary>
    public SceneObject? DoneTouchPanelRayCastReturnObj(float screenX, float screenY) =>
        IsOnScreen(screenX, screenY)
        && Rays.Cast(mCamera.RayAt(new(screenX, screenY)), RayLength, Layers.Mask("March"), out var hit)
            ? hit.Collider.Owner
            : null;

    static bool IsOnScreen(float x, float y) => x >= 0 && y >= 0 && x < Screen.Width && y < Screen.Height;

    /// <summary>Sets whether the player can drag the map. As long as they can't, they can't zoom it either.</summary>
    public void AllowMousePan(bool value)
    {
        if (mRtsMouse is null)
            return;
        mRtsMouse.AllowPan = value;
        mRtsMouse.Enabled = value;
    }

    public void AllowZoom(bool value)
    {
        if (mRtsMouse is not null)
            mRtsMouse.AllowZoom = value;
    }

    /// <summary>Sets the distance of the camera from the map.</summary>
    public void ViewDistance(float value) => mRtsCamera.Distance = value;

    public void SetCameraDistance(RtsCameraDistance distance) => mRtsCamera.SetCameraDistance(distance);

    public bool IsMoving() => jumping || mRtsCamera.moving;

    public void Follow(Transform? followTarget, bool snap) => mRtsCamera.Follow(followTarget, snap);

    public void EndFollow() => mRtsCamera.EndFollow();
}
