namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the login screen. It makes all checks between the button that enters the game and the connection to
/// the server. One of them looks for updates, so that players don't use old files.
/// </summary>
public sealed partial class LoginPanelService : BaseService
{
    /// <summary>The name of the timer that waits until the requested states of the servers have arrived.</summary>
    public const string STATE_SERVER_REFRESH_KEY = "StateServerRefreshKey";

    const float RefreshSeconds = 1;

    LoginPanel? panel;

    /// <summary>Whether a request to the update server is running.</summary>
    bool isChecking;

    protected override void OnStart(VarStore? varStore)
    {
        panel = Helper.GUI.ShowPanelLow<LoginPanel>(varStore);
        ListenTo(panel, LoginPanel.OnClickSysSetting, _ => OnSystemClick());
        ListenTo(panel, LoginPanel.OnClickNotice, _ => ClickNotice());
        ListenTo(panel, LoginPanel.OnClientEnterGame, _ => OnClickEnterGame());
        Listen(EventDefine.ApplicationPause_Change, OnApplicationHandler);
        // When a window above the login form closes, the form needs the keyboard again.
        Listen<string, int>(EventDefine.ServiceState_Change, (_, state) =>
        {
            if (state == ServiceBaseManager.Stoped)
                panel?.FocusEmptyField();
        });
        if (LateAssets.Missing is not null)
            Helper.Timer.CreateRepeatTimer(PictureTimer, RefreshSeconds, _ => CheckMissingPictures());
        if (Config.strShowAppAdUrl is { Length: > 0 } advertisement)
            Helper.Sdk.Aided.ShowAdWebView(advertisement);
    }

    protected override void OnStop()
    {
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        Helper.Timer.DestroyTimer(PictureTimer);
        Helper.GUI.HidePanel<LoginPanel>();
    }

    protected override void OnDestroy()
    {
        Helper.GUI.DestroyPanel<LoginPanel>();
        panel = null;
    }

    void OnSystemClick() => API.UIService.Open<SystemSettingPanelService>();

    void ClickNotice() => API.UIService.Open<BillboardPanelService>();

    // ---------- checks, in this order

    void OnClickEnterGame()
    {
        if (Config.bForeUpdate)
        {
            TellForcedUpdate();
            return;
        }
        if (LoginPanel.ComplainWithoutContract())
            return;
        var login = LoginDataManager.Instance;
        login.InsertLastLoginSvrId(login.strCurrentSvrID, login.strLastLoginSvrName);
        login.SaveAccountInfoByCookie();
        if (LaunchInfo.bWin && Config.bOpenFCM)
            API.UpdateFrame.StartRoutine?.Invoke(GetAid());
        else
            EnterGame();
    }

    /// <summary>
    /// Tells the player that the server no longer accepts this version. The button of the message opens the page with
    /// the new one.
    /// </summary>
    public static void TellForcedUpdate() =>
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("Force_Update_Desc"),
            okCall: _ => Host.OpenLink(Config.bForeUpdatePath),
            confrContent: "UIEnsure"
        );

    /// <summary>Looks for updates and then logs in. If pictures are still missing, it first waits for them.</summary>
    public void EnterGame()
    {
        if (isChecking)
            return;
        isWaitingForPictures = LateAssets.NeededFor(MissingAssets.ForRole) > 0;
        if (isWaitingForPictures)
        {
            CheckMissingPictures();
            return;
        }
        isChecking = true;
        API.CommonUI.OpenWaitPanel(SystemWaitPanel.WaitMaxTime, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        CheckUpdateUtils.AskForUpdates(offer =>
        {
            isChecking = false;
            if (Status != ServiceBaseManager.Running)
                return;
            API.CommonUI.CloseWaitPanel();
            if (offer is null)
                SureEnterGame();
            else
                offer(SureEnterGame);
        });
    }

    void SureEnterGame()
    {
        if (Status == ServiceBaseManager.Running)
            panel?.SureEnterGame();
    }

    // ---------- first start, while pictures are still being created

    const string PictureTimer = "LoginLatePictures";

    /// <summary>
    /// Whether the player has pressed the button, and is waiting until the pictures for the next screens exist.
    /// </summary>
    bool isWaitingForPictures;

    void CheckMissingPictures()
    {
        panel?.ShowVersion();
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
        EnterGame();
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
        panel?.UpdateServerState();
    }
}
