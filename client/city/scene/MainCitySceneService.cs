namespace Ordovan.GameLogic.Service;

/// <summary>
/// The scene of a city: loads the city that it is opened for, and shows its ground, its buildings and its panels. When
/// the player switches to another city, and after a reconnect, only the content is built again.
/// </summary>
public sealed partial class MainCitySceneService : BaseService
{
    const int MaxQueryCount = 3;

    // The positions of the scene's arguments. Only the first three are always there.
    const int CityArgument = 1;
    const int IsMainCityArgument = 2;
    const int CameraArgument = 3;
    const int CustomDataArgument = 4;
    const int ArrivalActionArgument = 5;

    LoaderQueue? mLoaderQueue;
    OnNextEnterFrameDelegate? mLoadSceneCompleteAction;
    VarStore? mLoadSceneCompleteActionVar;
    Vector3 vStartCameraPos;
    Rect mCameraRect;
    int CurQueryCount;

    /// <summary>The UID of the city on the screen.</summary>
    public string CityUID { get; set; } = "";

    /// <summary>Whether the city on the screen is the player's main city, and not a branch city.</summary>
    public bool bMainCity { get; set; }

    public MainCityDataService? DataService => API.DataService.Running<MainCityDataService>();

    /// <summary>The service of the city's scene, or null while the scene isn't open.</summary>
    public static MainCitySceneService? Shown => API.SceneService.Running<MainCitySceneService>();

    // ---------- lifecycle

