namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The manager that switches between the scenes. To change the scene, send Scene_Switch with its <see
/// cref="SceneType"/> as first value, followed by the arguments for that scene.
/// </summary>
public sealed class SceneManager
{
    /// <summary>The reason for opening the role creation.</summary>
    public enum CreateSceneType
    {
        None = -1,

        /// <summary>The account has no role yet, so the player names one.</summary>
        NoCreateRole,

        /// <summary>
        /// The player must join an old nation, or choose a province if this world has no old nations.
        /// </summary>
        JoinCountry,

        /// <summary>Not in use: a second way to let the player join an old nation.</summary>
        JoinCountry2,

        /// <summary>The role exists, but the player must choose a province for their first city.</summary>
        AlreadyCreateRole,

        /// <summary>The player has lost their last city, and needs a new place for it.</summary>
        CityMove,

        /// <summary>The player chooses a province again, for example after giving up the main city's place.</summary>
        Reborn,
    }

    public SceneType CurSceneType { get; private set; }
    public SceneType PrevSceneType { get; private set; }

    /// <summary>Whether the current scene is closing, with all its windows. The next one isn't open yet.</summary>
    public bool IsLeaving => CurSceneType != SceneType.None && CurSceneType == PrevSceneType;

    public void Init()
    {
        API.Connect.Init();
        API.Recived.Init();
        API.UIService.Init();
        API.DataService.Init();
        API.SceneService.Init();
        API.Event.Add(EventDefine.Scene_Switch, OnSwitchScene);
    }

    void OnSwitchScene(ObjectEvent e)
    {
        if (e.data is not { } varStore)
            return;
        var target = varStore.Get<SceneType>();
        LogHelper.LogWarning("SceneManager::OnSwitchScene The current scene = ", target);
        if (target == CurSceneType)
        {
            LogHelper.LogWarning("SceneManager::OnSwitchScene The current scene is already type = ", target);
            return;
        }
        PrevSceneType = CurSceneType;
        Leave(CurSceneType);
        CurSceneType = target;
        Enter(target, varStore);
        Helper.Sdk.Track.MobileTrackCrashSetSceneId(target.ToString());
        LogHelper.LogWarning("SceneManager::OnSwitchScene The prev scene = ", PrevSceneType);
    }

    void Leave(SceneType scene)
    {
        if (scene == SceneType.None)
            return;
        if (scene == SceneType.LoginScene)
            API.DataService.LoginOpen();
        // The scene's own service is the only one here.
        StopServices(API.SceneService);
        LeaveScene();
    }

    void Enter(SceneType scene, VarStore varStore)
    {
        switch (scene)
        {
            case SceneType.LoginScene:
                if (PrevSceneType != SceneType.None)
                    ResetGame();
                API.SceneService.Open<LoginSceneService>();
                API.CommonUI.OnSceneLoading();
                break;
            case SceneType.MainScene:
                API.SceneService.Open<WorldSceneService>(varStore);
                break;
            case SceneType.FightScene:
                API.SceneService.Open<FightSceneService>(varStore);
                break;
            case SceneType.CreatScene:
                API.CommonUI.OnSceneLoading();
                API.SceneService.Open<CreatePowerSceneService>(varStore);
                break;
            case SceneType.MainCityScene:
                API.GlobalPool.ReloadEntryCity();
                API.SceneService.Open<MainCitySceneService>(varStore);
                break;
        }
    }

    /// <summary>Cleans up after a scene: closes its windows and releases images that are no longer needed.</summary>
    public void LeaveScene()
    {
        StopServices(API.UIService);
        // An explanation that was opened from one of these windows would cover the next scene.
        API.CommonUI.CloseBigMsgBox();
        AtlasManager.Instance.ClearImageAtlas();
        API.GlobalPool.DestroyImgs();
        Helper.Asset.UnloadUnusedAssets();
        Helper.GUI.ResetDeep();
    }

    /// <summary>Drops all data of the player who was logged in.</summary>
    public void ResetGame()
    {
        API.MapTools.CoverWithFog();
        API.MapTools.Destroy();
        API.DataService.LoginClose();
        Helper.Net.Reset();
        API.Connect.Reset();
        API.Recived.Reset();
        StopServices(API.UIService);
        // Cached panels still show the data of the previous player.
        Helper.GUI.uIMapPool?.Clear();
        StopServices(API.SceneService);
        API.DataService.CloseEntryService();
        API.DataService.ResetAllService();
        API.Role.Destroy();
        API.Buff.Reset();
        API.Chat.Rest();
        API.GameFunc.Reset();
        API.Serial.Destroy();
        AtlasManager.Instance.ResetAtlasDic();
        LocalPathDefine.Reset();
    }

    public void Destory()
    {
        CurSceneType = SceneType.None;
        API.Connect.Clear();
        API.Recived.Clear();
        StopServices(API.UIService);
        StopServices(API.SceneService);
        StopServices(API.DataService);
        AtlasManager.Instance.ClearAtlasDic();
        API.Event.Remove(EventDefine.Scene_Switch, OnSwitchScene);
        Helper.Asset.UnloadUnusedAssets();
    }

    /// <summary>
    /// Returns to the login scene. In the editions for phones, which the usual desktop program also uses, it asks the
    /// platform SDK to log the player out, without waiting for the answer.
    /// </summary>
    public void GoBackLogin()
    {
        if (LaunchInfo.bIPhone || LaunchInfo.bAndroid)
            Helper.Sdk.Login.ChannelDoLogout(flag: 0, UnikitLogOut);
        SwitchTo(SceneType.LoginScene);
    }

    /// <summary>
    /// Returns to the login scene, unless the result is empty. Called when the platform SDK has logged the player out,
    /// for example because they changed accounts in its own windows.
    /// </summary>
    public void UnikitLogOut(string result, string msg)
    {
        LogHelper.LogWarning("SceneManager::UnikitLogOut result = ", result, " msg = ", msg);
        if (!string.IsNullOrEmpty(result))
            SwitchTo(SceneType.LoginScene);
    }

    static void SwitchTo(SceneType scene)
    {
        var varStore = VarStore.CreateVarStore();
        varStore.AddInt((int)scene);
        API.Event.Send(EventDefine.Scene_Switch, varStore);
    }

    static void StopServices(ServiceBaseManager services)
    {
        services.StopAllService();
        services.DestroyAllService();
    }
}
