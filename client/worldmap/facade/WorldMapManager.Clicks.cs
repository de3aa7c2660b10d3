namespace Ordovan.GameLogic.Scene.World;

// Handles clicks on tiles and marching armies. A click on a tile marks it and opens its window. Other code can click
// tiles, too.
public sealed partial class WorldMapManager
{
    /// <summary>The effect of a click on a tile of the map.</summary>
    public enum ClickMode
    {
        /// <summary>A click opens the window about the tile.</summary>
        None,

        /// <summary>Clicks on tiles have no effect.</summary>
        DontClick,

        /// <summary>
        /// Not in use, because forts can't be extended yet: the player chooses a tile by which the alliance's fort is
        /// extended.
        /// </summary>
        Extend,
    }

    const string mStrCommonSoundPath = "Inner_Build_Common";
    const string mStrOtherPlayerCitySoundPath = "World_Chunk_OtherPlayerCity";
    const string mStrFammousCitySoundPath = "World_Chunk_FamousCity";
    const string mStrNoOwnerCitySoundPath = "World_Chunk_NoOwnerCity";

    /// <summary>The windows that a click on a tile can open. The first one is the tile card.</summary>
    static readonly Type[] tileWindows =
    [
        typeof(RedeployPanelService),
        typeof(WorldTreasurePanelService),
        typeof(BigTreasurePanelService),
        typeof(WildBuildPanelService),
        typeof(SingularityPanelService),
    ];

    /// <summary>
    /// The tile that was clicked before the server had sent its data. It is clicked again when the data arrives.
    /// </summary>
    IntVector2 mPendingClick;

    /// <summary>The current effect of a click on a tile of the map.</summary>
    public ClickMode eCurMode { get; set; }

    /// <summary>The tile whose window is open, or (0, 0) for none. For a building, this is its middle tile.</summary>
    public IntVector2 CurClickCoord { get; private set; }

    void OnClickTileHandler(Tile? tile)
    {
        PlaySound(tile);
        OnClickTile(tile, isClicked: true);
    }

    void PlaySound(Tile? tile)
    {
        if (tile is null || WorldTile.GetTileInfo(tile.dataX, tile.dataY) is not { } info)
            return;
        var defaultSound = info switch
        {
            { CityType: CityType.CONF_CITY_TYPE_S } => mStrFammousCitySoundPath,
            { HeldBy: TileAds.GRID_BELONG_SELF } => mStrCommonSoundPath,
            { HeldBy: TileAds.GRID_BELONG_NULL } => mStrNoOwnerCitySoundPath,
            { BuildId: not 0 } => mStrOtherPlayerCitySoundPath,
            _ => mStrCommonSoundPath,
        };
        API.Sound.PlayUIAudio(tile.soundPath.Length > 0 ? tile.soundPath : defaultSound);
    }

    /// <summary>Clicks a tile as if the player had done so.</summary>
    /// <param name="isClicked">False to only refresh the window of the tile if it is open.</param>
    public void ClickTile(int posX, int posY, bool isClicked)
    {
        if (GetTileByDataCoord(posX, posY) is not { } tile)
            return;
        try
        {
            OnClickTile(tile, isClicked);
        }
        catch (Exception e)
        {
            LogHelper.LogWarning("Invoke SetOnClickTileHandler callback error, info ", e);
        }
    }

    /// <summary>Repeats a click that had to wait for its tile. Called when the server has sent more tiles.</summary>
    public void RepeatPendingClick()
    {
        if (mPendingClick == default || WorldTile.GetTileInfo(mPendingClick.x, mPendingClick.y) is null)
            return;
        ClickTile(mPendingClick.x, mPendingClick.y, isClicked: true);
    }

    /// <summary>
    /// Selects a tile and opens its window. If the tile isn't known yet, it is requested from the server first.
    /// </summary>
    void OnClickTile(Tile? tile, bool isClicked)
    {
        if (tile is null || !isClicked && new IntVector2(tile.dataX, tile.dataY) != CurClickCoord)
            return;
        if (isClicked)
        {
            mPendingClick = default;
            // Stop following an army, so that the map doesn't move while the tile's window is open.
            TileMap?.EndFollow();
        }
        if (eCurMode != ClickMode.None || !CheckFog(tile))
            return;
        if (WorldTile.GetTileInfo(tile.dataX, tile.dataY) is not { } info)
        {
            mPendingClick = new(tile.dataX, tile.dataY);
            RequestAround(tile.dataX, tile.dataY);
            return;
        }
        CurClickCoord = new(tile.dataX, tile.dataY);
        if (WorldBuild.GetBuildInfo(info.BuildId) is { } build)
        {
            CurClickCoord = new(build.ServerX, build.ServerY);
            Select(build.Coord, isBuilding: !WorldBuildInfo.CoversOneTile(build.CityType));
            // The building's middle may be outside of the view. In that case use the clicked tile instead.
            tile = GetTileByDataCoord(build.ServerX, build.ServerY) ?? tile;
            if (!CheckFog(tile))
                return;
            OpenBuildingWindow(build, tile);
        }
        else if (info.BuildId == 0)
        {
            Select(info.Coord, isBuilding: false);
            OpenLandWindow(info, tile);
        }
        API.Event.Send(EventDefine.OnClickTile);
    }

