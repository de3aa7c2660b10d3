namespace Ordovan.GameLogic.Scene.World;

// The coordinates of the map, and the conversion between them. A data coordinate counts tiles from the upper left
// corner, as the server does. A tile coordinate counts from the lower left one. A UI position is a point of the map's
// plane, where a tile is 289 wide. A world position is the engine's.
public sealed partial class TileMap
{
    // The strategic map shows the whole world turned by 45 degrees, and enlarged by the square root of 2.
    const float MapTurn = 45;
    const float MiniMapScale = 1.414227f;

    /// <summary>The sine and cosine of 45 degrees, by which the map is turned.</summary>
    internal const float Sin45 = 0.70710677f;

    // The size of the flat map, in units of the scene.
    public int SceneWidth => mapData.mapWidth * tileWidth;
    public int SceneHeight => mapData.mapHeight * tileHeight;

    /// <summary>
    /// Converts a tile that counts from the upper left, as on the server, to one that counts from the lower left.
    /// </summary>
    public void GetTileCoordByData(int dataX, int dataY, out int tileCoordX, out int tileCoordY)
    {
        tileCoordX = dataX;
        tileCoordY = mapData.mapHeight - 1 - dataY;
    }

    /// <summary>
    /// Converts a tile that counts from the lower left to one that counts from the upper left, as on the server.
    /// </summary>
    public void GetDataCoordByTile(int tileCoordX, int tileCoordY, out int dataX, out int dataY)
    {
        dataX = tileCoordX;
        dataY = mapData.mapHeight - 1 - tileCoordY;
    }

    /// <summary>Returns the position on the map's plane of a tile that counts from the lower left.</summary>
    public Vector3 GetUIPosByTileCoord(int tileCoordX, int tileCoordY) =>
        new(tileCoordX * tileWidth, tileCoordY * tileHeight, 0);

    /// <summary>
    /// Returns the position on the map's plane of a tile that counts from the upper left, as on the server.
    /// </summary>
    public Vector3 GetUIPosByData(int dataX, int dataY) => GetUIPosByTileCoord(dataX, mapData.mapHeight - 1 - dataY);

    /// <summary>
    /// Returns the position in the world of a tile that counts from the upper left, as on the server.
    /// </summary>
    public Vector3 GetWorldPosByData(int dataX, int dataY) => UIPosToWorldPos(GetUIPosByData(dataX, dataY));

    /// <summary>Not in use. Returns the world position of a place that can lie between two tiles.</summary>
    public Vector3 GetWorldPosByFloadData(float dataX, float dataY) =>
        UIPosToWorldPos(new(tileWidth * dataX, (mapData.mapHeight - dataY - 1) * tileHeight, 0));

    /// <summary>Returns the position in the world of a tile that counts from the lower left.</summary>
    public Vector3 TileCoordToWorldPos(int tileX, int tileY) => UIPosToWorldPos(GetUIPosByTileCoord(tileX, tileY));

    /// <summary>Converts a position on the map's plane to one in the world.</summary>
    public Vector3 UIPosToWorldPos(Vector3 uiPos) => UISpaceTransform.PointToWorld(uiPos);

    /// <summary>Converts a position in the world to one on the map's plane.</summary>
    public Vector3 WorldPos2UIPos(Vector3 worldPos) => UISpaceTransform.PointToLocal(worldPos);

    /// <summary>Returns the tile at a position on the map's plane. It counts from the lower left.</summary>
    public void GetTileCoordByUIPos(float uiPosX, float uiPosY, out int tileCoordX, out int tileCoordY)
    {
        tileCoordX = (int)(tileWidth / 2 + uiPosX) / tileWidth;
        tileCoordY = (int)(tileHeight / 2 + uiPosY) / tileHeight;
    }

    /// <summary>
    /// Returns the tile at a position on the map's plane. It counts from the upper left, as on the server.
    /// </summary>
    public void GetDataCoordByUIPos(int uiPosX, int uiPosY, out int dataX, out int dataY)
    {
        GetTileCoordByUIPos(uiPosX, uiPosY, out var tileX, out var tileY);
        GetDataCoordByTile(tileX, tileY, out dataX, out dataY);
    }

    /// <summary>Returns the data coordinate at a world position.</summary>
    public Vector3 WorldPos2TilePos(Vector3 worldPos)
    {
        var position = WorldPos2UIPos(worldPos);
        GetDataCoordByUIPos((int)position.X, (int)position.Y, out var x, out var y);
        return new(x, y, 0);
    }

    /// <summary>Returns the tile at a point of the screen. It counts from the lower left.</summary>
    public void GetTileCoordByScreenPos(Vector2 screenPos, out int tileCoordX, out int tileCoordY)
    {
        var position = WorldPos2UIPos(DoneTouchPanelRayCast(screenPos.X, screenPos.Y));
        GetTileCoordByUIPos(position.X, position.Y, out tileCoordX, out tileCoordY);
    }

    /// <summary>Returns the block at a position on the map's plane.</summary>
    public Regin? GetRegin(Vector3 uiPos) =>
        Regin.Get((int)MathF.Floor(uiPos.X / reginWidth), (int)MathF.Floor(uiPos.Y / reginHeight), this);

    /// <summary>
    /// The number of tiles that the picture spans along each side of the map when the camera is farthest away.
    /// </summary>
    public int TilesInSight
    {
        get
        {
            const int margin = 2;
            var halfHeight = mRtsCamera.MaxSize / MathF.Cos(float.DegreesToRadians(mRtsCamera.Tilt));
            var halfWidth = mRtsCamera.MaxSize * Screen.Width / Math.Max(1, Screen.Height);
            var center = WorldPos2UIPos(default);
            var corner = WorldPos2UIPos(new(halfWidth, halfHeight, 0));
            var otherCorner = WorldPos2UIPos(new(halfWidth, -halfHeight, 0));
            var farthest = Vector3.Max(Vector3.Abs(corner - center), Vector3.Abs(otherCorner - center));
            return 2 * (int)(Math.Max(farthest.X, farthest.Y) / tileWidth) + margin;
        }
    }

    /// <summary>
    /// Returns a tile's position on the strategic map, relative to the map's size. The middle of the world is at 0.5,
    /// 0.5.
    /// </summary>
    public Vector3 TileCoordToMimimap(int tileX, int tileY)
    {
        var position =
            Rotate(new((float)tileX / mapData.mapWidth - 0.5f, (float)tileY / mapData.mapHeight - 0.5f, 0), -MapTurn)
            * MiniMapScale;
        return new(position.X + 0.5f, position.Y + 0.5f, 0);
    }

    static Vector3 Rotate(Vector3 position, float degrees) =>
        Vector3.Transform(position, Space.FromAngles(new(0, 0, degrees)));
}
