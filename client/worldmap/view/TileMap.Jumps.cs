namespace Ordovan.GameLogic.Scene.World;

// The movement of the camera. For a far jump it glides a little, then appears just before its goal and glides the
// rest. Meanwhile the land there is loaded.
public sealed partial class TileMap
{
    /// <summary>The largest distance without a far jump. All distances here are in units of the world.</summary>
    const float jumpStep = 3;
    const float GlideDistance = jumpStep * 0.05f;
    const float StepDistance = 0.3f;
    const float ArrivalDistance = 0.2f;
    const int UpdatesBeforeJump = 2;

    readonly List<(Vector3 Position, bool IsImmediate)> m_JumpPoints = [];

    /// <summary>The number of updates of the view before a far jump begins.</summary>
    int waitJum;
    bool jumping;

    /// <summary>Whether the camera is still on its way to <see cref="mMoveAndLookAtTilePos"/>.</summary>
    bool mMoveAndLookTag;

    /// <summary>The tile to which the camera is moving, or has last been sent.</summary>
    public IntVector2 mMoveAndLookAtTilePos { get; set; }

    /// <summary>Moves the camera to a tile, or beside it by an offset in units of the world.</summary>
    public void MoveAndLookAtTile(int tileX, int tileY, float viewOffsetX = 0, float viewOffsetY = 0)
    {
        var position = LimitToMap(TileCoordToWorldPos(tileX, tileY));
        var goalTile = WorldPos2TilePos(position);
        mMoveAndLookAtTilePos = new((int)goalTile.X, (int)goalTile.Y);
        mMoveAndLookTag = true;
        JumpTo(position, snap: false, viewOffsetX, viewOffsetY);
        UpdateView(fource: true);
    }

    public void MoveAndLookAtTileImmediately(int tileX, int tileY)
    {
        mRtsCamera.JumpTo(TileCoordToWorldPos(tileX, tileY), snap: true);
        UpdateView(fource: true);
    }

    /// <summary>
    /// Moves the camera to a position: immediately if it is near, otherwise with a far jump as described above.
    /// </summary>
    /// <param name="snap">Not in use.</param>
    public void JumpTo(Vector3 target, bool snap, float viewOffsetX, float viewOffsetY)
    {
        // Limit the goal to where the camera may look, because otherwise it would never arrive.
        target = LimitToMap(target + new Vector3(viewOffsetX, viewOffsetY, 0));
        if (mRtsCamera.CameraTarget is { } marker)
        {
            m_JumpPoints.Clear();
            if (NeedJump(target))
            {
                var start = marker.Position;
                var glide = Vector3.Normalize(target - marker.Position) * GlideDistance;
                m_JumpPoints.AddRange([
                    (start, false),
                    (start + glide, false),
                    (target - glide, true),
                    (target, false),
                ]);
                customViewPoints.Clear();
                customViewPoints.AddRange([WorldPos2UIPos(target - glide), WorldPos2UIPos(target)]);
                waitJum = UpdatesBeforeJump;
                jumping = true;
                UpdateView(fource: false);
                return;
            }
        }
        mRtsCamera.JumpTo(target, snap: true);
        // End a jump that was still in progress.
        if (jumping)
            Arrive(target);
    }

    /// <summary>Returns whether a position is so far away that the camera needs a far jump to get there.</summary>
    public bool NeedJump(Vector3 target) =>
        mRtsCamera.CameraTarget is { } marker && Vector3.Distance(marker.Position with { Z = 0 }, target) > jumpStep;

    /// <summary>Moves the camera one step further if it is in a jump.</summary>
    /// <returns>Not in use.</returns>
    public bool UpdateCameraJump()
    {
        if (m_JumpPoints.Count == 0 || mRtsCamera.CameraTarget is not { } marker)
            return false;
        if (waitJum > 0)
        {
            waitJum--;
            return false;
        }
        var nextPosition = m_JumpPoints[0].Position;
        if (Vector3.Distance(marker.Position, nextPosition) < ArrivalDistance)
            m_JumpPoints.RemoveAt(0);
        if (m_JumpPoints.Count == 0)
        {
            // Glide the last bit, so that the goal is exactly in the middle.
            mRtsCamera.JumpTo(nextPosition, snap: false);
            Arrive(marker.Position);
            return false;
        }
        var (position, isImmediate) = m_JumpPoints[0];
        if (!isImmediate)
            position = marker.Position + Vector3.Normalize(position - marker.Position) * StepDistance;
        mRtsCamera.JumpTo(position, isImmediate);
        return true;
    }

    void Arrive(Vector3 position)
    {
        customViewPoints.Clear();
        jumping = false;
        ForceUpdateWarFog();
        var tilePosition = WorldPos2TilePos(position);
        onJumpEnd?.Invoke((int)tilePosition.X, (int)tilePosition.Y);
    }

    /// <summary>Ends a jump where the camera is now. It also stops following an army.</summary>
    public void StopJump()
    {
        m_JumpPoints.Clear();
        customViewPoints.Clear();
        jumping = false;
        mMoveAndLookTag = false;
        if (mRtsCamera is { Alive: true })
            EndFollow();
    }
}