    void OpenLandWindow(TileInfo info, Tile tile)
    {
        if (info.bTreasureBox())
            OpenTileWindow<WorldTreasurePanelService>(
                new WorldTreasurePanelService.Arguments(tile.dataX, tile.dataY, tile.resId, tile.resLevel)
            );
        else
            OpenRedeployPanel(tile);
    }

    void OpenBuildingWindow(WorldBuildInfo build, Tile tile)
    {
        switch (build.CityType)
        {
            case >= CityType.CONF_CITY_TYPE_WILD_BUILDING_MIN and <= CityType.CONF_CITY_TYPE_WILD_BUILDING_MAX:
                OpenTileWindow<WildBuildPanelService>(build);
                break;
            case CityType.CONF_CITY_TYPE_BIG_TREASURE:
                OpenTileWindow<BigTreasurePanelService>(
                    new BigTreasurePanelService.Arguments(
                        build.ServerX,
                        build.ServerY,
                        build.bigtreasureID,
                        build.bigtreasureType
                    )
                );
                break;
            case CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY:
                OpenTileWindow<SingularityPanelService>(build);
                break;
            default:
                OpenRedeployPanel(tile);
                break;
        }
    }

    /// <summary>Opens a window about a tile, and closes the others.</summary>
    static void OpenTileWindow<T>(object arguments)
        where T : BaseService
    {
        API.UIService.Open<T>(arguments);
        foreach (var window in tileWindows)
            if (window != typeof(T) && API.UIService.StateRunning(window))
                API.UIService.Close(window);
    }

    /// <summary>Shows the card about a tile, with the orders that the player can give there.</summary>
    void OpenRedeployPanel(Tile? tile)
    {
        if (tile is null)
            return;
        var info = WorldTile.GetTileInfo(tile.dataX, tile.dataY);
        var clicked = new RedeployPanelService.Arguments(tile, info);
        if (API.UIService.Running<RedeployPanelService>() is { } card)
            card.Update(clicked);
        else
            API.UIService.Open<RedeployPanelService>(clicked);
        Hud?.UpdateArmyInfo(info);
    }

    // ---------- marching armies

    /// <summary>Handles a click on a marching army: shows its information and follows it with the camera.</summary>
    /// <returns>False when the tile below should receive the click. This is also so for armies that return
    /// home.</returns>
    bool OnClickMarchHandler(SceneObject? obj)
    {
        if (obj is null)
        {
            LogHelper.LogWarning("March Object is NULL at WorldMapManager.OnClickMarchHandler()");
            return false;
        }
        // Ignore marches while a window has disabled clicks on the map.
        if (eCurMode != ClickMode.None)
            return false;
        if (obj.Get<WorldMarchPaths>()?.March is not { } shownMarch)
            return false;
        // The march may have ended already, although its object is still on the map.
        var march = API.DataService.Running<MarchingRecordService>()?.GetMarchInfoByUID(shownMarch.data.uniqueId);
        if (march is null || march.eventType == MarchType.PURPOSE_TYPE_RETURN)
            return false;
        Hud?.OnSelectMarchInfo(march);
        Follow(obj.Transform);
        return true;
    }

    // ---------- the open windows about tiles

    /// <summary>Raised when the server has sent the details of a tile.</summary>
    public Signal<TileDetailInfo> DetailsReceived { get; } = new();

    /// <summary>
    /// Passes the details of a tile, which the server has sent, to the open windows about tiles and to the building on
    /// the tile.
    /// </summary>
    public void ShowDetails(TileDetailInfo details)
    {
        DetailsReceived.Raise(details);
        if (API.UIService.StateRunning<RedeployPanelService>())
            ClickTile(details.ServerX, details.ServerY, isClicked: false);
        if (WorldBuild.GetBuildInfo(details.ServerX, details.ServerY) is { } build)
            ShowWalls(build, details);
    }

    void ShowWalls(WorldBuildInfo build, TileDetailInfo details)
    {
        var isCityWithWalls =
            build.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_WONDER
            && details.FullWalls > 0;
        if (
            !isCityWithWalls
            && !build.CityType.IsFort()
            && !build.CityType.IsPrivateBuilding()
            && !build.CityType.IsWonder()
        )
            return;
        build.BuildCurValue = details.Walls;
        build.BuildTotalValue = details.FullWalls;
        build.bShowLowDurationEffect =
            build.Level >= 1 && WallHealth.InPercent(details.Walls, details.FullWalls) <= WallHealth.Low;
        mWorldCity?.RefreshBuild(build);
    }

    /// <summary>
    /// Ends the selection of a tile when its window has closed, unless a click on another tile has already opened the
    /// next window.
    /// </summary>
    void OnCloseCoordUIHandler(ObjectEvent? e)
    {
        if (Array.Exists(tileWindows, API.UIService.StateRunning))
            return;
        CurClickCoord = default;
        EndSelection();
    }

    void ClearClicks()
    {
        CurClickCoord = default;
        mPendingClick = default;
        eCurMode = ClickMode.None;
        selectedTile = NoTile;
        previousTile = NoTile;
        Helper.Timer?.DestroyTimer(DelayClickTileTimer);
    }
}
