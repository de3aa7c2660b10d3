/*
 * Sends the camera to a given position, then forces the view to build its blocks immediately.
 */
namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class TileMap
{
    public void MoveAndLookAtPos(Vector3 uiPos)
    {
        // Only a goal farther than jumpStep starts a far jump; a nearer one snaps.
        JumpTo(LookAtPostion(uiPos), snap: false, 0, 0);
        UpdateView(fource: true);
    }

    public void MoveAndLookAtPosImmediately(Vector3 uiPos)
    {
        mRtsCamera.JumpTo(LookAtPostion(uiPos), snap: true);
        UpdateView(fource: true);
    }
}
