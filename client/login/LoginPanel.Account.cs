namespace Ordovan.GameLogic.UI;

/// <summary>The form for account and password.</summary>
public sealed partial class LoginPanel
{
    [Child("UI/ChildLoginPanel/Account")] CButton mbtnQuorlAccount = null!;
    [Child("UI/ChildLoginPanel/Account/Name")] CText mlblAccountInfo = null!;
    [Child("UI/ChildLoginPanel/Account/Icon")] CImage mspAccountSprite = null!;
    [Child("UI/ChildAccountPanel")] SceneObject mChildAccountPanel = null!;
    [Child("UI/ChildAccountPanel/Account")] CInputField minputAccount = null!;
    [Child("UI/ChildAccountPanel/Password")] CInputField minputPassword = null!;
    [Child("UI/ChildAccountPanel/Sure")] CButton mbtnSureAccount = null!;
    [Child("UI/ChildAccountPanel/CloseBtn")] CButton mbtnCloseAccount = null!;

    /// <summary>Nobody else says who the player is.</summary>
    static bool OwnAccounts => !LaunchInfo.bUNIKIT && !LaunchInfo.bQQ;

    void StartAccountForm()
    {
        mbtnQuorlAccount.Clicked.Add(OnClickQuorlAccount);
        mbtnSureAccount.Clicked.Add(OnClickSureAccount);
        mbtnCloseAccount.Clicked.Add(CloseAccountForm);
        minputAccount.Submitted.Add(OnAccountTyped);
        minputPassword.Submitted.Add(OnClickSureAccount);
        mspAccountSprite.Owner.SetActive(OwnAccounts);
        mbtnQuorlAccount.Owner.SetActive(OwnAccounts);
    }

    void OnClickQuorlAccount()
    {
        mChildLoginPanel.SetActive(false);
        ShowSwitchAccount(!mChildAccountPanel.ActiveSelf);
        FirstEmptyField().Focus();
    }

    CInputField FirstEmptyField() => minputAccount.Text.Length == 0 ? minputAccount : minputPassword;

    /// <summary>Unless something else lies over the form, and answers to keys itself.</summary>
    public void GoOnTyping()
    {
        if (!IsShow() || !mChildAccountPanel.ActiveSelf || TextInput.Area is not null) return;
        if (!API.UIService.IsAnyOpen && !mLanguageUIGo.ActiveSelf && Helper.GUI.GetPanel<MessagePanel>()?.IsShow() != true) FirstEmptyField().Focus();
    }

    void ShowSwitchAccount(bool bShow)
    {
        if (bShow) (minputAccount.Text, minputPassword.Text) = (Login.strCurrentUserName, Login.strCurrentPassword);
        else mlblAccountInfo.text = Login.strCurrentUserName is { Length: > 0 } name ? PlainText.From(name) : API.Text.GetUIString("pleaseinputname");
        mChildAccountPanel.SetActive(bShow);
        TellConnection();
    }

    void CloseAccountForm()
    {
        ShowSwitchAccount(false);
        mChildLoginPanel.SetActive(true);
    }

    /// <summary>Enter leads on to the password; nobody is told off for what he is about to type.</summary>
    void OnAccountTyped()
    {
        if (minputAccount.Text.Trim().Length > 0 && minputPassword.Text.Length == 0) minputPassword.Focus();
        else OnClickSureAccount();
    }

    void OnClickSureAccount()
    {
        if (RefusedWithoutContract()) return;
        var (account, password) = (minputAccount.Text.Trim(), minputPassword.Text);
        if (account.Length == 0 || password.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_account_password_is_empty"));
            FirstEmptyField().Focus();
            return;
        }
        Login.ChangeAccount(account, password);
        CloseAccountForm();
        if (LaunchInfo.bIPhone) Helper.Sdk.Login.iOSChangeAccount(Login.strCurrentSvrID, GetAccAndPassword);
        else Helper.Sdk.Login.ChannelSwitchAccount(Login.strCurrentSvrID, OnSwitchAccountCallBack);
        GameNetData.Password = Login.strCurrentPassword;
    }

    /// <summary>Whoever is new here, or whose password nobody keeps, types at once.</summary>
    void OnPasswordKnown()
    {
        if (!IsShow() || !OwnAccounts) return;
        if (Login.strCurrentPassword.Length == 0) Login.strCurrentPassword = Credentials.Get(LoginDataManager.KeyPassword) ?? "";
        if (mChildAccountPanel.ActiveSelf)
        {
            // Whoever was quicker than the system finds it in the form, unless he is typing another account.
            if (minputPassword.Text.Length == 0 && minputAccount.Text == Login.strCurrentUserName) minputPassword.Text = Login.strCurrentPassword;
            return;
        }
        if (Login.strCurrentUserName.Length > 0 && Login.strCurrentPassword.Length > 0) return;
        mChildLoginPanel.SetActive(false);
        ShowSwitchAccount(true);
        // A message may be open already: the keyboard is its own.
        if (Pointers.Selected is null) FirstEmptyField().Focus();
    }

    /// <summary>Behind the message that says so, a wrong password waits to be typed again.</summary>
    void OnLoginRefused(ObjectEvent e)
    {
        if (e.data?.GetInt(0) == (int)EnumErrorCode.GS_LOGIN_PASSWORD_ERROR && OwnAccounts && !mChildAccountPanel.ActiveSelf) OnClickQuorlAccount();
    }

    static bool RefusedWithoutContract()
    {
        if (Login.IsAgreeUserContract) return false;
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_Privacy03"));
        return true;
    }

    // ---------- the platform's own accounts

    void ClickAccountHandler()
    {
        ResetConnection();
        if (RefusedWithoutContract()) return;
        Config.serverId = Login.strCurrentSvrID;
        Helper.Sdk.Login.setChannelLoginCallback(GetAccAndPassword);
        Helper.Sdk.Login.ChannelSwitchAccount(Config.serverId, OnSwitchAccountCallBack);
    }

    static void OnSwitchAccountCallBack(string result, string msg) => LogHelper.Log("OnSwitchAccountCallBack ", result, " ", msg);
}
