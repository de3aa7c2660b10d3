using System.Globalization;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The scene of the world map. It loads the scene, opens it at a tile, and ends the loading screen when the map is
/// visible. <c>Grids</c> and <c>Messages</c> read the server's messages about the map, and <c>Events</c> handles events
/// elsewhere in the game.
/// </summary>
public sealed partial class WorldSceneService : BaseService
{
    const int NoTile = int.MinValue;

    /// <summary>How much the loading bar grows with each step, up to <see cref="MaxWaitingProgress"/>.</summary>
    const float LoadingStep = 0.08f;

    const float MaxWaitingProgress = 0.79f;

    // Values for SetProgress: the bar grows by one step, or loading is over.
    const float OneStep = -1;
    const float Done = 1;

    Routine? fillingRoutine;
    LoaderQueue? mLoaderQueue;
    OnNextEnterFrameDelegate? mLoadSceneCompleteAction;
    VarStore? mLoadSceneCompleteActionVar;
    bool mbTileMapInitViewFinished;
    float mPrevLoadQueueVal;
    int TileX = NoTile;
    int TileY = NoTile;

    public IntVector2 MainPosition { get; private set; }
    public WorldCityLogic? mWorldCity { get; set; }
    public MarchLogic? mWorldMarch { get; set; }

    /// <summary>
    /// The tile whose details the server sent last. If the tile changes while it is selected, they are requested again.
    /// </summary>
    public uint mLastRequestDetailInfoCoord { get; set; }

    static WorldMapManager Map => WorldMapManager.Instance;

    public List<MarchObject>? GetMovingMarchObjects() => mWorldMarch?.GetMovingMarchObjects();

    // ---------- life cycle

    /// <summary>Loads the scene of the world map.</summary>
    /// <param name="varStore">The scene, then x and y of the tile to show, then a function to call when the scene has
    /// loaded, followed by its own arguments. All but the scene can be missing.</param>
    public override bool Start(VarStore? varStore)
    {
        mPrevLoadQueueVal = 0;
        if (!base.Start(varStore))
        {
            SendChangeSceneResult(bEnterSceneSuccess: false);
            return false;
        }
        if (varStore is not null)
            ReadArguments(varStore);
        ReceiveMessages();
        ListenToEvents();
        if (API.Scene.PrevSceneType != SceneType.MainCityScene)
            API.CommonUI.StartLoading();
        if (API.Scene.PrevSceneType is SceneType.LoginScene or SceneType.CreatScene)
            ReportLogin();
        LoadScene();
        SendChangeSceneResult(bEnterSceneSuccess: true);
        API.CommonUI.UpdateCountdowns();
        return true;
    }

    /// <summary>Reads what follows the scene in the arguments of <see cref="Start"/>.</summary>
    void ReadArguments(VarStore arguments)
    {
        const int tileIndex = 1;
        const int actionIndex = 3;
        var count = arguments.GetCount();
        if (count > tileIndex)
        {
            TileX = arguments.GetInt(tileIndex);
            TileY = arguments.GetInt(tileIndex + 1);
        }
        if (count > actionIndex)
        {
            mLoadSceneCompleteAction = arguments.GetDelegate(actionIndex) as OnNextEnterFrameDelegate;
            mLoadSceneCompleteActionVar = VarStore.CreateVarStore();
            mLoadSceneCompleteActionVar.Append(arguments, actionIndex + 1, count - actionIndex - 1);
        }
    }

