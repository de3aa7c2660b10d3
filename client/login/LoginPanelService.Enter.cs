namespace Ordovan.GameLogic.Service;

// The login, from the button that enters the game to the connection. The methods run from top to bottom.
public sealed partial class LoginPanelService
{
    const string TicketMark = "_gmid";
    const string AppleMark = "apple";

    /// <summary>Whether a request to the update server is running.</summary>
    bool isChecking;

    static LoginDataManager Login => LoginDataManager.Instance;

    void OnClickEnterGame()
    {
        if (Config.bForeUpdate)
        {
            TellForcedUpdate();
            return;
        }
        if (ComplainWithoutContract())
            return;
        SaveLogin();
        // In some countries the account service first checks whether the player may play at this hour.
        if (LaunchInfo.bWin && Config.bOpenFCM)
            API.UpdateFrame.StartRoutine?.Invoke(CheckPlayingTime());
        else
            CheckForUpdates();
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

    /// <summary>
    /// Tells the player to accept the user agreement first. Returns false if they have already accepted it.
    /// </summary>
    static bool ComplainWithoutContract()
    {
        if (Login.IsAgreeUserContract)
            return false;
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_Privacy03")); // "Please accept the terms first."
        return true;
    }

    static void SaveLogin()
    {
        Login.InsertLastLoginSvrId(Login.strCurrentSvrID, Login.strLastLoginSvrName);
        Login.SaveAccountInfoByCookie();
    }

    /// <summary>Looks for updates and then logs in. If pictures are still missing, it first waits for them.</summary>
    void CheckForUpdates()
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
                LogIn();
            else
                offer(LogIn);
        });
    }

    /// <summary>Logs in through the platform, or with the game's own account if the server is open.</summary>
    internal void LogIn()
    {
        if (Shown is not { } panel)
            return;
        ResetConnection();
        // The platform has already identified the player. Its key is valid for this login only.
        if (LaunchInfo.bQQ)
            Login.ChangeAccount(Helper.mQQMsgHelper.openID, Helper.mQQMsgHelper.openKey);
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.register, result: true);
        if (LaunchInfo.bUNIKIT)
            Helper.Sdk.Login.ChannelDoLogin(Login.strCurrentSvrID, OnPlatformAnswer);
        else if (Login.svrState == ServerState.weihu && !LaunchInfo.bGM && panel.showweihuPrompt)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_LOGIN_WEIHU_ERROR"));
            // Ask for the server's state again. If the server is open by now, the next press works.
            ServerStateManager.GetInstance().RequestServerState(panel.UpdateServerState);
        }
        else
            LogInWithPassword();
    }

    /// <summary>
    /// Logs in with the game's own account, or with a session of the platform instead of its password.
    /// </summary>
    internal void LogInWithPassword()
    {
        GameDataCollection.Instance.DataCollect(
            Tolerant.Int(Login.strCurrentSvrID),
            Login.strCurrentSvrIP,
            GameNetData.QuorlAccount,
            GameNetData.RoleName
        );
        if (Login.strCurrentUserName.Length == 0 || Login.strCurrentPassword.Length == 0)
            Shown?.AskForAccount();
        else
            Connect(Login.strCurrentPassword);
    }

    /// <summary>Begins to connect to the chosen server. The login continues in <see cref="ConnectManager"/>.</summary>
    /// <param name="ticket">The platform's ticket, which replaces the password.</param>
    static void Connect(string password, string ticket = "")
    {
        Config.serverId = Login.strCurrentSvrID;
        // The list of servers may have arrived after the player's server was chosen from the saved list. Its port can be
        // a new one, because the game's own server uses another port at each start. If several servers in the list
        // have the same id, prefer the one with the same name.
        var server = ServerStateManager
            .GetInstance()
            .serverList.Values.Where(static server => server.ID == Login.strCurrentSvrID)
            .MaxBy(static server => server.Name == Login.strLastLoginSvrName);
        if (server is not null)
            (Login.strCurrentSvrIP, Login.SvrPort) = (server.IP, server.Port);
        try
        {
            if (
                !API.Connect.Gateway.ConnectToGateway(
                    Login.strCurrentSvrIP,
                    Login.SvrPort,
                    Login.strCurrentUserName,
                    password
                )
            )
            {
                API.CommonUI.ShowMsgBox(API.Text.GetSysString("sys_connectFailed"));
                return;
            }
            // Set the ticket only now, because connecting clears it.
            GameNetData.ValidateString = ticket;
            API.CommonUI.OpenWaitPanel(
                SystemWaitPanel.WaitMaxTime,
                SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT,
                fnTimeOut: OnConnectTimeout
            );
        }
        catch (Exception e)
        {
            LogHelper.LogError("LoginPanelService::Connect ", e);
        }
    }

    /// <summary>Gives up after a timeout. The connection is reset, so that a late answer has no effect.</summary>
    static void OnConnectTimeout()
    {
        ResetConnection();
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("on_connect_fail"));
    }

    static void ResetConnection()
    {
        try
        {
            API.Connect.Reset();
        }
        catch (Exception e)
        {
            LogHelper.LogError("LoginPanelService::ResetConnection ", e);
        }
    }

    // ---------- accounts

    /// <summary>Uses the account that the player has typed, and tells the platform about it.</summary>
    void ChangeAccount(string account, string password)
    {
        if (ComplainWithoutContract())
            return;
        if (account.Length == 0 || password.Length == 0)
        {
            Shown?.AskForAccount();
            return;
        }
        Login.ChangeAccount(account, password);
        Shown?.CloseAccountForm();
        if (LaunchInfo.bIPhone)
            Helper.Sdk.Login.iOSChangeAccount(Login.strCurrentSvrID, OnPlatformAnswer);
        else
            Helper.Sdk.Login.ChannelSwitchAccount(Login.strCurrentSvrID, OnSwitchAccountCallBack);
    }

    /// <summary>Lets the player choose another account of the platform, and then logs in with it.</summary>
    void SwitchPlatformAccount()
    {
        ResetConnection();
        if (ComplainWithoutContract())
            return;
        Helper.Sdk.Login.setChannelLoginCallback(OnPlatformAnswer);
        Helper.Sdk.Login.ChannelSwitchAccount(Login.strCurrentSvrID, OnSwitchAccountCallBack);
    }

    static void OnSwitchAccountCallBack(string result, string msg) =>
        LogHelper.Log("OnSwitchAccountCallBack ", result, " ", msg);

    /// <summary>Handles the platform's answer to a login. The session and the ticket must never be logged.</summary>
    void OnPlatformAnswer(string result, string uin, string sessionid, string loginString)
    {
        LogHelper.LogWarning("GetAccAndPassword: ", result, " ", uin);
        // Only the report of a failure may come without the name of an account.
        if (string.IsNullOrEmpty(result) || string.IsNullOrEmpty(uin) && result != LoginStatus.STATUS_FAIL)
        {
            LogHelper.LogWarning("GetAccAndPassword: Error");
            return;
        }
        // Some platforms answer again later. That must not disturb a player who is already in the game.
        if (!API.UIService.StateRunning<LoginPanelService>())
        {
            LogHelper.LogWarning("GetAccAndPassword: mbtnEnterGame is null");
            return;
        }
        switch (result)
        {
            case LoginStatus.STATUS_SUCCESS:
                Shown?.BlockEnterButton();
                Helper.Sdk.Login.setChannelLogoutCallback(API.Scene.UnikitLogOut);
                Helper.Sdk.Login.setChannelSwitchAccountCallback(API.Scene.UnikitLogOut);
                UsePlatformAccount(uin, sessionid, loginString);
                break;
            case LoginStatus.STATUS_FAIL:
                API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode21122")); // "The account could not be checked."
                break;
            default:
                LogHelper.LogWarning("GetAccAndPassword: unknow ", result);
                break;
        }
    }

    /// <summary>Continues the login with the account from the platform, and saves it.</summary>
    void UsePlatformAccount(string uin, string sessionid, string loginString)
    {
        Config.bAppleID = loginString.Contains(AppleMark);
        if (loginString.Contains(TicketMark))
        {
            Login.ChangeAccount(uin, "");
            Connect(password: "", ticket: loginString.Replace("\\", "").Replace("$$$", ","));
        }
        else
        {
            Login.ChangeAccount(uin, sessionid);
            LogInWithPassword();
        }
        SaveLogin();
    }
}
