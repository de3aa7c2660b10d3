namespace Ordovan.GameLogic.Service;

/// <summary>Covers the screen while the game waits for something without a known progress.</summary>
public sealed class SystemWaitPanelService : BaseService
{
    /// <summary>A request to cover the screen, with the time after which the waiting is given up.</summary>
    readonly record struct Wait(int Seconds, SystemWaitPanel.PANEL_TYPE Kind, string Tips, Action? TimeOut);

    SystemWaitPanel? mPanel;

    /// <summary>The last request, until the panel shows it. The panel may still be loading.</summary>
    Wait? pendingWait;

    bool PanelIsShow;

    public bool IsShow => mPanel?.IsShow() == true;

    protected override void OnStart(VarStore? varStore)
    {
        mPanel = Helper.GUI.ShowPanelHighest<SystemWaitPanel>();
        ListenTo(mPanel, SystemWaitPanel.EVENT_TIME_OVER, StopService);
        ListenTo(mPanel, DispatchEventDefine.PANELEVENT_SHOW, _ => OnPanelShowHandler());
    }

    void StopService(VarStore? _) => Stop();

    /// <summary>Shows the panel that covers the screen, or updates it if it is already shown.</summary>
    /// <param name="iTime">The timeout in seconds.</param>
    public void SetWaitPanel(int iTime, SystemWaitPanel.PANEL_TYPE ePanelType, string strTips, Action? fnTimeOut)
    {
        pendingWait = new(iTime, ePanelType, strTips, fnTimeOut);
        if (!PanelIsShow)
            return;
        // Show the panel again if it has hidden itself after a timeout.
        if (!IsShow)
            mPanel!.OnShow(null);
        else
            Apply();
    }

    public void RestartTimeout() => mPanel?.RestartTimeout();

    protected override void OnStop()
    {
        Helper.GUI.DestroyPanel<SystemWaitPanel>();
        mPanel = null;
        pendingWait = null;
        PanelIsShow = false;
    }

    void OnPanelShowHandler()
    {
        PanelIsShow = true;
        Apply();
    }

    void Apply()
    {
        if (pendingWait is { } wait)
            mPanel!.SetWaitPanel(wait.Seconds, wait.Kind, wait.Tips, wait.TimeOut);
        pendingWait = null;
    }
}
