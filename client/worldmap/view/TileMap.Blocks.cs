using System.Diagnostics;

namespace Ordovan.GameLogic.Scene.World;

// The blocks of tiles that the camera sees, and some around them. Blocks outside of the picture are built one at a
// time, so that dragging the map doesn't have to wait for them. While nobody moves the map, almost nothing is done.
public sealed partial class TileMap
{
    // The loaded area is so much larger than the picture that even fast dragging reaches few blocks before they are
    // built.
    const int ViewHeight = 8200;
    const int MinViewWidth = 2000;
    const int ViewWidthPerAspect = 3800;
    const int KeptMargin = 50;

    const int AwakeFrames = 30;
    const int SleepingFrameStep = 6;
    const int BlocksPerFrame = 1;
    const float RefreshDistance = 1.5f;
    const double MaxCoveredMilliseconds = 6;

    static readonly int worldToPlane = Shader.IdOf("World2UIMatrix");
    static readonly int width = Shader.IdOf("TileWidth");
    static readonly int height = Shader.IdOf("TileHeight");
    static readonly int lightPlace = Shader.IdOf("_LightPos");
    static readonly int lightDirection = Shader.IdOf("_LightDir");
    static readonly Vector3 LightDir = new(0.18f, 0.25f, -0.2f);

    readonly List<Rect> freeRts = [];
    readonly List<Vector3> customViewPoints = [];
    readonly List<Regin> waitingBlocks = [];
    readonly List<Regin> changedBlocks = [];

    /// <summary>A block that has its ground, but nothing on it yet.</summary>
    Regin? unpaintedBlock;

    Rect visibleRectangel;
    Rect freeRectangle;
    (int Width, int Height) ScreenRectangle;
    Vector3 oldCamPos;
    bool MoveRequest;
    bool m_Sleeping;
    int m_SleepTick;
    int tick;
    int requestRefreshViewTick;
    int jumpFrame;

    public List<Regin> visibleRegions { get; } = [];

    /// <summary>A number that rises each time the map determines which blocks are in view.</summary>
    public int visibleTimeStamp { get; private set; }

    /// <summary>The world position in the middle of the view.</summary>
    public Vector3 camCenterWorldPos { get; private set; }

    /// <summary>The middle of the view as a position on the flat map.</summary>
    public Vector3 camCenterUIPos { get; private set; }

    /// <summary>Lets the view update itself in every frame again.</summary>
    public void Wakeup()
    {
        m_Sleeping = false;
        m_SleepTick = AwakeFrames;
    }

    /// <summary>Lets the view update itself only every few frames, to save time.</summary>
    public void Sleep() => m_Sleeping = true;

    /// <summary>Updates the view, but only as far as in any other frame.</summary>
    public void ForceUpdate() => UpdateView(fource: false);

    /// <summary>
    /// Goes to a tile immediately, and calls <see cref="OnRefreshView"/> some updates later, when the land around it
    /// should have been built.
    /// </summary>
    public void RefreshView(int tileX, int tileY)
    {
        const int updatesIfFar = 15;
        const int updatesIfNear = 2;
        var distance = Vector3.Distance(TileCoordToWorldPos(tileX, tileY), camCenterWorldPos);
        jumpFrame = Time.Frame;
        MoveAndLookAtTileImmediately(tileX, tileY);
        requestRefreshViewTick = distance > RefreshDistance ? updatesIfFar : updatesIfNear;
    }

    /// <summary>Adapts the visible part of the map if the size of the screen has changed.</summary>
    public void OnScreenChanged()
    {
        if (ScreenRectangle == (Screen.Width, Screen.Height))
            return;
        ScreenRectangle = (Screen.Width, Screen.Height);
        var viewWidth = Math.Max(
            MinViewWidth,
            (int)((float)Screen.Width / Math.Max(1, Screen.Height) * ViewWidthPerAspect)
        );
        visibleRectangel = new(0, 0, viewWidth, ViewHeight);
        freeRectangle = new(0, 0, viewWidth + KeptMargin, ViewHeight + KeptMargin);
        Wakeup();
    }

