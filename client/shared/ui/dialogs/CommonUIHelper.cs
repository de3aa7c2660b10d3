using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The one way to the dialogs and overlays that exist once for the whole game. They have a registry of their own: opening and
/// closing windows never touches them. Each starts at its first use.
/// </summary>
public sealed partial class CommonUIHelper
{
    readonly UIServiceManager CommonUIService = new();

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

    /// <summary>Before the update stage: it may already have to ask something.</summary>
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

    /// <summary>After the first scene was asked for.</summary>
    public void InitDelayService() => CloudLoading = Create<CloudLoadingService>();

    /// <summary>The player is back at the login screen: nothing of the game lies over it. Each starts again when it is used.</summary>
    public void Reset() => EachOwn(service =>
    {
        if (CommonUIService.StateRunning(service)) CommonUIService.Stop(service);
    });

    /// <summary>Before a restart. The references stay and lead to services that do nothing any more.</summary>
    public void Close() => EachOwn(CommonUIService.Close);

    /// <summary>The back key: what lies above the windows comes first. False when nothing does.</summary>
    public bool Back()
    {
        if (BigMessageBox?.Back() == true || MessageBox?.Back() == true) return true;
        if (CloudLoading?.CloudState == true || Loading?.IsShow == true) return true;
        if (SystemWait?.IsShow != true) return false;
        // Nobody has to wait for a server that never answers.
        API.Exit();
        return true;
    }

    /// <summary>The windows that this class keeps itself.</summary>
    static readonly Type[] own =
    [
        typeof(SystemBroadCastPanelService), typeof(BigMessagePanelService), typeof(MessagePanelService), typeof(LoadingPanelService),
        typeof(SystemWaitPanelService), typeof(RewardPanelService), typeof(CloudLoadingService), typeof(WorldTreasureRewardPanelService),
        typeof(SystemTipsPanelService), typeof(RecordPanelService), typeof(GotMailPanelService), typeof(LogTipPanelService),
        typeof(UISelPanelService),
    ];

    static void EachOwn(Action<Type> act)
    {
        foreach (var service in own) act(service);
    }

    T? Create<T>() where T : BaseService
    {
        CommonUIService.Create<T>();
        return CommonUIService.Get<T>();
    }

    /// <summary>Starts a service that sleeps; false when there is none or it refuses.</summary>
    static bool Ready([NotNullWhen(true)] BaseService? service)
    {
        if (service?.Status == ServiceBaseManager.Stoped) service.Start(null);
        return service?.Status == ServiceBaseManager.Running;
    }
}
