namespace Ordovan.GameLogic.Service;

/// <summary>Shows tips one after the other. After a minute without any it lets go of its panel.</summary>
public sealed class SystemTipsPanelService : BaseService, IDelayDestroy
{
    readonly record struct TypeConntext(SystemType type, string Conntext);

    const string TimerKey = "SYSTEMTEXT_TRYTO_PLAY";
    const float TryEvery = 0.3f;
    const int KeepSeconds = 60;
    /// <summary>Above every dialog.</summary>
    const int Above = 3;

    readonly List<TypeConntext> mCacheList = [];
    ServiceDelayAction? serviceDelayAction;
    SystemTipsPanel? mPanel;

    public bool Destroied { get; private set; }

    public override bool Create()
    {
        if (!base.Create()) return false;
        serviceDelayAction = new(this, KeepSeconds);
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        mPanel = Helper.GUI.ShowPanelHighest<SystemTipsPanel>();
        mPanel?.AddEventListener(DispatchEventDefine.PANELEVENT_START, OnPanelStart);
        mPanel?.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, OnPanelShowHandler);
        mPanel?.AddEventListener(SystemTipsPanel.CANPLAYNEXT, PlayNextHandler);
        Helper.Timer.CreateRepeatTimer(TimerKey, TryEvery, _ => TryToPlay());
        return true;
    }

    /// <param name="ServerMsg">The server may say the same thing twice; the client's own texts show once.</param>
    public void ShowSystemText(string content, SystemType type, bool ServerMsg)
    {
        Wake();
        if (!ServerMsg && mPanel?.Renew(content, type) == true) return;
        if (mPanel?.CanPlay == true && mPanel.Play(type, content)) serviceDelayAction?.Reset();
        else CacheSystemText(content, type, ServerMsg);
    }

    public void CacheSystemText(string content, SystemType type, bool ServerMsg)
    {
        if (ServerMsg ? mPanel is not null : !Exist(content, type) && mPanel?.Exist(content, type) != true) mCacheList.Add(new(type, content));
    }

    public bool Exist(string content, SystemType type) => mCacheList.Contains(new(type, content));

    public void TryToPlay()
    {
        mPanel?.Place();
        if (mCacheList.Count == 0 || mPanel?.Play(mCacheList[0].type, mCacheList[0].Conntext) != true) return;
        mCacheList.RemoveAt(0);
        Wake();
        serviceDelayAction?.Reset();
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mPanel?.RemoveEventListener(DispatchEventDefine.PANELEVENT_START, OnPanelStart);
        mPanel?.RemoveEventListener(DispatchEventDefine.PANELEVENT_SHOW, OnPanelShowHandler);
        mPanel?.RemoveEventListener(SystemTipsPanel.CANPLAYNEXT, PlayNextHandler);
        Helper.Timer.DestroyTimer(TimerKey);
        serviceDelayAction?.Destroy();
        Helper.GUI.DestroyPanel<SystemTipsPanel>();
        mPanel = null;
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mCacheList.Clear();
        return Destroied = true;
    }

    public void DelayDestroy() => Stop();

    /// <summary>Hidden while there is nothing to tell.</summary>
    void Wake()
    {
        if (mPanel is { UIPrefab: not null } && !mPanel.IsShow()) mPanel.OnShow(null);
    }

    void OnPanelStart(BubbleEventBase e) => mPanel!.Deep += Above;

    void OnPanelShowHandler(BubbleEventBase e)
    {
        if (mPanel?.CanPlay == true) TryToPlay();
    }

    void PlayNextHandler(BubbleEventBase e)
    {
        if (mPanel is null) return;
        if (mPanel.CanPlay) TryToPlay();
        if (mCacheList.Count > 0 || mPanel.PlayingCount > 0) return;
        mPanel.OnHide();
        serviceDelayAction?.Start();
    }
}
