namespace Ordovan.GameLogic.Scene.World;

/// <summary>How everything else reaches the world map.</summary>
public sealed partial class WorldMapManager : EventDispatcher
{
    public const int MAP_INIT_COMPLETE = 1002, MAP_INITVIEW_COMPLETE = 1006;

    static WorldMapManager() => StaticState.OnReset(() => (Instance, Enable) = (new(), false));

    public static WorldMapManager Instance { get; private set; } = new();

    /// <summary>Off while a window hides the map.</summary>
    public static bool Enable { get; set; }

    public TileMap? TileMap { get; private set; }
    /// <summary>The marks that lie on tiles.</summary>
    public Atlas? Atlas { get; private set; }
    public StaticEffectManager? mStaticEffects { get; private set; }
    public DynamicEffectManager? mDynamicEffects { get; private set; }
    public WorldMapEffectMgr? mMapEffectMgr { get; private set; }
    public WeatherManager? mWeatherManager { get; private set; }
    public bool Inited { get; private set; }
    public bool InitedView { get; private set; }
    /// <summary>The data coordinate in the middle of the view.</summary>
    public IntVector2 CurDataCoord { get; private set; }
    /// <summary>Where the player's main city stands.</summary>
    public IntVector2 Home { get; set; } = IntVector2.NONE;

    Tile? selected;

    public void Create()
    {
        Atlas = Assets.Load<SceneObject>(MapSprites.Marks)?.Get<Atlas>();
        TileMap = new SceneObject("TileMap", SceneObject.Find("WorldMap")!.Transform).Add<TileMap>();
        (TileMap.panelRoot, TileMap.mCamera) = (SceneObject.Find("PanelRoot")!, Camera.Main!);
        TileMap.SetLineAtlas(Assets.Load<SceneObject>("Prefabs/Map/UIAtlas/LineGray")?.Get<Atlas>());
        TileMap.OnInitFinish = () =>
        {
            Inited = true;
            (mStaticEffects, mDynamicEffects, mMapEffectMgr, mWeatherManager) = (new(TileMap), new(TileMap), new(TileMap), new());
            mDynamicEffects.Start();
            mWeatherManager.Start();
            API.DataService.Get<FogWarService>()?.SetFogWarValue();
            API.DataService.Get<WorldRegionService>()?.Init();
            DispatchEvent(new BubbleEvent(MAP_INIT_COMPLETE));
        };
        TileMap.OnRefreshView = () =>
        {
            if (InitedView) return;
            InitedView = true;
            DispatchEvent(new BubbleEvent(MAP_INITVIEW_COMPLETE));
        };
        TileMap.OnRefreshHandler = (x, y) =>
        {
            CurDataCoord = new(x, y);
            UpdateFog();
            if (API.UIService.Get<MainPanelService>() is { Status: ServiceBaseManager.Running } hud) hud.UpdateMiniMap(x, y);
        };
        TileMap.OnTilesShown = UpdateFog;
        TileMap.SetOnClickTileHandler = OnClickTile;
        TileMap.SetMouseMovingHandler = TileMap.SetMouseStopMovingHandler = TileMap.onJumpEnd = (x, y) => QueryRangInfo(x, y, false);
    }

    /// <summary>Marks the tile, or the whole city on it, and tells everybody.</summary>
    void OnClickTile(Tile? tile)
    {
        const string mark = "bigwhite";
        const int citySide = 3;
        selected?.ResetResBg();
        if (tile is null) return;
        var city = tile.area is { type: >= AreaType.C_0 and <= AreaType.S } area && Math.Abs(tile.dataX - area.center.x) <= 1 && Math.Abs(tile.dataY - area.center.y) <= 1;
        if (city) tile = GetTileByDataCoord(tile.area!.center.x, tile.area.center.y) ?? tile;
        selected = tile;
        tile.SetMark(mark, new(1, 1, 1), city ? citySide : 1);
        var place = VarStore.CreateVarStore();
        place.AddInt(tile.dataX);
        place.AddInt(tile.dataY);
        API.Event.Send(EventDefine.OnClickTile, place);
    }