    /// <summary>Shows the part of the map at which the camera looks.</summary>
    /// <param name="fource">Whether to build all of it immediately, even if the camera hasn't moved.</param>
    public void UpdateView(bool fource)
    {
        if (!Owner.Active)
        {
            LogHelper.LogError("Invoke updateView failed when activeInHierarchy is false !!");
            return;
        }
        if (mCamera is not { Alive: true, Enabled: true })
            return;
        BuildWaiting(fource ? int.MaxValue : BlocksPerFrame);
        RepaintChanged();
        // Keep these sheets on the graphics card, because each step can bring a city or a border into the picture.
        // Uploading such a large sheet at that moment would delay the frame.
        foreach (var sheet in sheets)
            GpuUploads.Preload(sheet);
        if (++tick % SleepingFrameStep != 0 && m_Sleeping && !fource)
            return;
        if (requestRefreshViewTick > 0 && --requestRefreshViewTick == 0)
            CallSafely(nameof(OnRefreshView), OnRefreshView);
        UpdateCameraJump();

        camCenterWorldPos = DoneTouchPanelRayCast(Screen.Width / 2, Screen.Height / 2);
        if (fource || !jumping && Vector3.Distance(oldCamPos, camCenterWorldPos) > RefreshDistance)
        {
            MoveRequest = true;
            oldCamPos = camCenterWorldPos;
            Wakeup();
        }
        else if (!MoveRequest && !m_Sleeping && m_SleepTick > 0)
            m_Sleeping = --m_SleepTick == 0;

        camCenterUIPos = WorldPos2UIPos(camCenterWorldPos);
        UpdateShaderConst();
        if (!MoveRequest)
            return;
        MoveRequest = false;
        ShowBlocks();
        if (fource)
            BuildWaiting(int.MaxValue);
        NotifyMoved();
    }

    void ShowBlocks()
    {
        Regin.ReCheckVisible(this);
        visibleRegions.Clear();
        waitingBlocks.Clear();
        freeRts.Clear();
        freeRts.Add(FindBlocksAround(camCenterUIPos));
        foreach (var point in customViewPoints)
            freeRts.Add(FindBlocksAround(point));
        Regin.FreeUnseen(this, freeRts);
        visibleTimeStamp++;
        if (waitingBlocks.Count > 0)
            TileMapManager.Prepare(waitingBlocks);
    }

    /// <summary>Finds the blocks in view from a point. Returns the area around it whose blocks are kept.</summary>
    Rect FindBlocksAround(Vector3 point)
    {
        var visibleRect = CenterOn(visibleRectangel, point);
        GetRegin(Vector3.Clamp(point, default, new(SceneWidth - tileWidth, SceneHeight - tileHeight, 0)))
            ?.CheckVisible(visibleRect);
        return CenterOn(freeRectangle, point);

        static Rect CenterOn(Rect size, Vector3 point) =>
            size with
            {
                X = point.X - size.Width / 2,
                Y = point.Y - size.Height / 2,
            };
    }

    /// <summary>Queues a block that has come into view.</summary>
    internal void QueueBlock(Regin block) => waitingBlocks.Add(block);

    /// <summary>
    /// Queues a block whose content has changed, so that all its changes are drawn once in the next frame.
    /// </summary>
    internal void QueueRepaint(Regin block)
    {
        if (!changedBlocks.Contains(block))
            changedBlocks.Add(block);
    }

    void RepaintChanged()
    {
        foreach (var block in changedBlocks)
            block.Repaint();
        changedBlocks.Clear();
    }

    /// <summary>
    /// Builds waiting blocks. Those in the picture are built immediately. The others follow by distance, each in two
    /// frames.
    /// </summary>
    void BuildWaiting(int maxBlocks)
    {
        if (GpuUploads.Covered)
        {
            BuildCovered();
            return;
        }
        var hasBuilt = false;
        if (FinishBegunBlock())
            maxBlocks--;
        for (; waitingBlocks.Count > 0; maxBlocks--)
        {
            var block = FindNearestWaiting();
            if (maxBlocks <= 0 && !IsInPicture(block))
                break;
            waitingBlocks.Remove(block);
            block.Show();
            if (maxBlocks > BlocksPerFrame || IsInPicture(block))
                block.Paint();
            else
                unpaintedBlock = block;
            hasBuilt = true;
        }
        if (hasBuilt)
            CallSafely(nameof(OnTilesShown), OnTilesShown);
    }

