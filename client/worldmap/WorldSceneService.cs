/*
 * Brings up the world map through a chain of callbacks. Start reads the arguments and queues the
 * scene; OnLoaderQueueComplete releases the queue and creates the map; TileMapInitFinished settles
 * the home and the tile to show; TilMapInitViewFinished opens the main panel and requests the
 * grids around that tile. TileX and TileY carry the target through the chain. Stop ends the
 * message callback and closes the services opened on the way, while Destroy clears the map itself.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The scene of the world map: loads it, opens it on the player's city, and ends the loading view once it is to be seen.</summary>
public sealed partial class WorldSceneService : BaseService
{
    /// <summary>
    /// Marks that Start got no tile. Zero wouldn't do, as it can be a coordinate.
    /// </summary>
    const int NoTile = int.MinValue;

    /// <summary>
    /// Set only while the scene loads: completion and Stop both destroy and clear it.
    /// </summary>
    LoaderQueue? mLoaderQueue;
    OnNextEnterFrameDelegate? mLoadSceneCompleteAction;
    VarStore? mLoadSceneCompleteActionVar;
    int TileX = NoTile, TileY = NoTile;

    public MarchLogic? mWorldMarch => null;
    public List<MarchObject> GetMovingMarchObjects() => [];

    /// <summary>Its values: the scene; then a tile; then what to call when the scene has loaded, with its own values.</summary>
    public override bool Start(VarStore? varStore)
    {
        const int tile = 1, action = 3;
        if (!base.Start(varStore))
        {
            // A failed start is reported too, so listeners for the switch get an answer either
            // way.
            SendChangeSceneResult(false);
            return false;
        }
        if (varStore?.GetCount() > tile) (TileX, TileY) = (varStore.GetInt(tile), varStore.GetInt(tile + 1));
        // The action sits at index 3 and its own values follow. With six values in all, 6 - 3 - 1
        // = 2 are copied, from index 4 on.
        if (varStore?.GetCount() > action)
        {
            mLoadSceneCompleteAction = varStore.GetDelegate(action) as OnNextEnterFrameDelegate;
            mLoadSceneCompleteActionVar = VarStore.CreateVarStore();
            mLoadSceneCompleteActionVar.Append(varStore, action + 1, varStore.GetCount() - action - 1);
        }
        if (API.Scene.PrevSceneType != SceneType.MainCityScene) API.CommonUI.StartLoading();
        API.GlobalPool.Init();
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, OnNewMapGridsHandler);

        mLoaderQueue = new();
        var scene = new SceneLoader();
        scene.Load(GameDefine.WorldMap);
        mLoaderQueue.Add(scene);
        // The listener is added before the queue starts, so that a quick completion isn't missed.
        mLoaderQueue.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoaderQueueComplete);
        mLoaderQueue.Start();
        // Success means that loading has begun; the map is created later, in
        // OnLoaderQueueComplete.
        SendChangeSceneResult(true);
        return true;
    }

    /// <summary>
    /// Does nothing more if the base refuses to stop. The queue is already null when loading has
    /// finished.
    /// </summary>
    public override bool Stop()
    {
        if (!base.Stop()) return false;
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, OnNewMapGridsHandler);
        mLoaderQueue?.Destroy();
        mLoaderQueue = null;
        API.MapTools.Stop();
        API.DataService.Close<BridgePierService>();
        API.UIService.Close<MainPanelService>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        WorldMapManager.Instance.Stop();
        TileMap.Clear();
        return true;
    }

    static void SendChangeSceneResult(bool bEnterSceneSuccess)
    {
        var result = VarStore.CreateVarStore();
        result.AddInt((int)SceneType.MainScene);
        result.AddBool(bEnterSceneSuccess);
        API.Event.Send(EventDefine.Scene_Switch_Result, result);
    }

    /// <summary>
    /// The caller's action runs last, once the map's creation has been started and the load event
    /// has been sent.
    /// </summary>
    void OnLoaderQueueComplete(BubbleEventBase e)
    {
        API.CommonUI.PlayReverse();
        mLoaderQueue?.Destroy();
        mLoaderQueue = null;
        CreateWorldMap();
        var scene = VarStore.CreateVarStore();
        scene.AddInt((int)API.Scene.CurSceneType);
        API.Event.Send(EventDefine.MainCitySceneServiceLoadCompleteEvent, scene);
        mLoadSceneCompleteAction?.Invoke(mLoadSceneCompleteActionVar);
    }

    /// <summary>
    /// Both listeners are attached before Create, so they also catch events raised while it runs.
    /// </summary>
    void CreateWorldMap()
    {
        WorldMapManager.Instance.AddEventListener(WorldMapManager.MAP_INIT_COMPLETE, TileMapInitFinished);
        WorldMapManager.Instance.AddEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, TilMapInitViewFinished);
        WorldMapManager.Instance.Create();
    }

    void TileMapInitFinished(BubbleEventBase e)
    {
        var (homeX, homeY) = Home();
        WorldMapManager.Instance.Home = new(homeX, homeY);
        API.DataService.Open<BridgePierService>();
        API.MapTools.MiniMapInit();
        API.MapTools.Start();
        // A tile passed to Start wins; without one the map opens on the home tile.
        // TilMapInitViewFinished later reads the same fields.
        if (TileX == NoTile) (TileX, TileY) = (homeX, homeY);
        var map = WorldMapManager.Instance.TileMap!;
        WorldMapManager.Instance.MainCityPosInit(TileX, TileY);
        // RefreshView gets the tile map's own coordinates, so the data position is converted
        // first.
        map.GetTileCoordByData(TileX, TileY, out var x, out var y);
        map.RefreshView(x, y);
        API.Sound.PlayBGAndAmbSound();
    }

    /// <summary>
    /// Tries the role's main city position, then the first row of the city record, and falls back
    /// to the middle of the map. Both columns of the row must be readable: if only x is, the middle
    /// is used.
    /// </summary>
    static (int X, int Y) Home()
    {
        if (API.Role.MainCityPos is var home && !home.IsNull()) return (home.x, home.y);
        short x = 0, y = 0;
        if (Helper.Net.GetCurrentPlayer()?.GetRecord(RecordNameDefine.RECORDNAME_CITY) is { } cities && cities.GetShort(0, 0, ref x) && cities.GetShort(0, 1, ref y)) return (x, y);
        return (AreaGrid.MapSize / 2, AreaGrid.MapSize / 2);
    }

    void TilMapInitViewFinished(BubbleEventBase e)
    {
        API.CommonUI.StopLoading();
        API.UIService.OpenGround<MainPanelService>();
        WorldMapManager.Instance.RefreshGridsInfo(TileX, TileY, 14, 10, true);
    }
}
