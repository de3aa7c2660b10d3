namespace Ordovan.GameLogic.Scene.World;

// The movement of the camera. For a far jump it glides a little, then appears just before its goal and glides the
// rest. Meanwhile the land there is loaded.
public sealed partial class TileMap
{
    const float jumpStep = 3;
    const float Glide = jumpStep * 0.05f;
    const float Step = 0.3f;
    const float Reached = 0.2f;
    const int UpdatesBeforeJump = 2;

    readonly List<(Vector3 Place, bool AtOnce)> m_JumpPoints = [];
    int waitJum;
    bool jumping;
    bool mMoveAndLookTag;

    public IntVector2 mMoveAndLookAtTilePos { get; set; }

    public void MoveAndLookAtTile(int tileX, int tileY, float viewOffsetX = 0, float viewOffsetY = 0)
    {
        var place = LimitToMap(TileCoordToWorldPos(tileX, tileY));
        var goal = WorldPos2TilePos(place);
        mMoveAndLookAtTilePos = new((int)goal.X, (int)goal.Y);
        mMoveAndLookTag = true;
        JumpTo(place, snap: false, viewOffsetX, viewOffsetY);
        UpdateView(fource: true);
    }

    public void MoveAndLookAtTileImmediately(int tileX, int tileY)
    {
        mRtsCamera.JumpTo(TileCoordToWorldPos(tileX, tileY), snap: true);
        UpdateView(fource: true);
    }

    public void JumpTo(Vector3 target, bool snap, float viewOffsetX, float viewOffsetY)
    {
        // Limit the goal to where the camera may look, because otherwise it would never arrive.
        target = LimitToMap(target + new Vector3(viewOffsetX, viewOffsetY, 0));
        if (mRtsCamera.CameraTarget is { } marker)
        {
            m_JumpPoints.Clear();
            if (NeedJump(target))
            {
                var from = marker.Position;
                var along = Vector3.Normalize(target - marker.Position) * Glide;
                m_JumpPoints.AddRange([(from, false), (from + along, false), (target - along, true), (target, false)]);
                customViewPoints.Clear();
                customViewPoints.AddRange([WorldPos2UIPos(target - along), WorldPos2UIPos(target)]);
                waitJum = UpdatesBeforeJump;
                jumping = true;
                UpdateView(fource: false);
                return;
            }
            snap = true;
        }
        mRtsCamera.JumpTo(target, snap);
        // End a jump that was still in progress.
        if (jumping)
            Arrive(target);
    }

    public bool NeedJump(Vector3 target) =>
        mRtsCamera.CameraTarget is { } marker && Vector3.Distance(marker.Position with { Z = 0 }, target) > jumpStep;

    /// <summary>Continues a jump. Returns true if it has moved the camera.</summary>
    public bool UpdateCameraJump()
    {
        if (m_JumpPoints.Count == 0 || waitJum > 0 && waitJum-- > 0 || mRtsCamera.CameraTarget is not { } marker)
            return false;
        var next = m_JumpPoints[0].Place;
        if (Vector3.Distance(marker.Position, next) < Reached)
            m_JumpPoints.RemoveAt(0);
        if (m_JumpPoints.Count == 0)
        {
            // Glide the last bit, so that the goal is exactly in the middle.
            mRtsCamera.JumpTo(next, snap: false);
            Arrive(marker.Position);
            return false;
        }
        var (place, atOnce) = m_JumpPoints[0];
        mRtsCamera.JumpTo(atOnce ? place : marker.Position + Vector3.Normalize(place - marker.Position) * Step, atOnce);
        return true;
    }

    void Arrive(Vector3 place)
    {
        customViewPoints.Clear();
        jumping = false;
        ForceUpdateWarFog();
        var at = WorldPos2TilePos(place);
        onJumpEnd?.Invoke((int)at.X, (int)at.Y);
    }

    public void StopJump()
    {
        m_JumpPoints.Clear();
        customViewPoints.Clear();
        jumping = mMoveAndLookTag = false;
        if (mRtsCamera is { Alive: true })
            EndFollow();
    }

    // ---------- not in use

    public void MoveAndLookAtPos(Vector3 uiPos)
    {
        JumpTo(LookAtPostion(uiPos), snap: false, 0, 0);
        UpdateView(fource: true);
    }

    public void MoveAndLookAtPosImmediately(Vector3 uiPos)
    {
        mRtsCamera.JumpTo(LookAtPostion(uiPos), snap: true);
        UpdateView(fource: true);
    }
}
