namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The access to the world map for the rest of the client. This file holds its life cycle. <c>Grids</c> requests tiles
/// from the server, <c>Clicks</c> handles the player's clicks, <c>Marks</c> shows the owners of tiles, <c>Fog</c> says
/// what is explored, <c>View</c> moves the camera, <c>Places</c> finds areas and provinces, <c>Cities</c> shows buildings
/// and effects, <c>Routes</c> finds routes, and <c>CreateRole</c> has the functions for the choice of a province.
/// </summary>
public sealed partial class WorldMapManager : EventDispatcher
{
    /// <summary>Raised when the map has been created, and each time the player returns to it.</summary>
    public const int MAP_INIT_COMPLETE = 1002;

    /// <summary>A request about a tile. Its values go to the server as they are. Nothing raises it.</summary>
    public const int MAP_QUERY_TILE_INFO = 1004;

    /// <summary>Raised with the <see cref="MapScreen"/> whose armies are needed from the server.</summary>
    public const int MAP_QUERY_RANG_INFO = 1005;

    /// <summary>Raised when the land in the first view of the map should be complete.</summary>
    public const int MAP_INITVIEW_COMPLETE = 1006;

    const int EveryLayer = -1;

    static WorldMapManager() => StaticState.OnReset(() => Instance = new());

    public static WorldMapManager Instance { get; private set; } = new();

    /// <summary>The layers that the camera draws when the map opens. It draws the same while the map is paused.</summary>
    int cameraCullingMask;

    /// <summary>The view of the map, or null while the map is closed.</summary>
    public TileMap? TileMap { get; private set; }

    /// <summary>The pictures of the marks on tiles.</summary>
    public Atlas? Atlas { get; set; }

    public WorldTileInfoManager WorldTile { get; }
    public WorldBuildInfoManager WorldBuild { get; }

    public StaticEffectManager? mStaticEffects { get; private set; }
    public DynamicEffectManager? mDynamicEffects { get; private set; }
    public WorldMapEffectMgr? mMapEffectMgr { get; private set; }
    public WeatherManager? mWeatherManager { get; private set; }
    public WorldCityLogic? mWorldCity { get; private set; }

    /// <summary>The armies on each tile, as far as the client knows them, by packed coordinate.</summary>
    public Dictionary<uint, List<ArmyPosBase>> mAllArmiesCountDic { get; } = [];

    /// <summary>Whether the map has been created.</summary>
    public bool Inited { get; private set; }

    /// <summary>
    /// Whether the land in the first view of the map is complete. No tiles are requested from the server before that.
    /// </summary>
    public bool InitedView { get; private set; }

    /// <summary>The data coordinate in the middle of the view.</summary>
    public IntVector2 CurDataCoord { get; private set; }

    public WorldMapManager()
    {
        WorldTile = new();
        WorldBuild = new(WorldTile);
    }

    static MainPanelService? Hud => API.UIService.Running<MainPanelService>();
    static MarchLogic? Marches => API.SceneService.Running<WorldSceneService>()?.mWorldMarch;

    /// <summary>Creates the view in the map's scene, or uses the existing one.</summary>
    public void Create()
    {
        if (TileMap is { Alive: true })
        {
            TileMap.OnRefreshHandler = OnInitRefreshHandler;
            TileMap.OnInitFinish?.Invoke();
        }
        else
            CreateView();
        Blend2Camera_Fog.AddTo(Camera.Main, SceneType.MainScene);
    }

    void CreateView()
    {
        Inited = false;
        InitedView = false;
        ClearGrids();
        Atlas = Assets.Load<SceneObject>(MapSprites.Marks)?.Get<Atlas>();
        TileMap = new SceneObject("TileMap", SceneObject.Find("WorldMap")!.Transform).Add<TileMap>();
        TileMap.panelRoot = SceneObject.Find("PanelRoot")!;
        TileMap.mCamera = Camera.Main!;
        cameraCullingMask = Camera.Main!.Mask;
        TileMap.SetLineAtlas(Assets.Load<SceneObject>("Prefabs/Map/UIAtlas/LineGray")?.Get<Atlas>());
        TileMap.OnInitFinish = TileMapInitFinished;
        TileMap.OnRefreshView = OnLoadFinished;
        TileMap.OnRefreshHandler = OnInitRefreshHandler;
        TileMap.OnTilesShown = UpdateFog;
        TileMap.TileClicked = OnClickTileHandler;
        TileMap.MarchClicked = OnClickMarchHandler;
        TileMap.DragEnded = OnDragEnded;
        TileMap.Dragged = OnDragged;
        TileMap.DragPaused = OnDragged;
        TileMap.onJumpEnd = OnJumpEndHandler;
        mStaticEffects = new(TileMap);
        mDynamicEffects = new(TileMap);
        mMapEffectMgr = new(TileMap);
        mWeatherManager = new();
        mWorldCity = new(TileMap);
    }

