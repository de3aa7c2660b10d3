namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that shows announcements one after the other: the most important first, and equally important ones in
/// the order in which they came. After a minute without any, the panel is destroyed.
/// </summary>
public sealed class SystemBroadCastPanelService : BaseService, IDelayDestroy
{
    const int KeepSeconds = 60;

    /// <summary>
    /// The announcements that are waiting. They are sorted by priority, where a lower number is more important, and
    /// then by the time of their arrival.
    /// </summary>
    readonly PriorityQueue<BroadCastInfo, (int, int)> waitingBroadcasts = new();

    ServiceDelayAction? serviceDelayAction;
    SystemBroadCastPanel? mPanel;
    int broadcastCount;

    public bool Destroied { get; private set; }

    /// <summary>Whether the player is in a scene where announcements are shown.</summary>
    public static bool CanShowHere =>
        API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene or SceneType.FightScene;

    protected override void OnCreate() => serviceDelayAction = new(this, KeepSeconds);

    protected override void OnStart(VarStore? varStore)
    {
        mPanel = Helper.GUI.ShowPanelHigher<SystemBroadCastPanel>();
        ListenTo(mPanel, DispatchEventDefine.PANELEVENT_SHOW, _ => TryPlay());
        ListenTo(mPanel, SystemBroadCastPanel.OnFinish, _ => TryPlay());
    }

    public void PlayBroadCast(BroadCastInfo broadCast)
    {
        waitingBroadcasts.Enqueue(broadCast, (broadCast.Priority, broadcastCount++));
        TryPlay();
    }

    void TryPlay()
    {
        if (mPanel is not { UIPrefab: not null, bRunning: false } panel)
            return;
        while (waitingBroadcasts.TryDequeue(out var next, out _))
        {
            // Drop announcements that are still waiting in a scene that shows none.
            if (!CanShowHere)
                continue;
            serviceDelayAction?.Reset();
            panel.PlayBroadCast(next);
            return;
        }
        serviceDelayAction?.Start();
    }

    /// <summary>Stops the current announcement, because the player is leaving the scene.</summary>
    public void OnSceneLoading()
    {
        mPanel?.Silence();
        if (Status == ServiceBaseManager.Running)
            serviceDelayAction?.Start();
    }

    public void DelayDestroy() => Stop();

    protected override void OnStop()
    {
        serviceDelayAction?.Destroy();
        mPanel = null;
        Helper.GUI.DestroyPanel<SystemBroadCastPanel>();
    }

    protected override void OnDestroy()
    {
        Destroied = true;
        waitingBroadcasts.Clear();
    }
}
