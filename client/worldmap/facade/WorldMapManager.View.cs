namespace Ordovan.GameLogic.Scene.World;

// Functions that move the camera, convert coordinates and find loaded tiles.
public sealed partial class WorldMapManager
{
    const string DelayClickTileTimer = "DelayClickTile";
    const float ClickDelaySeconds = 0.5f;
    const float DragPauseSeconds = 0.4f;

    /// <summary>Moves the view to a tile.</summary>
    /// <param name="openCard">Whether to click the tile afterwards, which opens its window.</param>
    public void MoveTo(int dataX, int dataY, bool openCard = true)
    {
        if (!Inited || TileMap is null)
            return;
        BeginMove(dataX, dataY);
        MoveCamera(dataX, dataY);
        ClickLater(openCard ? new(dataX, dataY) : null);
    }

    void BeginMove(int dataX, int dataY)
    {
        TileMap!.EndFollow();
        CurDataCoord = new(dataX, dataY);
        ignoreDragsUntil = Time.Now + DragPauseSeconds;
    }

    void MoveCamera(int dataX, int dataY, float viewOffsetX = 0, float viewOffsetY = 0)
    {
        CloseCard();
        if (Marches is { } marches)
            marches.mbDelayCreateMarch = true;
        TileMap!.GetTileCoordByData(dataX, dataY, out var x, out var y);
        TileMap.MoveAndLookAtTile(x, y, viewOffsetX, viewOffsetY);
    }

    /// <summary>
    /// Clicks a tile when the view has arrived there. This replaces the click of an earlier call, because the view has
    /// moved on before it was due.
    /// </summary>
    void ClickLater(IntVector2? tile)
    {
        Helper.Timer.DestroyTimer(DelayClickTileTimer);
        if (tile is { } place)
            Helper.Timer.CreateNormalTimer(DelayClickTileTimer, ClickDelaySeconds, _ =>
                ClickTile(place.x, place.y, isClicked: true)
            );
    }

    /// <summary>
    /// Closes the tile's card before the view moves away, because the card would no longer be beside its tile.
    /// </summary>
    static void CloseCard()
    {
        if (API.UIService.StateRunning<RedeployPanelService>())
            API.UIService.Close<RedeployPanelService>();
    }

    // ---------- the camera

    /// <summary>Moves the view to the middle between two places.</summary>
    public void ShowTogether(IntVector2 one, IntVector2 other)
    {
        if (
            TileMap is { } map
            && GetWorldPosition(one.x, one.y) is { } onePosition
            && GetWorldPosition(other.x, other.y) is { } otherPosition
        )
            map.GlideTo((onePosition + otherPosition) / 2);
    }

    public void Follow(Transform followTarget)
    {
        CloseCard();
        TileMap?.Follow(followTarget, snap: false);
    }

    /// <summary>Returns whether a position is so far away that the camera jumps there instead of gliding.</summary>
    public bool NeedJump(Vector3 worldPosition) => TileMap?.NeedJump(worldPosition) == true;

    public void SetCameraDistance(RtsCameraDistance distance) => TileMap?.SetCameraDistance(distance);

    /// <summary>Sets whether the player can drag the map. As long as they can't, they can't zoom it either.</summary>
    public void AllowMousePan(bool value) => TileMap?.AllowMousePan(value);

    public void AllowZoom(bool value) => TileMap?.AllowZoom(value);

    // ---------- coordinates

    public void GetDataPosByWorldPos(Vector3 worldPos, out int posX, out int posY)
    {
        var tile = TileMap?.WorldPos2TilePos(worldPos) ?? default;
        posX = (int)tile.X;
        posY = (int)tile.Y;
    }

    /// <summary>Returns the position of a tile in the world, or null while there is no map.</summary>
    public static Vector3? GetWorldPosition(int dataX, int dataY) => Instance.TileMap?.GetWorldPosByData(dataX, dataY);

    // ---------- loaded tiles

    public Tile? GetTileByDataCoord(int dataX, int dataY)
    {
        if (TileMap is null)
            return null;
        TileMap.GetTileCoordByData(dataX, dataY, out var x, out var y);
        return Tile.Get(x, y);
    }

    /// <summary>Returns the tile at a packed coordinate, or null while it isn't loaded.</summary>
    public Tile? GetTileByDataCoord(uint coord)
    {
        var (x, y) = PackedTile.Unpack(coord);
        return GetTileByDataCoord(x, y);
    }
}
