namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that shows tips one after the other. It releases its panel after a minute without tips.
/// </summary>
public sealed class SystemTipsPanelService : BaseService, IDelayDestroy
{
    /// <summary>A tip that waits to be shown.</summary>
    readonly record struct TypeConntext(SystemType type, string Conntext);

    const string TimerKey = "SYSTEMTEXT_TRYTO_PLAY";
    const float RetrySeconds = 0.3f;
    const int KeepSeconds = 60;

    /// <summary>
    /// The number of sorting orders by which the tips lie above their usual position. This puts them above the message
    /// dialogs.
    /// </summary>
    const int OrdersAboveUsual = 3;

    readonly List<TypeConntext> mCacheList = [];
    ServiceDelayAction? serviceDelayAction;
    SystemTipsPanel? mPanel;

    /// <summary>Whether the service was destroyed.</summary>
    public bool Destroied { get; private set; }

    protected override void OnCreate() => serviceDelayAction = new(this, KeepSeconds);

    protected override void OnStart(VarStore? varStore)
    {
        mPanel = Helper.GUI.ShowPanelHighest<SystemTipsPanel>();
        ListenTo(mPanel, DispatchEventDefine.PANELEVENT_START, _ => OnPanelStart());
        ListenTo(mPanel, DispatchEventDefine.PANELEVENT_SHOW, _ => OnPanelShowHandler());
        ListenTo(mPanel, SystemTipsPanel.CANPLAYNEXT, _ => PlayNextHandler());
        Helper.Timer.CreateRepeatTimer(TimerKey, RetrySeconds, _ => TryToPlay());
    }

    /// <param name="ServerMsg">Whether the server sent the text. Such a text is shown again even if it is still
    /// visible. A text of the client only stays visible for longer.</param>
    public void ShowSystemText(string content, SystemType type, bool ServerMsg)
    {
        ShowPanel();
        if (!ServerMsg && mPanel?.Renew(content, type) == true)
            return;
        if (mPanel?.CanPlay == true && mPanel.Play(type, content))
            serviceDelayAction?.Reset();
        else
            CacheSystemText(content, type, ServerMsg);
    }

    /// <summary>
    /// Lets a tip wait until there is room for it. A tip that is already waiting or visible is skipped.
    /// </summary>
    /// <param name="ServerMsg">Whether the server sent the text. Such texts are never skipped as duplicates.</param>
    public void CacheSystemText(string content, SystemType type, bool ServerMsg)
    {
        var isNew = !Exist(content, type) && mPanel?.Exist(content, type) != true;
        if (ServerMsg ? mPanel is not null : isNew)
            mCacheList.Add(new(type, content));
    }

    /// <summary>Returns whether this tip is waiting to be shown.</summary>
    public bool Exist(string content, SystemType type) => mCacheList.Contains(new(type, content));

    /// <summary>Shows the next waiting tip, if there is room for it.</summary>
    public void TryToPlay()
    {
        mPanel?.PositionLines();
        if (mCacheList.Count == 0 || mPanel?.Play(mCacheList[0].type, mCacheList[0].Conntext) != true)
            return;
        mCacheList.RemoveAt(0);
        ShowPanel();
        serviceDelayAction?.Reset();
    }

    protected override void OnStop()
    {
        Helper.Timer.DestroyTimer(TimerKey);
        serviceDelayAction?.Destroy();
        Helper.GUI.DestroyPanel<SystemTipsPanel>();
        mPanel = null;
    }

    protected override void OnDestroy()
    {
        mCacheList.Clear();
        Destroied = true;
    }

    /// <summary>Called when there have been no tips for a while. Stops the service.</summary>
    public void DelayDestroy() => Stop();

    /// <summary>Shows the panel again, which is hidden while there are no tips.</summary>
    void ShowPanel()
    {
        if (mPanel is { UIPrefab: not null } && !mPanel.IsShow())
            mPanel.OnShow(null);
    }

    void OnPanelStart() => mPanel!.Deep += OrdersAboveUsual;

    void OnPanelShowHandler()
    {
        if (mPanel?.CanPlay == true)
            TryToPlay();
    }

    void PlayNextHandler()
    {
        if (mPanel is null)
            return;
        if (mPanel.CanPlay)
            TryToPlay();
        if (mCacheList.Count > 0 || mPanel.PlayingCount > 0)
            return;
        mPanel.OnHide();
        serviceDelayAction?.Start();
    }
}
