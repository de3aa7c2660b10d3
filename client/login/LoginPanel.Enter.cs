namespace Ordovan.GameLogic.UI;

/// <summary>The login itself, once the service's checks have passed.</summary>
public sealed partial class LoginPanel
{
    const float PressSeconds = 3, PlatformLoginSeconds = 5;
    const string TicketMark = "_gmid", AppleMark = "apple";

    float enteredAt;

    void OnClickEnterGame()
    {
        if (!API.ButtonCool.Click(mbtnEnterGame.Owner, PressSeconds))
        {
            // A double click is no impatience, nor is Enter pressed twice.
            if (GameTime.Time - enteredAt > Pointers.DoubleClickSeconds) API.CommonUI.ShowSystemText(API.Text.GetUIString("LoginPanel_notlogin"));
            return;
        }
        enteredAt = GameTime.Time;
        // Nothing happens without the contract: the next press counts at once.
        if (!mUserContractToggle.isOn) API.ButtonCool.Remove(mbtnEnterGame.Owner);
        DispatchEvent(new UIEvent(OnClientEnterGame));
    }

    public void SureEnterGame()
    {
        ResetConnection();
        if (RefusedWithoutContract()) return;
        // The hall knows who he is. Its key is good for this time.
        if (LaunchInfo.bQQ) Login.ChangeAccount(Helper.mQQMsgHelper.openID, Helper.mQQMsgHelper.openKey);
        TellConnection();
        GameNetData.Password = Login.strCurrentPassword;
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.register, true);
        if (LaunchInfo.bUNIKIT) Helper.Sdk.Login.ChannelDoLogin(Login.strCurrentSvrID, GetAccAndPassword);
        else if (Login.svrState == ServerState.weihu && !LaunchInfo.bGM && showweihuPrompt)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_LOGIN_WEIHU_ERROR"));
            // It may have opened meanwhile: then the next press gets in.
            ServerStateManager.GetInstance().RequestServerState(UpdateServerState);
        }
        else LoginGame();
    }

    void LoginGame()
    {
        GameDataCollection.Instance.DataCollect(GameNetData.ServerId, GameNetData.ServerIp, GameNetData.QuorlAccount, GameNetData.RoleName);
        if (Login.strCurrentUserName.Length == 0 || Login.strCurrentPassword.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_account_password_is_empty"));
            // Whoever types them quickly need not wait.
            API.ButtonCool.Remove(mbtnEnterGame.Owner);
            // Whoever closed the form finds the way in here.
            if (OwnAccounts && !mChildAccountPanel.ActiveSelf) OnClickQuorlAccount();
            return;
        }
        Connect(Login.strCurrentPassword);
    }

    static bool Connect(string password)
    {
        try
        {
            if (!API.Connect.Gateway.ConnectToGateway(Login.strCurrentSvrIP, Login.SvrPort, Login.strCurrentUserName, password))
            {
                API.CommonUI.ShowMsgBox(API.Text.GetSysString("sys_connectFailed"));
                return false;
            }
            API.CommonUI.OpenWaitPanel(SystemWaitPanel.WaitMaxTime, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT, fnTimeOut: OnNoAnswer);
            return true;
        }
        catch (Exception e)
        {
            LogHelper.LogError("LoginPanel::Connect ", e);
            return false;
        }
    }

    /// <summary>An answer that comes later finds nobody.</summary>
    static void OnNoAnswer()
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

    static void TellConnection()
    {
        GameNetData.ServerId = Tolerant.Int(Login.strCurrentSvrID);
        Config.serverId = Login.strCurrentSvrID;
        GameNetData.ServerIp = Login.strCurrentSvrIP;
        GameNetData.User = Login.strCurrentUserName;
    }

    // ---------- through the platform

    /// <summary>The platform's answer to a login. Neither the session nor the ticket is ever logged.</summary>
    void GetAccAndPassword(string result, string uin, string sessionid, string loginString)
    {
        LogHelper.LogWarning("GetAccAndPassword: ", result, " ", uin);
        // A failure names nobody.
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
            case LoginDefine.STATUS_FAIL: API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode21122")); break;
            default: LogHelper.LogWarning("GetAccAndPassword: unknow ", result); break;
        }
    }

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

    /// <summary>The ticket stands in for a password.</summary>
    static bool OnSendValidateLogin(string validateString)
    {
        if (Login.strCurrentUserName.Length == 0 || validateString.Length == 0 || !Connect("")) return false;
        LogHelper.LogWarning("ConnectStage.ConnectTo");
        // Connecting has just cleared it.
        GameNetData.ValidateString = validateString;
        return true;
    }
}