    protected override void OnCreate()
    {
        // Fill the pools if this is the first scene that needs them.
        if (!API.GlobalPool.CreateState)
            API.GlobalPool.Init();
        API.DataService.Open<MainCityDataService>();
        API.DataService.Open<TechnologyDataService>();
        Listen(EventDefine.Scene_Switch_C2C, ReLoadCity);
        Listen<RecordMode, City?>(EventDefine.CityRecord_Change, LeaveLostCity);
        Listen(EventDefine.OnEffectPlayCompleteReverse, _ => LeaveIfLost());
        Listen(EventDefine.BuildingRecord_Change, _ => OnCastleUpgraded());
        Receive<NewBuilding>(SCBuildConstuct.Begun, OnReciveBuildConstructMsg);
        Follow(RolePropertyManager.INNERCITYSTYLE, InnerCityStyle);
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore) || !TryReadCity(varStore))
        {
            ReportResult(false);
            return false;
        }
        if (DataService is not { } data)
        {
            ReportResult(true);
            return true;
        }
        LoadCity(data);
        ReportResult(false);
        return true;
    }

    /// <summary>Reads the arguments of the scene. Returns false if they don't name a city.</summary>
    bool TryReadCity(VarStore? args)
    {
        if (args is null || args.GetCount() == 0)
        {
            LogHelper.LogError("MainCitySceneService Start Faill !");
            return false;
        }
        ReadArguments(args);
        customData = args.GetCount() > CustomDataArgument ? args.GetObject(CustomDataArgument) : null;
        if (CityUID.Length > 0)
            return true;
        LogHelper.LogError("CityUID is null ");
        return false;
    }

    /// <summary>Loads the city's data, or goes to the world map if that is impossible.</summary>
    void LoadCity(MainCityDataService data)
    {
        CurQueryCount = 0;
        // The game's design fixes the number of attempts. Without a connection, all of them fail at once.
        while (CurQueryCount < MaxQueryCount && !data.SetCityUID(CityUID, OnCityObjectCreatCommplete))
        {
            CurQueryCount++;
            LogHelper.LogWarning("MainCityDataService SetCityUID  is Faild ", CurQueryCount);
        }
        if (CurQueryCount == MaxQueryCount)
            API.NextFrame.Next(EnterWoldScene);
    }

    protected override void OnStop()
    {
        CurQueryCount = 0;
        CityUID = "";
        ClosePanles();
        API.UIService.Close(typeof(BuildSpeedUpPanelService));
        API.Sound.StopBGAndAmbSound();
    }

    public override bool Destroy()
    {
        API.NextFrame.Remove(NextLoad);
        API.NextFrame.Remove(EnterWoldScene);
        UnLoadScene();
        API.DataService.Close<TechnologyDataService>();
        API.DataService.Close<MainCityDataService>();
        mLoaderQueue?.Destroy();
        return base.Destroy();
    }

    /// <summary>
    /// Builds the city again after a reconnect, because its data has been loaded again and may have changed. The camera
    /// stays where it is.
    /// </summary>
    public override bool Reset()
    {
        if (Status != ServiceBaseManager.Running)
            return false;
        return DataService is not { } data || data.ReloadCity(CityUID, OnResetNainCityData);
    }

    /// <summary>Builds the city again after a reconnect, or leaves it if the player has lost it.</summary>
    /// <param name="result">Whether the city's data has arrived.</param>
    void OnResetNainCityData(bool result)
    {
        if (!isBuilt)
            return;
        if (!result)
        {
            // If the city was lost while the connection was down, there was no message about it.
            LeaveIfLost();
            return;
        }
        vStartCameraPos = API.Camera.MainCityCamera?.Owner.Get<RtsCamera>()?.LookAt ?? vStartCameraPos;
        // Don't wait for the next frame: without the main screen, a click in between would have no effect.
        ClosePanles();
        UnLoadScene();
        BuildAtOnce();
    }

    // ---------- loading

    void OnCityObjectCreatCommplete(bool result)
    {
        if (!result || DataService?.GetVirtualCityObject() is null)
        {
            LogHelper.LogWarning("MainCitySceneService: VirtualCityObject Not Found ");
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UICityNotFound"));
            API.NextFrame.Next(EnterWoldScene);
            return;
        }
        var loader = new SceneLoader();
        loader.Load(MainCityScene.Name);
        // Load the large pictures in the background, while the clouds of the loading screen hide the change.
        mLoaderQueue = QueuePictures();
        mLoaderQueue.Add(loader);
        mLoaderQueue.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoadMainCitySceneComplete);
        mLoaderQueue.Start();
    }

    void OnLoadMainCitySceneComplete(BubbleEventBase e)
    {
        if (API.Scene.CurSceneType != SceneType.MainCityScene)
            return;
        mLoaderQueue?.RemoveEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoadMainCitySceneComplete);
        LoadScene(() =>
        {
            API.Event.Send(EventDefine.MainCitySceneServiceLoadCompleteEvent, VarStores.Of(API.Scene.CurSceneType));
            OnArrived();
        });
    }

    /// <summary>Runs what the caller wanted to do once the player is in the city.</summary>
    void OnArrived()
    {
        if (mLoadSceneCompleteAction is { } action)
            API.NextFrame.Add(0, action, mLoadSceneCompleteActionVar);
        mLoadSceneCompleteAction = null;
    }

    /// <summary>
    /// Updates the camera's limits, after the size of the window or the setting for the view has changed.
    /// </summary>
    public void FreshBounds()
    {
        Control?.ResetDistance();
        Control?.InitBounds();
    }

    public static RtsCameraControl? Control =>
        API.Camera.MainCityCamera?.Owner is { } camera
            ? camera.Get<RtsCameraControl>() ?? camera.Add<RtsCameraControl>()
            : null;

    // ---------- switching cities

    void ReLoadCity(ObjectEvent e)
    {
        API.GlobalPool.ReloadEntryCity();
        if (e.data is not { } args || args.GetCount() == 0)
            return;
        var previousCity = (CityUID, bMainCity, vStartCameraPos);
        ReadArguments(args);
        customData = null;
        if (CityUID.Length == 0)
            LogHelper.LogError("CityUID is null ");
        else if (DataService?.SetCityUID(CityUID, OnCityLoaded) == true)
            return;
        CancelChange();

        void OnCityLoaded(bool result)
        {
            if (result)
                ReLoadMainCityData();
            else
                CancelChange();
        }

        // Returns to the previous city, because the new one can't be opened. Without this, the clouds of the loading
        // screen would stay closed.
        void CancelChange()
        {
            (CityUID, bMainCity, vStartCameraPos) = previousCity;
            mLoadSceneCompleteAction = null;
            API.CommonUI.PlayReverse();
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UICityNotFound"));
        }
    }

    /// <summary>Shows the new city. All windows are closed first, because they are about the previous one.</summary>
    void ReLoadMainCityData()
    {
        API.UIService.CloseAllNormalUI();
        ClosePanles();
        UnLoadScene();
        API.NextFrame.Next(NextLoad);
    }

    /// <summary>
    /// Reads the arguments: the city, the position of the camera, the action for the arrival, and the values for that
    /// action.
    /// </summary>
    void ReadArguments(VarStore args)
    {
        CityUID = args.GetString(CityArgument);
        bMainCity = args.GetBool(IsMainCityArgument);
        vStartCameraPos = args.GetVector3(CameraArgument);
        var size = new Vector2(Screen.Width, Screen.Height) / MainCityScene.PixelsPerUnit;
        mCameraRect = new(vStartCameraPos.X - size.X / 2, vStartCameraPos.Y - size.Y / 2, size.X, size.Y);
        var count = args.GetCount();
        mLoadSceneCompleteAction =
            count > ArrivalActionArgument ? args.GetDelegate(ArrivalActionArgument) as OnNextEnterFrameDelegate : null;
        mLoadSceneCompleteActionVar = VarStore.CreateVarStore();
        if (count > ArrivalActionArgument)
            mLoadSceneCompleteActionVar.Append(args, ArrivalActionArgument + 1, count);
    }

    /// <summary>
    /// Reloads the city after its style has changed, because that needs other pictures. This goes to the world map, and
    /// from there to the main city.
    /// </summary>
    void InnerCityStyle()
    {
        var mainCity = API.Role.MainCityPos;
        API.CommonUI.GotoWorldScene(mainCity.x, mainCity.y, static _ =>
            API.CommonUI.GotoCityScene(API.Role.MainCityUID, MainCity: true, Vector3.Zero)
        );
    }

    /// <summary>
    /// Leaves a branch city when the player gives it up or loses it. Does nothing for the main city.
    /// </summary>
    void LeaveLostCity(RecordMode change, City? city)
    {
        if (!bMainCity && change == RecordMode.REMOVE && city?.strUID == CityUID)
            LeaveLostCity();
    }

    /// <summary>
    /// Leaves a branch city that the player no longer has. While the clouds were moving, the player couldn't leave it.
    /// </summary>
    void LeaveIfLost()
    {
        // After a reconnect, the list is empty until the server has sent it again.
        if (
            !bMainCity
            && API.DataService.Running<CityInfoService>()?.CityList is { Count: > 0 } cities
            && !cities.Exists(city => city.strUID == CityUID)
        )
            LeaveLostCity();
    }

    void LeaveLostCity()
    {
        API.CommonUI.ShowSystemText(API.Text.GetSysString("UICityLost"));
        API.NextFrame.Next(EnterWoldScene);
    }

    void EnterWoldScene(VarStore? varStore)
    {
        var mainCity = API.Role.MainCityPos;
        API.CommonUI.GotoWorldScene(mainCity.x, mainCity.y);
    }

    // ---------- closing

    static void ClosePanles()
    {
        API.UIService.Close(typeof(MainCityPanelService));
        if (API.UIService.StateRunning<MainPanelService>())
            API.UIService.Stop<MainPanelService>();
        API.UIService.Close(typeof(HeadInfoPanelService));
        API.UIService.Close(typeof(BuildFunctionPanelService));
    }

    /// <summary>Sends <see cref="EventDefine.Scene_Switch_Result"/>.</summary>
    /// <param name="result">False even after a normal start. The game's design fixes that it is only true when the city
    /// can't be loaded because its data service isn't running.</param>
    static void ReportResult(bool result) =>
        API.Event.Send(EventDefine.Scene_Switch_Result, VarStores.Of(SceneType.MainCityScene, result));

    // ---------- positions for flying effects

    /// <summary>Returns a building's position in the scene, or null if there is no building with this ID.</summary>
    public Vector3? GetBuildingPosition(int buildingId) => buildingHelper.GetBuildUnit(buildingId)?.Transform.Position;

    /// <summary>Returns the position of a person in the city, or null if they aren't there.</summary>
    /// <param name="script">The kind of person, as in the column Script of their table.</param>
    public Vector3? GetPathingPosition(string script, int id) =>
        SceneHelper.GetPathingObject(script, id)?.Transform.Position;

    // ---------- not in use

    /// <summary>Data that another scene can pass to the city.</summary>
    public object? customData { get; private set; }
}
