namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class TileMap
{
    const float X_ROT_TAN = 0.36397022f;
    const float Y_ROT_COS = Sin45;

    /// <summary>Returns the position of the camera when it looks at a point of the plane.</summary>
    public Vector3 LookAtPostion(Vector3 uiPos)
    {
        var z = mCamera.Transform.LocalPosition.Z;
        var offset = X_ROT_TAN * z * Y_ROT_COS;
        return UIPosToWorldPos(new(uiPos.X - offset, uiPos.Y + offset, z));
    }

    public Vector3 LookAtTile(int tileX, int tileY) => LookAtPostion(GetUIPosByTileCoord(tileX, tileY));

    public IntVector2 MiniMapSpaceToWorld(Vector3 pos)
    {
        var position = Rotate(new((pos.X - 0.5f) * Sin45, (pos.Y - 0.5f) * Sin45, 0), MapTurn);
        return new((position.X + 0.5f) * mapData.mapWidth, (position.Y + 0.5f) * mapData.mapHeight);
    }
}