    /// <summary>Draws what lies and stands on the block that only has its ground. Returns false if there is none.</summary>
    bool FinishBegunBlock()
    {
        if (unpaintedBlock is not { } begunBlock)
            return false;
        unpaintedBlock = null;
        if (begunBlock.mVisible)
            begunBlock.Paint();
        return true;
    }

    /// <summary>
    /// Builds waiting blocks while a loading screen covers the map. Each frame builds only as many as time allows, so
    /// that the loading screen doesn't freeze.
    /// </summary>
    void BuildCovered()
    {
        if (unpaintedBlock is null && waitingBlocks.Count == 0)
            return;
        GpuUploads.KeepLoadingScreen();
        // Build nothing in the frame in which the camera has jumped, because the jump itself takes long enough.
        if (jumpFrame == Time.Frame)
            return;
        var start = Stopwatch.GetTimestamp();
        while (
            (unpaintedBlock is not null || waitingBlocks.Count > 0)
            && Stopwatch.GetElapsedTime(start).TotalMilliseconds < MaxCoveredMilliseconds
        )
        {
            if (FinishBegunBlock())
                continue;
            unpaintedBlock = FindNearestWaiting();
            waitingBlocks.Remove(unpaintedBlock);
            unpaintedBlock.Show();
            if (waitingBlocks.Count == 0)
                CallSafely(nameof(OnTilesShown), OnTilesShown);
        }
    }

    /// <summary>Returns the waiting block that is nearest to the middle of the view.</summary>
    Regin FindNearestWaiting()
    {
        var nearest = waitingBlocks[0];
        var shortestDistance = float.MaxValue;
        var center = new Vector2(camCenterUIPos.X, camCenterUIPos.Y);
        foreach (var block in waitingBlocks)
        {
            var distance = Vector2.DistanceSquared(block.Center, center);
            if (distance >= shortestDistance)
                continue;
            nearest = block;
            shortestDistance = distance;
        }
        return nearest;
    }

    bool IsInPicture(Regin block)
    {
        const float halfBlock = reginWidth * Sin45; // from its middle to a corner, measured along the screen
        const float widthInBlocks = 1.4f;
        const float heightInBlocks = 2; // cities and mountains are larger than their tiles, and reach up
        var viewPosition = mCamera.ToView(UIPosToWorldPos(new(block.Center, 0)));
        var unit = panelRoot.Transform.LocalScale.X * halfBlock / (2 * mCamera.Size);
        return MathF.Abs(viewPosition.X - 0.5f) < 0.5f + widthInBlocks * unit / mCamera.Aspect
            && viewPosition.Y > -heightInBlocks * unit * HeightScale
            && viewPosition.Y < 1 + widthInBlocks * unit * HeightScale;
    }

    void NotifyMoved()
    {
        GetTileCoordByUIPos((int)camCenterUIPos.X, (int)camCenterUIPos.Y, out var tileX, out var tileY);
        if (mMoveAndLookTag && mMoveAndLookAtTilePos != default)
        {
            // Until the camera has arrived, report its goal instead of its position.
            GetTileCoordByData(mMoveAndLookAtTilePos.x, mMoveAndLookAtTilePos.y, out var goalX, out var goalY);
            // After the arrival report the real position again, because the player can drag the map on.
            if (!jumping)
                mMoveAndLookTag = false;
            tileX = goalX;
            tileY = goalY;
        }
        m_WarFog?.Update(tileX, tileY, force: false);
        GetDataCoordByTile(tileX, tileY, out var dataX, out var dataY);
        CallSafely(nameof(OnRefreshHandler), () => OnRefreshHandler?.Invoke(dataX, dataY));
    }

    void UpdateShaderConst()
    {
        const float usualMaxDistance = 7;
        mRtsCamera.MaxDistance = DelegateProxy.Instance.GetViewDistance() ? mRtsCamera.DistanceFar : usualMaxDistance;
        Draw.SetGlobal(worldToPlane, UISpaceTransform.ToLocal);
        Draw.SetGlobal(width, tileWidth);
        Draw.SetGlobal(height, tileHeight);
        Draw.SetGlobal(lightPlace, new Vector4(camCenterWorldPos, 0));
        Draw.SetGlobal(lightDirection, new Vector4(LightDir, 0));
    }
}
