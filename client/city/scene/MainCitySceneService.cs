using Ordovan.Logic.InnerCity.AI;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The city scene: fetches the city that it is opened for, and shows its ground, its buildings and its panels. From city to
/// city, and after a lost connection, only the content is built anew.
/// </summary>
public sealed class MainCitySceneService : BaseService
{
    const int MaxQueryCount = 3, FirstArgument = 1, CustomData = 4, CompleteAction = 5;
    /// <summary>In every city the castle stands on the first plot.</summary>
    const int CastlePlot = 1;
    const float PixelsPerUnit = 100;

    readonly CityBackground background = new();
    readonly CityHouses houses = new();
    LoaderQueue? mLoaderQueue;
    Routine? loading;
    OnNextEnterFrameDelegate? mLoadSceneCompleteAction;
    VarStore? mLoadSceneCompleteActionVar;
    Vector3 vStartCameraPos;
    Rect mCameraRect;
    int CurQueryCount;
    bool built;

    /// <summary>The city that is shown.</summary>
    public string CityUID { get; set; } = "";
    /// <summary>Else one of the player's branch cities.</summary>
    public bool bMainCity { get; set; }
    /// <summary>What the fight scene handed over.</summary>
    public object? customData { get; private set; }

    public BuildingHelper buildingHelper { get; } = new();
    public ScenePathingHelper SceneHelper { get; } = new();
    readonly NpcAIHelper npcAIHelper = new();
    readonly InnerCitySceneEffectHelper effectHelper = new();
    public MainCityDataService? DataService => API.DataService.Running<MainCityDataService>();

    /// <summary>The scene while it is open.</summary>
    public static MainCitySceneService? Shown => API.SceneService.Running<MainCitySceneService>();

    // ---------- life