    void LoadScene()
    {
        mLoaderQueue = new();
        var scene = new SceneLoader();
        scene.Load(GameDefine.WorldMap);
        mLoaderQueue.Add(scene);
        mLoaderQueue.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoaderQueueComplete);
        // Read these files in the background while the pools are being filled.
        foreach (var picture in MapAssets.Pictures)
            Helper.Asset.LoadAssetAsync<Texture>(picture, callback: null);
        foreach (var picture in MapAssets.LaterPictures)
            Helper.Asset.LoadAssetAsync<Texture>(picture, static (asset, _, _) =>
            {
                if (asset is Texture texture)
                    GpuUploads.Preload(texture);
            });
        fillingRoutine = Portions.Run(
            AwaitPictures().Concat(API.GlobalPool.Fill()).Concat(ReadTables()).Concat(Helper.GUI.Prepare<MainPanel>()),
            mLoaderQueue.Start
        );
    }

    /// <summary>
    /// Waits for pictures that are still being drawn at the first start. The loading screen shows how many are left
    /// instead of a percentage.
    /// </summary>
    static IEnumerable<bool> AwaitPictures()
    {
        var total = LateAssets.NeededFor(MissingAssets.ForWorld);
        while (LateAssets.NeededFor(MissingAssets.ForWorld) is > 0 and var missing)
        {
            API.CommonUI.LoadProgress(total - missing, total);
            API.CommonUI.Loading?.ShowText(API.Text.GetUIString("LoginPanel_Drawing", missing));
            yield return false;
        }
    }

    /// <summary>
    /// Reads the tables for the first tiles step by step, because that takes longer than a frame should.
    /// </summary>
    static IEnumerable<bool> ReadTables()
    {
        foreach (var step in API.Serial.Prepare<WorldAreaSerializer>())
            yield return step;
        // The first lookup creates an index of all places.
        Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(x: 0, y: 0);
        yield return true;
        Tables.Get<ResourcesBlockSerializer>();
        yield return true;
        Tables.Get<DynamicResTypeSerializer>();
        yield return true;
        ConnectElementData.Get();
        yield return true;
        foreach (var sheet in ResIDMaper.Get()?.mPrefabDic.Keys.ToArray() ?? [])
        {
            yield return true;
            MapSprites.GetSheet(sheet);
        }
    }

    protected override void OnStop()
    {
        mPrevLoadQueueVal = 0;
        Map.RemoveEventListener(WorldMapManager.MAP_INIT_COMPLETE, TileMapInitFinished);
        Map.RemoveEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, TilMapInitViewFinished);
        API.UpdateFrame.StopRoutine?.Invoke(fillingRoutine);
        mLoaderQueue?.Destroy();
        mLoaderQueue = null;
        if (API.UIService.StateRunning<MainPanelService>())
            API.UIService.Close<MainPanelService>();
        API.DataService.Close<FightArmyStateService>();
        API.DataService.Close<MarchingRecordService>();
        API.DataService.Close<ArmyPosRecordService>();
        API.DataService.Close<BridgePierService>();
        API.Sound.StopBGAndAmbSound();
        API.MapTools.Stop();
        API.CommonUI.ClearCountdowns();
        mWorldMarch?.Clear();
        Helper.Timer.DestroyTimer(ArmyOnGridTimer);
    }

    protected override void OnDestroy()
    {
        Map.Stop();
        mWorldMarch?.Destroy();
        // The engine's scene is destroyed with this service, so destroy everything that refers to it.
        Map.Destroy();
        TileMap.Clear();
        mWorldCity = null;
        mWorldMarch = null;
    }

    /// <summary>Updates the map after a reconnect, and loads the main screen again.</summary>
    public override bool Reset()
    {
        if (Status != ServiceBaseManager.Running)
            return false;
        mWorldMarch?.Clear();
        API.CommonUI.ClearCountdowns();
        Map.Reset();
        API.MapTools.Reset();
        API.UIService.Reset<MainPanelService>();
        return true;
    }

    void ListenToEvents()
    {
        Listen(EventDefine.WorldMap_GotoPos, OnWorldMapGotoPosHandler);
        Listen<int, int>(EventDefine.WorldMap_GotoCityByPos, OnWorldMapGotoMainCityHandler);
        Listen<MainLeftArmyCellData>(EventDefine.March_GotoPos, OnMarchGotoPosHandler);
        Listen<RecordMode, IOwnCity?>(EventDefine.CityRecord_Change, OnCityRecordChange);
        Listen<RecordMode, IOwnCity?>(EventDefine.ExtraCityRecord_Change, OnCityRecordChange);
        Listen<SingularityDataService.SingularityInfo>(EventDefine.Singularity_Received, OnReceiveSingularityInfo);
        Listen<RecordMode, object?>(EventDefine.ArmiesOnTile_Change, OnUpdateArmyOnGrid);
        Listen(EventDefine.Tutorial_Change, static _ => MapCity.ShowNames());
        // Update the names, because their colours show friends and enemies.
        Listen(EventDefine.Region_State_All_Change, static _ => MapCity.ShowNames());
        Follow(RolePropertyManager.GUILDNAME, OnGuildNameChange);
        Keep(new PersonalBuildRecord(), API.CommonUI.UpdateCountdowns);
    }

    static PersonalBuildDataService? PersonalBuildings => API.DataService.Running<PersonalBuildDataService>();

    static void ReportLogin()
    {
        var role = API.Role;
        Helper.Sdk.TrackChannel.ChannelTrackSubmitLogin(
            role.Level,
            rolename: role.Name,
            roleid: role.UniqueId,
            viplevel: 0,
            serverid: Config.serverId,
            servername: Config.serverName,
            accountid: role.AccountID.ToString(CultureInfo.InvariantCulture),
            extra: role.RoleCreateTime.ToString(CultureInfo.InvariantCulture)
        );
        var nobility = Tables.Get<NobilityConfSerializer>()?.GetNobilityInfoById(role.Nobility);
        if (nobility?.GoogleId is { Length: > 0 } achievement)
            Helper.Sdk.Abroad.UnLockGoogleAward(achievement);
    }

    static void SendChangeSceneResult(bool bEnterSceneSuccess) =>
        API.Event.Send(EventDefine.Scene_Switch_Result, VarStores.Of(SceneType.MainScene, bEnterSceneSuccess));

    // ---------- opening

    /// <summary>
    /// Sets the progress of the loading bar. Does nothing if the player comes from a city, because there is no bar
    /// then.
    /// </summary>
    /// <param name="value">The progress up to 1, or <see cref="OneStep"/>. <see cref="Done"/> ends the loading screen,
    /// but only if the map's first picture is complete.</param>
    public void SetProgress(float value)
    {
        if (API.Scene.PrevSceneType == SceneType.MainCityScene)
            return;
        if (value == OneStep)
        {
            mPrevLoadQueueVal = Math.Min(mPrevLoadQueueVal + LoadingStep, MaxWaitingProgress);
            API.CommonUI.LoadProgress(mPrevLoadQueueVal, Done);
        }
        else if (value != Done)
            API.CommonUI.LoadProgress(value, Done);
        else if (mbTileMapInitViewFinished)
            API.CommonUI.StopLoading();
    }

    void OnLoaderQueueComplete(BubbleEventBase e)
    {
        API.CommonUI.PlayReverse();
        SetProgress(OneStep);
        mLoaderQueue?.Destroy();
        mLoaderQueue = null;
        CreateWorldMap();
        API.Event.Send(EventDefine.MainCitySceneServiceLoadCompleteEvent, VarStores.Of(API.Scene.CurSceneType));
    }

    void CreateWorldMap()
    {
        SetProgress(OneStep);
        Map.AddEventListener(WorldMapManager.MAP_INIT_COMPLETE, TileMapInitFinished);
        ListenTo(Map, WorldMapManager.MAP_QUERY_TILE_INFO, OnQueryTileInfo);
        ListenTo(Map, WorldMapManager.MAP_QUERY_RANG_INFO, OnQueryRangInfo);
        Map.AddEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, TilMapInitViewFinished);
        Map.Create();
    }

    void TileMapInitFinished(BubbleEventBase e)
    {
        SetProgress(OneStep);
        Map.Start();
        Map.RemoveEventListener(WorldMapManager.MAP_INIT_COMPLETE, TileMapInitFinished);
        var map = Map.TileMap!;
        mWorldCity = Map.mWorldCity;
        mWorldMarch = new(map) { Atlas = Map.Atlas };
        ShowOwnCities();
        // A lost city has the coordinates 0, 0.
        var hasNoPlace = TileX == 0 && TileY == 0;
        if (TileX == NoTile || hasNoPlace)
        {
            var home = GetHomeTile();
            TileX = home.x;
            TileY = home.y;
        }
        Map.OpenAt(TileX, TileY);
        map.GetTileCoordByData(TileX, TileY, out var x, out var y);
        map.RefreshView(x, y);
        API.DataService.Open<MarchingRecordService>();
        API.DataService.Open<ArmyPosRecordService>();
        API.DataService.Open<BridgePierService>();
        API.DataService.Open<FightArmyStateService>();
        API.Sound.PlayBGAndAmbSound();
        SetProgress(OneStep);
    }

    /// <summary>
    /// Returns the tile of the player's main city, or of another of their cities if it is lost. Without any city,
    /// returns the middle of the world.
    /// </summary>
    public static IntVector2 GetHomeTile()
    {
        var mainCity = API.Role.MainCityPos;
        if (!mainCity.IsNull() && mainCity != default)
            return mainCity;
        return API.DataService.Running<CityInfoService>()?.All.FirstOrDefault()?.Position
            ?? new(AreaGrid.MapSize / 2, AreaGrid.MapSize / 2);
    }

    void TilMapInitViewFinished(BubbleEventBase e)
    {
        mbTileMapInitViewFinished = true;
        SetProgress(Done);
        Map.RemoveEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, TilMapInitViewFinished);
        API.UIService.OpenGround<MainPanelService>();
        // Request everything in the picture, so that a click on any tile is answered immediately.
        Map.RequestAround(TileX, TileY, all: true);
        // Call this only now, because the map can't move before its first picture is complete.
        if (mLoadSceneCompleteAction is { } action)
            API.NextFrame.Add(nextFrame: 0, action, mLoadSceneCompleteActionVar);
    }

    /// <summary>Requests the armies on the screen.</summary>
    static void OnQueryRangInfo(VarStore? request)
    {
        if (request?.Get<MapScreen>() is { } screen)
            Helper.Net.Send(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, screen);
    }
}
