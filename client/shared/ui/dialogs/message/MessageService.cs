namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of a message dialog. If several requests arrive while the dialog is still loading, only the last one is
/// shown. A closed dialog stays loaded for a minute.
/// </summary>
public abstract class MessageService<TPanel> : BaseService, IDelayDestroy
    where TPanel : MessageDialog, new()
{
    const int KeepSeconds = 60;

    /// <summary>
    /// The number of sorting orders by which the dialog lies above its usual position. This puts it above the waiting
    /// and loading panels, because its message may explain why they don't end.
    /// </summary>
    const int OrdersAboveUsual = 2;

    MessageRequest? mCache;
    ServiceDelayAction? serviceDelayAction;
    TPanel? mPanel;
    bool bstart;

    /// <summary>Whether the current message is one that others can't replace.</summary>
    bool mustBeRead;

    /// <summary>Whether the service was destroyed.</summary>
    public bool Destroied { get; private set; }

    protected override void OnCreate() => serviceDelayAction = new(this, KeepSeconds);

    protected override void OnStart(VarStore? varStore)
    {
        mPanel = Helper.GUI.ShowPanelHighest<TPanel>(varStore);
        ListenTo(mPanel, DispatchEventDefine.PANELEVENT_START, _ => OnPaneStartHandler());
        ListenTo(mPanel, DispatchEventDefine.UIEVENT_CLOSE, _ => OnPanelCloseHandler());
    }

    /// <summary>
    /// Shows a message, or stores it until the dialog has been loaded. An empty one is ignored, and so are all others
    /// while the player must read the current one. Returns whether the message was accepted.
    /// </summary>
    public bool ShowMsgPanel(MessageRequest request)
    {
        if (mPanel is null || request.Text.Length == 0 || mustBeRead && !request.MustBeRead)
            return false;
        mustBeRead = request.MustBeRead;
        if (!bstart)
        {
            mCache = request;
            return true;
        }
        if (!mPanel.IsShow())
            mPanel.OnShow(null);
        mPanel.UpdatePanel(request);
        serviceDelayAction?.Reset();
        return true;
    }

    /// <summary>Handles the back key. Returns false when no dialog is open.</summary>
    public bool Back()
    {
        if (!bstart || mPanel?.IsShow() != true)
            return false;
        mPanel.Back();
        return true;
    }

    protected override void OnStop()
    {
        Helper.GUI.DestroyPanel<TPanel>();
        mPanel = null;
        mCache = null;
        bstart = mustBeRead = false;
    }

    protected override void OnDestroy()
    {
        serviceDelayAction?.Destroy();
        Destroied = true;
    }

    /// <summary>Called when the dialog has been closed for a while. Stops the service.</summary>
    public void DelayDestroy() => Stop();

    void OnPaneStartHandler()
    {
        bstart = true;
        mPanel!.Deep += OrdersAboveUsual;
        if (mCache is not null)
            ShowMsgPanel(mCache);
        mCache = null;
    }

    void OnPanelCloseHandler()
    {
        mustBeRead = false;
        serviceDelayAction?.Start();
        mPanel?.OnHide();
    }
}