    /// <summary>Shows a city or another building, unless it already stands there as it should.</summary>
    /// <param name="style">Negative: that of its province.</param>
    public static void CreatCity(int posX, int posY, int cityType, ushort subType, MapBuildType mapBuildType, int nLevel, int region, int style)
    {
        if (MapCity.Get(posX, posY, mapBuildType) is { } there)
        {
            if ((there.cityType, there.m_SubType, there.customStyleID, there.level) == (cityType, subType, style, nLevel) && there.IsDisplaying()) return;
            there.Destroy();
        }
        MapCity.New(posX, posY, cityType, subType, mapBuildType, style < 0 ? -1 : region, style)?.Init(Math.Max(1, nLevel));
    }
    public static void DeleteBuild(int dataX, int dataY, MapBuildType type) => MapCity.Get(dataX, dataY, type)?.Destroy();
    /// <summary>Where names and bars of a city hang.</summary>
    public static SceneObject? GetCityInfoRootObj(int posX, int posY, MapBuildType mapBuildType) => MapCity.Get(posX, posY, mapBuildType)?.GetCityInfoRoot();

    public Tile? GetTileByDataCoord(int dataX, int dataY)
    {
        if (TileMap is null) return null;
        TileMap.GetTileCoordByData(dataX, dataY, out var x, out var y);
        return Tile.Get(x, y);
    }

    static void UpdateFog()
    {
        API.DataService.Get<FogWarService>()?.UpdateFog();
        API.DataService.Get<WorldViewService>()?.UpdateViewValue();
    }

    public void Stop()
    {
        mStaticEffects?.Destroy();
        mDynamicEffects?.Destroy();
        mMapEffectMgr?.Destroy();
        mWeatherManager?.Destroy();
        (mStaticEffects, mDynamicEffects, mMapEffectMgr, mWeatherManager) = (null, null, null, null);
        (TileMap, selected, Inited, InitedView) = (null, null, false, false);
        ForgetGrids();
        RemoveEventListeners();
    }

    /// <summary>Whether the player's hand drags the map.</summary>
    public void AllowMousePan(bool value) => TileMap?.AllowMousePan(value);

    /// <summary>What the server has said of a tile in sight.</summary>
    public static TileInfo? GetTileInfo(int dataX, int dataY) => Instance.WorldTile.GetTileInfo(dataX, dataY);

    public Area? GetArea(int tileX, int tileY) => TileMap?.mapData.GetAreaByIndex(TileMap.mapData.GetAreaAt(tileX, tileY, true));

    /// <summary>Moves the view to a tile.</summary>
    public void OnWorldMapGotoPos(int dataX, int dataY, bool cameraMove = true, bool showRedeployPanel = true, float viewOffsetX = 0, float viewOffsetY = 0)
    {
        if (!Inited || TileMap is null) return;
        TileMap.EndFollow();
        CurDataCoord = new(dataX, dataY);
        if (!cameraMove) return;
        TileMap.GetTileCoordByData(dataX, dataY, out var x, out var y);
        TileMap.MoveAndLookAtTile(x, y, viewOffsetX, viewOffsetY);
    }

    /// <summary>Where a tile lies in the world; null while it is not in sight.</summary>
    public static Vector3? PositionOf(int dataX, int dataY) => Instance.TileMap?.GetWorldPosByData(dataX, dataY);

    /// <summary>The area that a tile belongs to; 0 while no map is loaded.</summary>
    public static int GetAreaId(int x, int y) => Instance.TileMap?.mapData.GetAreaAt(x, y, true) ?? 0;
    /// <summary>The province that an area belongs to; 0 while no map is loaded.</summary>
    public static int GetRegionProvinceId(int areaId) => Instance.TileMap?.mapData.GetAreaByIndex((ushort)areaId)?.parent ?? 0;
    /// <summary>The text key of the region that the province of a tile belongs to; empty at sea and while no map is loaded.</summary>
    public static string GetRegionCityName(int dataX, int dataY) =>
        GetRegionProvinceId(GetAreaId(dataX, dataY)) is > 0 and var province ? Common.PlaceNames.Region(province / Common.PlaceNames.ProvincesOfRegion) : "";
    /// <summary>The text key of the province of a tile; empty at sea and while no map is loaded.</summary>
    public static string GetRegionCityName2(int dataX, int dataY) =>
        GetRegionProvinceId(GetAreaId(dataX, dataY)) is > 0 and var province ? Common.PlaceNames.Province(province) : "";
}
