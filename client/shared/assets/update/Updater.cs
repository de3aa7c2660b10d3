namespace Ordovan.GameLogic.Guide;

/// <summary>
/// The third stage of the start. It loads the remote configuration, the patch, texts and tables, and then the login
/// scene. Each step starts the next one. Meanwhile the player sees <see cref="GuideUI"/>.
/// </summary>
public sealed partial class Updater : Component
{
    ConfigUpdater configUpdater = null!;

    protected override void WhenCreated() => configUpdater = Owner.Add<ConfigUpdater>();

    protected override void WhenStarted()
    {
        LogHelper.LogWarning("Updater  Start");
        API.CommonUI.Init();
        GameDataCollection.Instance.StartCollect(DataCollectionEvent.resource_update);
        configUpdater.LoadUpadaterConfigFile(OnGameConfigLoadCallback);
    }

    void OnGameConfigLoadCallback()
    {
        InitMobileSDK();
        ResourceDefine.InitAllPath();
        CheckResUpdate(bDomainAddress: true);
    }

    /// <summary>Loads the game's data after the patch has been installed or skipped.</summary>
    void LoadGameData() => BundleHelper.LoadResourceConfig(() => new GameDataInit().Init(OnCompleteGameDataInit));

    public void OnCompleteGameDataInit()
    {
        var steps = GameDataCollection.Instance;
        steps.EndCollect(DataCollectionEvent.resource_update, result: true);
        steps.EndCollect(DataCollectionEvent.resource_load, result: true);
        LogHelper.LogWarning("Updater  OnCompleteGameDataInit");
        CheckUpdateUtils.OfferNewProgram();
        Helper.GUI.SetPrefabPath(ResourceDefine.UIPath);
        API.Scene.Init();
        API.GameFunc.Init();
        GuideUI.Instance.Hide();
        var login = VarStore.CreateVarStore();
        login.AddInt((int)SceneType.LoginScene);
        API.Event.Send(EventDefine.Scene_Switch, login);
        DestroyNow(Owner);
        API.CommonUI.InitDelayService();
    }

    /// <summary>
    /// The steps whose measurement begins here, at the start of the platform SDK. Some of them begin again later.
    /// </summary>
    static readonly DataCollectionEvent[] measuredSteps =
    [
        DataCollectionEvent.enter_forward,
        DataCollectionEvent.enter_back,
        DataCollectionEvent.activation,
        DataCollectionEvent.game_launch,
        DataCollectionEvent.resource_load,
        DataCollectionEvent.create_role,
        DataCollectionEvent.login,
        DataCollectionEvent.enter_game,
        DataCollectionEvent.quit_game,
        DataCollectionEvent.offline,
        DataCollectionEvent.register,
    ];

    static void InitMobileSDK()
    {
        var sdk = Helper.Sdk;
        sdk.InitSdk.InitPlatformSDKEnvironment(
            LaunchInfo.MessageName,
            Config.appid,
            Config.appkey,
            Config.gameId,
            Config.mediaId ?? "",
            Config.ChannelID,
            Config.debugModel
        );
        StartTracking(sdk);
        StartMeasuring();
        sdk.Aided.StartRemotePushService(Config.pushServiceKey, Config.pushServiceIP, Config.pushServicePOST);
        sdk.Abroad.InitFacebookShare();
    }

    /// <summary>Starts the SDK's tracking and its crash reports.</summary>
    static void StartTracking(SdkHelper sdk)
    {
        var dumpUrl = LaunchInfo.bAndroid ? Config.NewDumpUrl_Android : Config.NewDumpUrl_IOS;
        sdk.Track.MobileTrackActionInit(Config.gameId, Config.ChannelID, dumpUrl, LaunchInfo.bAndroid);
        sdk.Track.MobileTrackEngineStart();
        sdk.Track.MobileTrackInitChannel();
        Config.SetDeviceCid(sdk.Aided.GetDeviceID());
        Config.SetDeviceIDFA(sdk.Aided.GetIDFA());
        sdk.Track.MobileTrackCrashInit(
            Config.errorLogUrl,
            Config.errorLogUrlId,
            Config.NativeErrorUrl,
            Config.gameId,
            Config.strChannelName,
            "",
            "",
            Config.ChannelID,
            enbaleSubmitPhoneNumber: false,
            "System.Log"
        );
    }

    /// <summary>Starts to measure how long the player's way into the game takes.</summary>
    static void StartMeasuring()
    {
        var steps = GameDataCollection.Instance;
        steps.DataCollect(GameNetData.ServerId, GameNetData.ServerIp, GameNetData.QuorlAccount, GameNetData.RoleName);
        foreach (var step in measuredSteps)
            steps.StartCollect(step);
        steps.EndCollect(DataCollectionEvent.activation, result: true);
        steps.EndCollect(DataCollectionEvent.enter_forward, result: true);
        steps.EndCollect(DataCollectionEvent.game_launch, result: true);
    }

    /// <summary>Returns a number with two decimals.</summary>
    static string GetSubFloat(float fVal) => fVal.ToString("#0.00", Language.Culture);
}
