namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that hides changes of the scene behind clouds. The clouds close before the change, and open when the new
/// scene is ready. Requests are ignored while the clouds are moving.
/// </summary>
public sealed class CloudLoadingService : BaseService
{
    const string CloudsLayout = "EnterCityEffect";

    /// <summary>The clouds' depth: above nearly all windows, but below the loading progress and messages.</summary>
    const int CloudsOrder = Depth.Deep_Highest - 1;

    EnterCityEffect? enterCity;
    Routine? opening;

    /// <summary>Whether the clouds cover the screen.</summary>
    public bool CloudState { get; private set; }

    protected override void OnCreate() =>
        Helper.Asset.LoadAssetAsync(ResourceDefine.BuildModelPath + CloudsLayout, OnAssetLoadComplete);

    /// <summary>Whether a transition is in progress: the clouds are closing, closed or opening.</summary>
    public bool Travelling => CloudState || enterCity?.Playing == true;

    /// <summary>Closes the clouds and shows a city behind them.</summary>
    /// <param name="CameraPos">The position of the camera when the city appears.</param>
    public void GotoCityScene(
        string strCityUID,
        bool MainCity,
        Vector3 CameraPos,
        OnNextEnterFrameDelegate? action,
        VarStore? actionVar
    )
    {
        var request = CreateRequest(SceneType.MainCityScene);
        request.AddString(strCityUID);
        request.AddBool(MainCity);
        request.AddVector3(CameraPos);
        // The place of the city scene's custom data, which isn't in use. The action must come after it.
        request.AddObject(null);
        PlayForward(AddAction(request, action, actionVar));
    }

    public void GotoWorldScene(int PosX, int PosY, OnNextEnterFrameDelegate? action, VarStore? actionVar)
    {
        var request = CreateRequest(SceneType.MainScene);
        request.AddInt(PosX);
        request.AddInt(PosY);
        PlayForward(AddAction(request, action, actionVar));
    }

    public void GotoBattleScene(VarStore varStore) => PlayForward(varStore);

    /// <summary>Closes the clouds over the screen.</summary>
    /// <param name="varStore">The scene to show behind them, and its arguments.</param>
    public void PlayForward(VarStore? varStore) => enterCity?.PlayForward(varStore);

    /// <summary>Opens the clouds as soon as the scene behind them can be drawn.</summary>
    public void PlayReverse(VarStore? varStore = null)
    {
        API.UpdateFrame.StopRoutine?.Invoke(opening);
        opening = API.UpdateFrame.StartRoutine?.Invoke(GpuUploads.Uncover(Open));

        void Open()
        {
            // An earlier call can have opened the clouds in the meantime. Opening them again would block all clicks
            // for a moment, although the player sees no clouds.
            if (CloudState)
                enterCity?.PlayReverse(varStore);
        }
    }

    /// <summary>Cancels the transition when the player returns to the login.</summary>
    protected override void OnStop()
    {
        API.UpdateFrame.StopRoutine?.Invoke(opening);
        enterCity?.Clear();
        CloudState = GpuUploads.Covered = false;
    }

    protected override void OnDestroy()
    {
        enterCity?.Destroy();
        enterCity = null;
        CloudState = GpuUploads.Covered = false;
    }

    void OnAssetLoadComplete(object? asset, string fileName, VarStore? varStore)
    {
        if (
            asset is not SceneObject template
            || Status == ServiceBaseManager.Destroied
            || Helper.GUI.uiCamera is not { } camera
        )
            return;
        var clouds = EngineObject.Copy(template, camera.Transform);
        if (clouds.Get<Canvas>() is { } canvas)
        {
            canvas.Mode = CanvasMode.Camera;
            canvas.Camera = camera;
            canvas.SortingLayer = "Normal";
            canvas.SortingOrder = CloudsOrder;
        }
        enterCity = new(clouds);
        enterCity.Init();
        enterCity.On(EnterCityEffect.OnEffectPlayCompleteForward, () => CloudState = GpuUploads.Covered = true);
        enterCity.On(EnterCityEffect.OnEffectPlayCompleteForward, OnEffectPlayCompleteForward);
        enterCity.On(EnterCityEffect.OnEffectPlayCompleteReverse, OnEffectPlayCompleteReverse);
    }

    /// <summary>Starts to change the scene, because the clouds now cover the screen.</summary>
    void OnEffectPlayCompleteForward(VarStore request)
    {
        // If the player lost the last city while the clouds were closing, they are already choosing a new place for it.
        // Another scene would end that choice, and the player would have no city.
        if (API.Scene.CurSceneType == SceneType.CreatScene && !API.Role.IsMainCityExist)
        {
            PlayReverse();
            return;
        }
        // From one city to another, the scene stays open and shows the other city.
        var isToAnotherCity =
            request.GetInt(0) == (int)SceneType.MainCityScene && API.Scene.CurSceneType == SceneType.MainCityScene;
        API.Event.Send(isToAnotherCity ? EventDefine.Scene_Switch_C2C : EventDefine.Scene_Switch, request);
    }

    void OnEffectPlayCompleteReverse()
    {
        CloudState = false;
        API.Event.Send(EventDefine.OnEffectPlayCompleteReverse);
    }

    static VarStore CreateRequest(SceneType scene)
    {
        var request = VarStore.CreateVarStore();
        request.AddInt((int)scene);
        return request;
    }

    /// <summary>
    /// Adds the action and its arguments to the request. Without an action, the arguments are left out, because they
    /// wouldn't be read.
    /// </summary>
    static VarStore AddAction(VarStore request, OnNextEnterFrameDelegate? action, VarStore? actionVar)
    {
        if (action is null)
            return request;
        request.AddDelegate(action);
        if (actionVar is not null)
            request.Append(actionVar);
        return request;
    }
}