    // ---------- events of the view

    void TileMapInitFinished()
    {
        Inited = true;
        Raise(MAP_INIT_COMPLETE);
    }

    void OnLoadFinished()
    {
        if (InitedView)
            return;
        InitedView = true;
        Raise(MAP_INITVIEW_COMPLETE);
    }

    void OnInitRefreshHandler(int dataX, int dataY)
    {
        Hud?.ForcedUpdateMiniMap(dataX, dataY);
        UpdateFog();
        TileMap!.OnRefreshHandler = OnRefreshHandler;
    }

    /// <summary>Updates the map's data and the windows about it after the view has moved to another tile.</summary>
    void OnRefreshHandler(int dataX, int dataY)
    {
        CurDataCoord = new(dataX, dataY);
        Hud?.UpdateMiniMap(dataX, dataY);
        if (API.UIService.Running<RedeployPanelService>() is { IsLeftBehind: true } card)
            API.UIService.Close(card);
        UpdateFog();
        Marches?.OnDelayCreateMarch();
        RequestTilesInView();
    }

    static void UpdateFog()
    {
        API.DataService.Running<FogWarService>()?.UpdateFog();
        API.DataService.Running<WorldViewService>()?.UpdateLight();
    }

    // ---------- life cycle

    /// <summary>Called when the scene has been entered and its view exists.</summary>
    public void Start()
    {
        TileMap?.SetActive(true);
        API.DataService.Running<WorldRegionService>()?.Init();
        try
        {
            API.DataService.Running<FogWarService>()?.ReadExploredLand();
        }
        catch (Exception e)
        {
            LogHelper.LogError(e);
        }
        API.MapTools.CreateLayers();
        API.MapTools.Start();
        API.DataService.Running<WorldViewService>()?.UpdateLight();
        mStaticEffects?.Start();
        mDynamicEffects?.Start();
        mWeatherManager?.Start();
        API.Event.Add(EventDefine.TilePanel_Closed, OnCloseCoordUIHandler);
    }

    public void Stop()
    {
        if (TileMap is { Alive: true })
            TileMap.SetActive(false);
        mStaticEffects?.Stop();
        mDynamicEffects?.Stop();
        mWeatherManager?.Stop();
        API.Event.Remove(EventDefine.TilePanel_Closed, OnCloseCoordUIHandler);
    }

    /// <summary>
    /// Updates the map after a reconnect. The server's answer contains everything in the view, and what it leaves out
    /// is removed. All other tiles are requested when they come into view.
    /// </summary>
    public void Reset()
    {
        mDynamicEffects?.Reset();
        mStaticEffects?.Reset();
        ClearRequests();
        RequestView(all: true);
        // The window of the clicked tile may still be waiting for an answer that was lost.
        if (CurClickCoord != default)
            Helper.worldTileCache.RequestTileDedailInfo(CurClickCoord.x, CurClickCoord.y);
    }

    /// <summary>Called when the scene is destroyed, and the view with it.</summary>
    public override void Destroy()
    {
        mStaticEffects?.Destroy();
        mDynamicEffects?.Destroy();
        mMapEffectMgr?.Destroy();
        mWeatherManager?.Destroy();
        mStaticEffects = null;
        mDynamicEffects = null;
        mMapEffectMgr = null;
        mWeatherManager = null;
        mWorldCity = null;
        TileMap = null;
        Inited = false;
        InitedView = false;
        ClearGrids();
        ClearClicks();
        base.Destroy();
    }

    /// <summary>Shows the map again when no window hides it any more.</summary>
    public void Enable() => SetLayers(EveryLayer, isAwake: true);

    /// <summary>Pauses the map while a window hides it.</summary>
    public void Disable() => SetLayers(cameraCullingMask, isAwake: false);

    void SetLayers(int layers, bool isAwake)
    {
        if (TileMap is not { Alive: true, mCamera.Alive: true } map)
            return;
        map.mCamera.Mask = layers;
        if (isAwake)
            map.Wakeup();
        else
            map.Sleep();
    }
}
