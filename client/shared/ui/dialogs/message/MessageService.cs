namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of a message dialog. Requests that arrive while the dialog is still loading are kept, but only the last
/// one is shown. A closed dialog stays loaded for a minute.
/// </summary>
public abstract class MessageService<TPanel> : BaseService, IDelayDestroy
    where TPanel : MessageDialog, new()
{
    const int KeepSeconds = 60;

    /// <summary>
    /// Lifts the dialog above the waiting and loading panels, because its message may explain why they don't end.
    /// </summary>
    const int Above = 2;

    VarStore? mCache;
    ServiceDelayAction? serviceDelayAction;
    TPanel? mPanel;
    bool bstart;

    public bool Destroied { get; private set; }

    public override bool Create()
    {
        if (!base.Create())
            return false;
        serviceDelayAction = new(this, KeepSeconds);
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        mPanel = Helper.GUI.ShowPanelHighest<TPanel>(varStore);
        ListenTo(mPanel, DispatchEventDefine.PANELEVENT_START, _ => OnPaneStartHandler());
        ListenTo(mPanel, DispatchEventDefine.UIEVENT_CLOSE, _ => OnPanelCloseHandler());
        return true;
    }

    protected void ShowMsgPanel(VarStore request)
    {
        if (mPanel is null || request.GetString(0).Length == 0)
            return;
        if (!bstart)
        {
            mCache = request;
            return;
        }
        if (!mPanel.IsShow())
            mPanel.OnShow(null);
        mPanel.UpdatePanel(request);
        serviceDelayAction?.Reset();
    }

    protected static VarStore Request(
        string text,
        MessageBoxType type,
        MessageDialog.MsgOkCallBack? okCall,
        VarStore? okParams,
        MessageDialog.MsgOkCallBack? cancelCall,
        VarStore? cancelParams,
        string confrContent,
        string cancelContent,
        string titleContent
    )
    {
        var request = VarStore.CreateVarStore();
        request.AddString(text);
        request.AddInt((int)type);
        request.AddDelegate(okCall);
        request.AddObject(okParams);
        request.AddDelegate(cancelCall);
        request.AddObject(cancelParams);
        request.AddString(confrContent);
        request.AddString(cancelContent);
        request.AddString(titleContent);
        return request;
    }

    /// <summary>Handles the back key. Returns false when no dialog is open.</summary>
    public bool Back()
    {
        if (!bstart || mPanel?.IsShow() != true)
            return false;
        mPanel.Back();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        Helper.GUI.DestroyPanel<TPanel>();
        mPanel = null;
        mCache = null;
        bstart = false;
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
            return false;
        serviceDelayAction?.Destroy();
        return Destroied = true;
    }

    public void DelayDestroy() => Stop();

    void OnPaneStartHandler()
    {
        bstart = true;
        mPanel!.Deep += Above;
        if (mCache is not null)
            ShowMsgPanel(mCache);
        mCache = null;
    }

    void OnPanelCloseHandler()
    {
        serviceDelayAction?.Start();
        mPanel?.OnHide();
    }
}
