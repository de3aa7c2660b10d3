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
    public bool Inited { get; private set; }
    public bool InitedView { get; private set; }
    /// <summary>The data coordinate in the middle of the view.</summary>
    public IntVector2 CurDataCoord { get; private set; }
    /// <summary>Where the player's main city stands.</summary>
    public IntVector2 Home { get; set; } = IntVector2.NONE;

    public void Create()
    {
        Atlas = Assets.Load<SceneObject>(MapSprites.Marks)?.Get<Atlas>();
        TileMap = new SceneObject("TileMap", SceneObject.Find("WorldMap")!.Transform).Add<TileMap>();
        (TileMap.panelRoot, TileMap.mCamera) = (SceneObject.Find("PanelRoot")!, Camera.Main!);
        TileMap.SetLineAtlas(Assets.Load<SceneObject>("Prefabs/Map/UIAtlas/LineGray")?.Get<Atlas>());
        TileMap.OnInitFinish = () =>
        {
            Inited = true;
            (mStaticEffects, mDynamicEffects) = (new(TileMap), new(TileMap));
            mDynamicEffects.Start();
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
            if (API.UIService.Get<MainPanelService>() is { Status: ServiceBaseManager.Running } hud) hud.UpdateMiniMap(x, y);
        };
    }

    public void Stop()
    {
        mStaticEffects?.Destroy();
        mDynamicEffects?.Destroy();
        (mStaticEffects, mDynamicEffects) = (null, null);
        (TileMap, Inited, InitedView) = (null, false, false);
        RemoveEventListeners();
    }

    /// <summary>Whether the player's hand drags the map.</summary>
    public void AllowMousePan(bool value) => TileMap?.AllowMousePan(value);

    /// <summary>What the server has said of a tile in sight.</summary>
    public static TileInfo? GetTileInfo(int dataX, int dataY) => null;
    public void RefreshGridsInfo(int dataX, int dataY, int width, int height, bool forced) { }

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
    /// <summary>The text key of the region and city of a tile.</summary>
    public static string GetRegionCityName2(int dataX, int dataY) => "";
}

/// <summary>A tile as the server knows it.</summary>
public sealed class TileInfo
{
    public int ServerX, ServerY, Level;
    public long AbandonTime, OccupiedRestTime;
    public List<ArmyPosBase> armyPosList = [];
}
