namespace Ordovan.GameLogic.Service;

/// <summary>
/// Announcements that run over the screen, one after the other: the more important ones first, equal ones as they came. After a minute
/// without any it lets go of its panel.
/// </summary>
public sealed class SystemBroadCastPanelService : BaseService, IDelayDestroy
{
    const int KeepSeconds = 60;

    readonly PriorityQueue<BroadCastInfo, (int, int)> waiting = new();
    ServiceDelayAction? serviceDelayAction;
    SystemBroadCastPanel? mPanel;
    int came;

    public bool Destroied { get; private set; }

    /// <summary>Only there is anybody who would read them.</summary>
    static bool IsHeard => API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene or SceneType.FightScene;

    public override bool Create()
    {
        if (!base.Create()) return false;
        serviceDelayAction = new(this, KeepSeconds);
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        mPanel = Helper.GUI.ShowPanelHigher<SystemBroadCastPanel>();
        mPanel?.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => TryPlay());
        mPanel?.AddEventListener(SystemBroadCastPanel.OnFinish, _ => TryPlay());
        return true;
    }

    public void PlayBroadCast(BroadCastInfo broadCast)
    {
        waiting.Enqueue(broadCast, (broadCast.Priority, came++));
        TryPlay();
    }

    void TryPlay()
    {
        if (mPanel is not { UIPrefab: not null, bRunning: false } panel) return;
        while (waiting.TryDequeue(out var next, out _))
        {
            if (!IsHeard) continue;
            serviceDelayAction?.Reset();
            panel.PlayBroadCast(next);
            return;
        }
        serviceDelayAction?.Start();
    }

    /// <summary>The player is on his way out of the world.</summary>
    public void OnSceneLoading()
    {
        mPanel?.Silence();
        if (Status == ServiceBaseManager.Running) serviceDelayAction?.Start();
    }

    public void DelayDestroy() => Stop();

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        serviceDelayAction?.Destroy();
        mPanel = null;
        Helper.GUI.DestroyPanel<SystemBroadCastPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Destroied = true;
        waiting.Clear();
        return true;
    }
}
