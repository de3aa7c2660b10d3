namespace Ordovan.GameLogic.Scene.World;

// Other names for members, and members that nothing calls yet.
public sealed partial class WorldMapManager
{
    /// <summary>The object in the scene that contains the map.</summary>
    public SceneObject? WorldMapObject => TileMap?.Transform.Parent?.Owner;

    /// <summary>Returns the tile under the camera. Without a map the arguments stay unchanged.</summary>
    public void GetCurWorldPos(ref int nDataX, ref int nDataY)
    {
        if (TileMap is { } map)
            map.GetDataCoordByUIPos((int)map.camCenterUIPos.X, (int)map.camCenterUIPos.Y, out nDataX, out nDataY);
    }

    /// <summary>The place of the tile under the camera on a picture of the whole map.</summary>
    public IntVector2 CurCenterDataPos
    {
        get
        {
            if (TileMap is not { } map)
                return default;
            map.GetTileCoordByUIPos(map.camCenterUIPos.X, map.camCenterUIPos.Y, out var x, out var y);
            return ToMiniMap(map, x, y, rounding: 0);
        }
    }

    /// <summary>
    /// Returns the place of a tile on a picture of the whole map, which shows it turned by 45 degrees.
    /// </summary>
    static IntVector2 ToMiniMap(TileMap map, int tileX, int tileY, float rounding)
    {
        var position = map.TileCoordToMimimap(tileX, tileY);
        return new(
            (int)(position.X * map.mapData.mapWidth + rounding),
            map.mapData.mapHeight - (int)(position.Y * map.mapData.mapHeight + rounding)
        );
    }

    /// <summary>Returns whether the camera jumps to a place instead of gliding there. True without a map.</summary>
    public bool NeedJumpByDistance(Vector3 target) => TileMap?.NeedJump(target) != false;

    public IntVector2 TileCoordToMiniMap(int tileX, int tileY) =>
        TileMap is { } map ? ToMiniMap(map, tileX, tileY, 0.5f) : default;

    /// <summary>Returns the same coordinates, because pictures of the whole map use those of the tiles.</summary>
    public static IntVector2 DataCoordToMiniMap(int dataX, int dataY) => new(dataX, dataY);

    public static IntVector2 DataCoordToMiniMap(IntVector2 dataVec) => dataVec;

    public static IntVector2 MiniMapCoordToData(IntVector2 miniVec) => miniVec;

    public SceneObject? GetTopContainer(int dataX, int dataY) => GetTileByDataCoord(dataX, dataY)?.GetTopContainer();

    public void SetPosVisible(int tileX, int tileY, bool value) => TileMap.SetPosVisible(tileX, tileY, value);

    public void ApplyAreaVisibleSet() => TileMap?.ApplyAreaVisibleSet();

    public void ApplyWarFog() => TileMap?.ApplyWarFog();

    public void SetWarFog(List<ushort> areaIndex, bool value, float alpha) =>
        TileMap?.SetWarFog(areaIndex, value, alpha);

    public void SetWarFog(ushort areaIndex, bool value, float alpha) => TileMap?.SetWarFog(areaIndex, value, alpha);

    public void SetLineAtlas(Atlas? atlas) => TileMap?.SetLineAtlas(atlas);

    /// <summary>Moves the view to a tile.</summary>
    /// <param name="cameraMove">Whether to move the camera, too.</param>
    public void OnWorldMapGotoPos(
        int dataX,
        int dataY,
        bool cameraMove = true,
        bool showRedeployPanel = true,
        float viewOffsetX = 0,
        float viewOffsetY = 0
    )
    {
        if (!Inited || TileMap is null)
            return;
        BeginMove(dataX, dataY);
        if (cameraMove)
            MoveCamera(dataX, dataY, viewOffsetX, viewOffsetY);
        ClickLater(showRedeployPanel ? new(dataX, dataY) : null);
    }

    void DelayClickTile(VarStore? store)
    {
        if (store?.Get<IntVector2>() is { } tile)
            ClickTile(tile.x, tile.y, isClicked: true);
    }
}
