namespace Ordovan.GameLogic.Service;

/// <summary>
/// The login window's service: everything that stands between its enter button and the connection. Updates come first, so that
/// nobody plays with old files.
/// </summary>
public sealed partial class LoginPanelService : BaseService
{
    public const string STATE_SERVER_REFRESH_KEY = "StateServerRefreshKey";

    const float RefreshSeconds = 1;

    LoginPanel? panel;
    /// <summary>The update server is being asked.</summary>
    bool isChecking;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        panel = Helper.GUI.ShowPanelLow<LoginPanel>(varStore);
        panel?.AddEventListener(LoginPanel.OnClickSysSetting, OnSystemClick);
        panel?.AddEventListener(LoginPanel.OnClickNotice, ClickNotice);
        panel?.AddEventListener(LoginPanel.OnClientEnterGame, OnClickEnterGame);
        Listen(EventDefine.ApplicationPause_Change, OnApplicationHandler);
        // A window that lay over the form had the keyboard.
        Listen(EventDefine.ServiceState_Change, e =>
        {
            if (e.data?.GetInt(1) == ServiceBaseManager.Stoped) panel?.GoOnTyping();
        });
        if (LateAssets.Missing is not null) Helper.Timer.CreateRepeatTimer(LateTimer, RefreshSeconds, _ => FollowLatePictures());
        if (Config.strShowAppAdUrl is { Length: > 0 } advertisement) Helper.Sdk.Aided.ShowAdWebView(advertisement);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        panel?.RemoveEventListener(LoginPanel.OnClickSysSetting, OnSystemClick);
        panel?.RemoveEventListener(LoginPanel.OnClickNotice, ClickNotice);
        panel?.RemoveEventListener(LoginPanel.OnClientEnterGame, OnClickEnterGame);
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        Helper.Timer.DestroyTimer(LateTimer);
        Helper.GUI.HidePanel<LoginPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Helper.GUI.DestroyPanel<LoginPanel>();
        panel = null;
        return true;
    }

    void OnSystemClick(BubbleEventBase e) => API.UIService.Open<SystemSettingPanelService>();
    void ClickNotice(BubbleEventBase e) => API.UIService.Open<BillboardPanelService>();

    // ---------- the checks, in this order

    void OnClickEnterGame(BubbleEventBase e)
    {
        if (Config.bForeUpdate)
        {
            TellForcedUpdate();
            return;
        }
        var login = LoginDataManager.Instance;
        if (!login.IsAgreeUserContract)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_Privacy03"));
            return;
        }
        login.InsertLastLoginSvrId(login.strCurrentSvrID, login.strLastLoginSvrName);
        login.SaveAccountInfoByCookie();
        if (LaunchInfo.bWin && Config.bOpenFCM) API.UpdateFrame.StartRoutine?.Invoke(GetAid());
        else EnterGame();
    }

    /// <summary>The server takes no client of this version any more.</summary>
    public static void TellForcedUpdate() =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("Force_Update_Desc"), okCall: _ => Host.OpenLink(Config.bForeUpdatePath), confrContent: "UIEnsure");

    public void EnterGame()
    {
        if (isChecking) return;
        waitsForPictures = LateAssets.NeededFor(StillToMake.ForRole) > 0;
        if (waitsForPictures)
        {
            FollowLatePictures();
            return;
        }
        isChecking = true;
        API.CommonUI.OpenWaitPanel(SystemWaitPanel.WaitMaxTime, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        CheckUpdateUtils.AskForUpdates(offer =>
        {
            isChecking = false;
            if (Status != ServiceBaseManager.Running) return;
            API.CommonUI.CloseWaitPanel();
            if (offer is null) SureEnterGame();
            else offer(SureEnterGame);
        });
    }

    void SureEnterGame()
    {
        if (Status == ServiceBaseManager.Running) panel?.SureEnterGame();
    }

    // ---------- the first start, while pictures are still being drawn

    const string LateTimer = "LoginLatePictures";
    /// <summary>The player has pressed the button, and gets in once the next screens can show.</summary>
    bool waitsForPictures;

    void FollowLatePictures()
    {
        panel?.ShowVersion();
        if (!waitsForPictures) return;
        if (LateAssets.NeededFor(StillToMake.ForRole) is > 0 and var needed)
        {
            API.CommonUI.OpenWaitPanel(SystemWaitPanel.WaitMaxTime, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_MODAL,
                API.Text.GetUIString("LoginPanel_Drawing", needed));
            return;
        }
        API.CommonUI.CloseWaitPanel();
        EnterGame();
    }

    // ---------- states of the servers, after the program was away

    void OnApplicationHandler(ObjectEvent e)
    {
        if (e.data?.GetBool(0) != false) return;
        Helper.Timer.CreateRepeatTimer(STATE_SERVER_REFRESH_KEY, RefreshSeconds, OnStateServerRefreshHandler);
        ServerStateManager.GetInstance().RequestServerState(() => { });
    }

    void OnStateServerRefreshHandler(VarStore? varStore)
    {
        if (!ServerStateManager.GetInstance().dataIsReady) return;
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        panel?.UpdateServerState();
    }
}
