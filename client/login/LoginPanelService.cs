namespace Ordovan.GameLogic.Service;

/// <summary>The service for the login screen. A login begins in <see cref="OnClickEnterGame"/>.</summary>
public sealed partial class LoginPanelService : WindowService<LoginPanel>
{
    /// <summary>The name of the timer that waits until the requested states of the servers have arrived.</summary>
    public const string STATE_SERVER_REFRESH_KEY = "StateServerRefreshKey";

    const float RefreshSeconds = 1;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.ApplicationPause_Change, OnApplicationHandler);
        // When a window above the login form closes, the form needs the keyboard again.
        Listen<string, int>(EventDefine.ServiceState_Change, (_, state) =>
        {
            if (state == ServiceBaseManager.Stoped)
                Shown?.FocusEmptyField();
        });
        if (LateAssets.Missing is not null)
            Helper.Timer.CreateRepeatTimer(PictureTimer, RefreshSeconds, _ => CheckMissingPictures());
        if (Config.strShowAppAdUrl is { Length: > 0 } advertisement)
            Helper.Sdk.Aided.ShowAdWebView(advertisement);
    }

    protected override LoginPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelLow<LoginPanel>(varStore);

    protected override void OnPanel(LoginPanel panel)
    {
        panel.On(LoginPanel.OnClickSysSetting, OnSystemClick);
        panel.On(LoginPanel.OnClickNotice, ClickNotice);
        panel.On(LoginPanel.OnClientEnterGame, OnClickEnterGame);
        panel.On<string, string>(LoginPanel.ChangeAccount, ChangeAccount);
        panel.On(LoginPanel.SwitchPlatformAccount, SwitchPlatformAccount);
    }

    protected override void OnStop()
    {
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        Helper.Timer.DestroyTimer(PictureTimer);
    }

    void OnSystemClick() => API.UIService.Open<SystemSettingPanelService>();

    void ClickNotice() => API.UIService.Open<BillboardPanelService>();

    // ---------- first start, while pictures are still being created

    const string PictureTimer = "LoginLatePictures";

    /// <summary>
    /// Whether the player has pressed the button, and is waiting until the pictures for the next screens exist.
    /// </summary>
    bool isWaitingForPictures;

    void CheckMissingPictures()
    {
        Shown?.ShowVersion();
        if (!isWaitingForPictures)
            return;
        if (LateAssets.NeededFor(MissingAssets.ForRole) is > 0 and var missingPictures)
        {
            API.CommonUI.OpenWaitPanel(
                SystemWaitPanel.WaitMaxTime,
                SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_MODAL,
                API.Text.GetUIString("LoginPanel_Drawing", missingPictures)
            );
            return;
        }
        API.CommonUI.CloseWaitPanel();
        CheckForUpdates();
    }

    // ---------- server states after the program was in the background

    void OnApplicationHandler(ObjectEvent e)
    {
        if (e.data?.Get<bool>() != false)
            return;
        Helper.Timer.CreateRepeatTimer(STATE_SERVER_REFRESH_KEY, RefreshSeconds, OnStateServerRefreshHandler);
        ServerStateManager.GetInstance().RequestServerState(() => { });
    }

    void OnStateServerRefreshHandler(VarStore? varStore)
    {
        if (!ServerStateManager.GetInstance().dataIsReady)
            return;
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        Shown?.UpdateServerState();
    }
}