    public override bool Create()
    {
        if (!base.Create()) return false;
        // The first scene that needs the pools fills them.
        if (!API.GlobalPool.CreateState) API.GlobalPool.Init();
        API.DataService.Open<MainCityDataService>();
        API.DataService.Open<TechnologyDataService>();
        Listen(EventDefine.Scene_Switch_C2C, ReLoadCity);
        Listen(EventDefine.CityRecord_Change, LeaveLostCity);
        Listen(EventDefine.BuildingRecord_Change, _ => Grow());
        Receive(SCBuildConstuct.Begun, OnReciveBuildConstructMsg);
        Follow(RolePropertyManager.INNERCITYSTYLE, InnerCityStyle);
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return Report(false);
        if (varStore is null || varStore.GetCount() == 0)
        {
            LogHelper.LogError("MainCitySceneService Start Faill !");
            return Report(false);
        }
        Read(varStore);
        customData = varStore.GetCount() > CustomData ? varStore.GetObject(CustomData) : null;
        if (CityUID.Length == 0)
        {
            LogHelper.LogError("CityUID is null ");
            return Report(false);
        }
        if (DataService is not { } data)
        {
            Report(true);
            return true;
        }
        for (CurQueryCount = 0; CurQueryCount < MaxQueryCount && !data.SetCityUID(CityUID, OnCityObjectCreatCommplete);)
            LogHelper.LogWarning("MainCityDataService SetCityUID  is Faild ", ++CurQueryCount);
        if (CurQueryCount == MaxQueryCount) API.NextFrame.Next(EnterWoldScene);
        Report(false);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        CurQueryCount = 0;
        CityUID = "";
        ClosePanles();
        API.UIService.Close(typeof(BuildSpeedUpPanelService));
        API.Sound.StopBGAndAmbSound();
        return true;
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

    /// <summary>After a lost connection the city is a new object, and much may have happened: all is built anew where the camera stands.</summary>
    public override bool Reset()
    {
        if (Status != ServiceBaseManager.Running) return false;
        return DataService is not { } data || data.AskAgain(CityUID, OnResetNainCityData);
    }

    void OnResetNainCityData(bool result)
    {
        if (!built) return;
        if (!result)
        {
            // It fell while the line was broken, so nobody told.
            if (!bMainCity && API.DataService.Running<CityInfoService>()?.CityList.Exists(city => city.strUID == CityUID) == false) LeaveLostCity();
            return;
        }
        vStartCameraPos = API.Camera.MainCityCamera?.Owner.Get<RtsCamera>()?.LookAt ?? vStartCameraPos;
        Rebuild();
    }

    // ---------- from the request to the shown city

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
        mLoaderQueue = new();
        // Large pictures are read in the background, while the clouds hide the change.
        foreach (var picture in CityBackground.Pictures(bMainCity, CityHouses.AgeOf(Castle))) mLoaderQueue.Add(new ResLoader(picture));
        mLoaderQueue.Add(loader);
        mLoaderQueue.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoadMainCitySceneComplete);
        mLoaderQueue.Start();
    }

    void OnLoadMainCitySceneComplete(BubbleEventBase e)
    {
        if (API.Scene.CurSceneType != SceneType.MainCityScene) return;
        mLoaderQueue?.RemoveEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoadMainCitySceneComplete);
        LoadScene(() =>
        {
            API.Event.Send(EventDefine.MainCitySceneServiceLoadCompleteEvent, VarStores.Of((int)API.Scene.CurSceneType));
            Arrived();
        });
    }

    /// <summary>Whoever brought the player here may have more to do.</summary>
    void Arrived()
    {
        if (mLoadSceneCompleteAction is { } action) API.NextFrame.Add(0, action, mLoadSceneCompleteActionVar);
        mLoadSceneCompleteAction = null;
    }

    /// <summary>Behind the clouds.</summary>
    void LoadScene(Action done) => loading = Portions.Run(Build(), () =>
    {
        done();
        API.CommonUI.PlayReverse();
        CityNotice.Show();
    });

    /// <summary>All that the city is made of, one step after the other.</summary>
    IEnumerable<bool> Build()
    {
        built = true;
        background.Load(bMainCity, CityHouses.AgeOf(Castle));
        Blend2Camera_Fog.Lay(API.Camera.MainCityCamera, SceneType.MainCityScene);
        API.UIService.OpenGround<MainPanelService>(VarStores.Of(true));
        yield return true;
        API.UIService.OpenGround<HeadInfoPanelService>();
        yield return true;
        API.UIService.OpenGround<MainCityPanelService>();
        FreshBounds();
        Control?.JumpTo(vStartCameraPos with { Z = 0 }, true);
        yield return true;
        buildingHelper.Init();
        foreach (var step in buildingHelper.CreatBuilding(mCameraRect)) yield return step;
        SceneHelper.Init(CityUID, bMainCity, mCameraRect);
        yield return true;
        SceneHelper.CreatChallengeNpc();
        SceneHelper.CreatOutVisual();
        yield return true;
        foreach (var step in houses.Show(bMainCity, Castle)) yield return step;
        foreach (var step in buildingHelper.LateCreat()) yield return step;
        npcAIHelper.Init(SceneHelper.Walkers);
        API.Sound.PlayBGAndAmbSound();
        effectHelper.Start();
    }

    /// <summary>Its level in the city that is shown.</summary>
    int Castle => DataService?.GetSBuildingInfo(CastlePlot)?.mBuildLevel ?? 1;

    /// <summary>More houses stand there with each level of the castle. What a new age needs is read in the background, as for the first one.</summary>
    void Grow()
    {
        if (!built || houses.Castle == 0 || houses.Castle == Castle) return;
        var pictures = new LoaderQueue();
        foreach (var picture in CityBackground.Pictures(bMainCity, CityHouses.AgeOf(Castle))) pictures.Add(new ResLoader(picture));
        pictures.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, _ =>
        {
            if (!built) return;
            background.Load(bMainCity, CityHouses.AgeOf(Castle));
            foreach (var step in houses.Show(bMainCity, Castle)) { }
        });
        pictures.Start();
    }

    /// <summary>The window, or the setting of how much is seen, has changed.</summary>
    public void FreshBounds()
    {
        Control?.ResetDistance();
        Control?.InitBounds();
    }

    public static RtsCameraControl? Control =>
        API.Camera.MainCityCamera?.Owner is { } camera ? camera.Get<RtsCameraControl>() ?? camera.Add<RtsCameraControl>() : null;

    void OnReciveBuildConstructMsg(VarStore args)
    {
        if (args.GetCount() > 4) API.Event.Send(EventDefine.CreatBuild, VarStores.Of(args.GetInt(3), args.GetInt(4)));
    }

    // ---------- from city to city

    void ReLoadCity(ObjectEvent e)
    {
        API.GlobalPool.ReloadEntryCity();
        if (e.data is not { } args || args.GetCount() == 0) return;
        var before = (CityUID, bMainCity, vStartCameraPos);
        Read(args);
        customData = null;
        if (CityUID.Length == 0) LogHelper.LogError("CityUID is null ");
        else if (DataService is { } data && data.SetCityUID(CityUID, result => { if (result) ReLoadMainCityData(); else Stay(); })) return;
        Stay();

        // The clouds must never stay closed over a city that does not come.
        void Stay()
        {
            (CityUID, bMainCity, vStartCameraPos) = before;
            mLoadSceneCompleteAction = null;
            API.CommonUI.PlayReverse();
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UICityNotFound"));
        }
    }

    /// <summary>Windows about the city that was left are of no use in the next one.</summary>
    void ReLoadMainCityData()
    {
        API.UIService.CloseAllNormalUI();
        Rebuild();
    }

    void Rebuild()
    {
        ClosePanles();
        UnLoadScene();
        API.NextFrame.Next(NextLoad);
    }

    /// <summary>The clouds open in any case; without any, the player sees the whole city in the next frame.</summary>
    void NextLoad(VarStore? varStore)
    {
        if (API.CommonUI.CloudLoading?.CloudState == true) LoadScene(Arrived);
        else
        {
            foreach (var _ in Build()) { }
            Arrived();
        }
    }

    void Read(VarStore args)
    {
        CityUID = args.GetString(FirstArgument);
        bMainCity = args.GetBool(FirstArgument + 1);
        vStartCameraPos = args.GetVector3(FirstArgument + 2);
        var size = new Vector2(Screen.Width, Screen.Height) / PixelsPerUnit;
        mCameraRect = new(vStartCameraPos.X - size.X / 2, vStartCameraPos.Y - size.Y / 2, size.X, size.Y);
        var count = args.GetCount();
        mLoadSceneCompleteAction = count > CompleteAction ? args.GetDelegate(CompleteAction) as OnNextEnterFrameDelegate : null;
        mLoadSceneCompleteActionVar = VarStore.CreateVarStore();
        if (count > CompleteAction) mLoadSceneCompleteActionVar.Append(args, CompleteAction + 1, count);
    }

    /// <summary>Another style needs other pictures: out to the map, and back in.</summary>
    void InnerCityStyle()
    {
        var place = API.Role.MainCityPos;
        API.CommonUI.GotoWorldScene(place.x, place.y, static _ => API.CommonUI.GotoCityScene(API.Role.MainCityUID, true, Vector3.Zero));
    }

    /// <summary>A branch city that was given up or taken is no place to stay. Of the main city's loss its lord hears by a window.</summary>
    void LeaveLostCity(ObjectEvent e)
    {
        if (bMainCity || e.data is not { } change || (RecordMode)change.GetInt(0) != RecordMode.REMOVE) return;
        if (change.GetObject(1) is City city && city.strUID == CityUID) LeaveLostCity();
    }

    void LeaveLostCity()
    {
        API.CommonUI.ShowSystemText(API.Text.GetSysString("UICityLost"));
        API.NextFrame.Next(EnterWoldScene);
    }

    void EnterWoldScene(VarStore? varStore)
    {
        var place = API.Role.MainCityPos;
        API.CommonUI.GotoWorldScene(place.x, place.y);
    }

    // ---------- the end

    static void ClosePanles()
    {
        API.UIService.Close(typeof(MainCityPanelService));
        if (API.UIService.StateRunning<MainPanelService>()) API.UIService.Stop<MainPanelService>();
        API.UIService.Close(typeof(HeadInfoPanelService));
        API.UIService.Close(typeof(BuildFunctionPanelService));
    }

    void UnLoadScene()
    {
        API.UpdateFrame.StopRoutine?.Invoke(loading);
        built = false;
        background.Unload();
        houses.Clear();
        effectHelper.Destroy();
        npcAIHelper.Destroy();
        SceneHelper.Destroy();
        buildingHelper.Destroy();
    }

    static bool Report(bool result)
    {
        API.Event.Send(EventDefine.Scene_Switch_Result, VarStores.Of((int)SceneType.MainCityScene, result));
        return false;
    }

    // ---------- for effects that fly through the city

    /// <summary>Where a building of the city stands in the world; null when there is none of that number.</summary>
    public Vector3? GetBuildingPosition(int buildingId) => buildingHelper.GetBuildUnit(buildingId)?.Transform.Position;
    /// <summary>Where a walker that a script put there stands.</summary>
    public Vector3? GetPathingPosition(string script, int id) => SceneHelper.GetPathingObject(script, id)?.Transform.Position;
}
