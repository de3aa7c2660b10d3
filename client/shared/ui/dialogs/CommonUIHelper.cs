using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The dialogs and overlays that exist once for the whole game. They have their own registry, so opening and closing
/// other windows never affects them. Each starts when it is first used.
/// </summary>
public sealed partial class CommonUIHelper
{
    readonly UIServiceManager CommonUIService = new();
    readonly List<Type> createdServices = [];

    public SystemBroadCastPanelService? SystemBroadCast { get; set; }
    public MessagePanelService? MessageBox { get; set; }
    public BigMessagePanelService? BigMessageBox { get; set; }
    public LogTipPanelService? LogTip { get; set; }
    public LoadingPanelService? Loading { get; set; }
    public SystemWaitPanelService? SystemWait { get; set; }
    public RewardPanelService? Award { get; set; }
    public WorldTreasureRewardPanelService? WorldTreasureAward { get; set; }
    public SystemTipsPanelService? SystemTips { get; set; }
    public WorldScenePanelService? WorldSceneUI { get; set; }
    public RecordPanelService? Record { get; set; }
    public GotMailPanelService? GotMail { get; set; }
    public UISelPanelService? UISelPanelSvr { get; set; }
    public CloudLoadingService? CloudLoading { get; set; }

    /// <summary>
    /// Creates the services. Called before the updater does anything else, because it may have to show a question.
    /// </summary>
    public void Init()
    {
        SystemBroadCast = Create<SystemBroadCastPanelService>();
        MessageBox = Create<MessagePanelService>();
        BigMessageBox = Create<BigMessagePanelService>();
        LogTip = Create<LogTipPanelService>();
        Loading = Create<LoadingPanelService>();
        SystemWait = Create<SystemWaitPanelService>();
        Award = Create<RewardPanelService>();
        WorldTreasureAward = Create<WorldTreasureRewardPanelService>();
        SystemTips = Create<SystemTipsPanelService>();
        WorldSceneUI = Create<WorldScenePanelService>();
        Record = Create<RecordPanelService>();
        GotMail = Create<GotMailPanelService>();
        UISelPanelSvr = Create<UISelPanelService>();
    }

    /// <summary>Creates the service for scene transitions, after the first scene has been requested.</summary>
    public void InitDelayService() => CloudLoading = Create<CloudLoadingService>();

    /// <summary>
    /// Stops the dialogs and overlays that could cover the login screen. They start again when they are used.
    /// </summary>
    public void Reset() =>
        ForEachOwnService(service =>
        {
            if (CommonUIService.StateRunning(service))
                CommonUIService.Stop(service);
        });

    /// <summary>
    /// Closes the services before a restart. The references stay valid, but the services no longer do anything.
    /// </summary>
    public void Close() => ForEachOwnService(CommonUIService.Close);

    /// <summary>
    /// Handles the back key while a message, a scene transition or a waiting screen covers the windows. Returns false
    /// if there is none.
    /// </summary>
    public bool Back()
    {
        if (BigMessageBox?.Back() == true || MessageBox?.Back() == true)
            return true;
        if (CloudLoading?.CloudState == true || Loading?.IsShow == true)
            return true;
        if (SystemWait?.IsShow != true)
            return false;
        // Let the player quit instead of waiting for a server that may never answer.
        API.Exit();
        return true;
    }

    /// <summary>
    /// Runs an action for each service, except for that of <see cref="WorldSceneUI"/>, because the world map clears it
    /// itself.
    /// </summary>
    void ForEachOwnService(Action<Type> act)
    {
        foreach (var service in createdServices)
            if (service != typeof(WorldScenePanelService))
                act(service);
    }

    T? Create<T>()
        where T : BaseService
    {
        CommonUIService.Create<T>();
        createdServices.Add(typeof(T));
        return CommonUIService.Get<T>();
    }

    /// <summary>Starts the service if it is stopped. Returns whether it is running.</summary>
    static bool EnsureRunning([NotNullWhen(true)] BaseService? service)
    {
        if (service?.Status == ServiceBaseManager.Stoped)
            service.Start(null);
        return service?.Status == ServiceBaseManager.Running;
    }
}
