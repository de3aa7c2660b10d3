namespace Ordovan.GameLogic.UI;

// The login itself, once the service's checks have passed.
public sealed partial class LoginPanel
{
    const float PressCooldown = 3;
    const float PlatformLoginSeconds = 5;
    const string TicketMark = "_gmid";
    const string AppleMark = "apple";

    float lastPressTime;

    void OnClickEnterGame()
    {
        if (!API.ButtonCool.Click(mbtnEnterGame.Owner, PressCooldown))
        {
            // Don't complain about a double-click, or about Enter being pressed twice.
            if (GameTime.Time - lastPressTime > Pointers.DoubleClickSeconds)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("LoginPanel_notlogin"));
            return;
        }
        lastPressTime = GameTime.Time;
        // Without consent to the user agreement no login starts, so don't block the next press.
        if (!mUserContractToggle.isOn)
            API.ButtonCool.Remove(mbtnEnterGame.Owner);
        Raise(OnClientEnterGame);
    }

    /// <summary>Tries to log in at the chosen server. The player must have accepted the user agreement.</summary>
    public void SureEnterGame()
    {
        ResetConnection();
        if (ComplainWithoutContract())
            return;
        // The platform has already identified the player. Its key is valid for this login only.
        if (LaunchInfo.bQQ)
            Login.ChangeAccount(Helper.mQQMsgHelper.openID, Helper.mQQMsgHelper.openKey);
        SetConnectionData();
        GameNetData.Password = Login.strCurrentPassword;
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.register, result: true);
        if (LaunchInfo.bUNIKIT)
            Helper.Sdk.Login.ChannelDoLogin(Login.strCurrentSvrID, GetAccAndPassword);
        else if (Login.svrState == ServerState.weihu && !LaunchInfo.bGM && showweihuPrompt)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_LOGIN_WEIHU_ERROR"));
            // Ask for the server's state again. If the server is open by now, the next press works.
            ServerStateManager.GetInstance().RequestServerState(UpdateServerState);
        }
        else
            LoginGame();
    }

    void LoginGame()
    {
        GameDataCollection.Instance.DataCollect(
            GameNetData.ServerId,
            GameNetData.ServerIp,
            GameNetData.QuorlAccount,
            GameNetData.RoleName
        );
        if (Login.strCurrentUserName.Length == 0 || Login.strCurrentPassword.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_account_password_is_empty"));
            // Don't block the next press, because the player may type the account and the password quickly.
            API.ButtonCool.Remove(mbtnEnterGame.Owner);
            // Open the form again if the player has closed it.
            if (HasOwnAccounts && !mChildAccountPanel.ActiveSelf)
                OnClickQuorlAccount();
            return;
        }
        Connect(Login.strCurrentPassword);
    }

    /// <summary>Begins to connect to the chosen server. Returns false if that fails immediately.</summary>
    static bool Connect(string password)
    {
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
                return false;
            }
            API.CommonUI.OpenWaitPanel(
                SystemWaitPanel.WaitMaxTime,
                SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT,
                fnTimeOut: OnConnectTimeout
            );
            return true;
        }
        catch (Exception e)
        {
            LogHelper.LogError("LoginPanel::Connect ", e);
            return false;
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
            LogHelper.LogError("LoginPanel::ResetConnection ", e);
        }
    }

    static void SetConnectionData()
    {
        GameNetData.ServerId = Tolerant.Int(Login.strCurrentSvrID);
        Config.serverId = Login.strCurrentSvrID;
        GameNetData.ServerIp = Login.strCurrentSvrIP;
        GameNetData.User = Login.strCurrentUserName;
    }

    // ---------- login through the platform

    /// <summary>Handles the platform's answer to a login. The session and the ticket must never be logged.</summary>
    void GetAccAndPassword(string result, string uin, string sessionid, string loginString)
    {
        LogHelper.LogWarning("GetAccAndPassword: ", result, " ", uin);
        // Only the report of a failure may come without the name of an account.
        if (string.IsNullOrEmpty(result) || string.IsNullOrEmpty(uin) && result != LoginDefine.STATUS_FAIL)
        {
            LogHelper.LogWarning("GetAccAndPassword: Error");
            return;
        }
        switch (result)
        {
            case LoginDefine.STATUS_SUCCESS:
                API.ButtonCool.Click(mbtnEnterGame.Owner, PlatformLoginSeconds);
                Helper.Sdk.Login.setChannelLogoutCallback(API.Scene.UnikitLogOut);
                Helper.Sdk.Login.setChannelSwitchAccountCallback(API.Scene.UnikitLogOut);
                OnResolveLoginStr(uin, sessionid, loginString);
                break;
            case LoginDefine.STATUS_FAIL:
                API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode21122")); // "The account could not be checked."
                break;
            default:
                LogHelper.LogWarning("GetAccAndPassword: unknow ", result);
                break;
        }
    }

    /// <summary>Continues the login with the account from the platform, and saves it.</summary>
    void OnResolveLoginStr(string uin, string sessionid, string loginString)
    {
        Config.bAppleID = loginString.Contains(AppleMark);
        if (loginString.Contains(TicketMark))
        {
            Login.ChangeAccount(uin, "");
            LogHelper.LogWarning("OnSendValidateLogin");
            OnSendValidateLogin(loginString.Replace("\\", "").Replace("$$$", ","));
        }
        else
        {
            Login.ChangeAccount(uin, sessionid);
            LoginGame();
        }
        Login.InsertLastLoginSvrId(Login.strCurrentSvrID, Login.strLastLoginSvrName);
        Login.SaveAccountInfoByCookie();
    }

    /// <summary>Logs in with a ticket from the platform instead of a password.</summary>
    static bool OnSendValidateLogin(string validateString)
    {
        if (Login.strCurrentUserName.Length == 0 || validateString.Length == 0 || !Connect(""))
            return false;
        LogHelper.LogWarning("ConnectStage.ConnectTo");
        // Set the ticket only now, because connecting clears it.
        GameNetData.ValidateString = validateString;
        return true;
    }
}
