namespace Ordovan.GameLogic.UI;

// The form for account and password.
public sealed partial class LoginPanel
{
    [Child("UI/ChildLoginPanel/Account")]
    CButton mbtnQuorlAccount = null!;

    [Child("UI/ChildLoginPanel/Account/Name")]
    CText mlblAccountInfo = null!;

    [Child("UI/ChildLoginPanel/Account/Icon")]
    CImage mspAccountSprite = null!;

    [Child("UI/ChildAccountPanel")]
    SceneObject mChildAccountPanel = null!;

    [Child("UI/ChildAccountPanel/Account")]
    CInputField minputAccount = null!;

    [Child("UI/ChildAccountPanel/Password")]
    CInputField minputPassword = null!;

    [Child("UI/ChildAccountPanel/Sure")]
    CButton mbtnSureAccount = null!;

    [Child("UI/ChildAccountPanel/CloseBtn")]
    CButton mbtnCloseAccount = null!;

    /// <summary>Whether players log in with the game's own accounts, and not with those of a platform.</summary>
    static bool HasOwnAccounts => !LaunchInfo.bUNIKIT && !LaunchInfo.bQQ;

    void StartAccountForm()
    {
        mbtnQuorlAccount.Clicked.Add(OnClickQuorlAccount);
        mbtnSureAccount.Clicked.Add(OnClickSureAccount);
        mbtnCloseAccount.Clicked.Add(CloseAccountForm);
        minputAccount.Submitted.Add(OnAccountTyped);
        minputPassword.Submitted.Add(OnClickSureAccount);
        mspAccountSprite.Owner.SetActive(HasOwnAccounts);
        mbtnQuorlAccount.Owner.SetActive(HasOwnAccounts);
    }

    void OnClickQuorlAccount()
    {
        mChildLoginPanel.SetActive(false);
        ShowSwitchAccount(bShow: !mChildAccountPanel.ActiveSelf);
        FirstEmptyField().Focus();
    }

    CInputField FirstEmptyField() => minputAccount.Text.Length == 0 ? minputAccount : minputPassword;

    /// <summary>Focuses the first empty field, unless a window above the form needs the keyboard itself.</summary>
    public void FocusEmptyField()
    {
        if (!IsShow() || !mChildAccountPanel.ActiveSelf || TextInput.CaretArea is not null)
            return;
        if (
            !API.UIService.IsAnyOpen
            && !mLanguageUIGo.ActiveSelf
            && Helper.GUI.GetPanel<MessagePanel>()?.IsShow() != true
        )
            FirstEmptyField().Focus();
    }

    /// <summary>Shows the form for the account and the password, or the name of the account instead.</summary>
    void ShowSwitchAccount(bool bShow)
    {
        if (bShow)
        {
            minputAccount.Text = Login.strCurrentUserName;
            minputPassword.Text = Login.strCurrentPassword;
        }
        else
            mlblAccountInfo.text = Login.strCurrentUserName is { Length: > 0 } name
                ? PlainText.Escape(name)
                : API.Text.GetUIString("pleaseinputname");
        mChildAccountPanel.SetActive(bShow);
    }

    public void CloseAccountForm()
    {
        ShowSwitchAccount(bShow: false);
        mChildLoginPanel.SetActive(true);
    }

    /// <summary>
    /// Handles Enter in the field for the account. It moves on to the password, without complaining that this is still
    /// empty.
    /// </summary>
    void OnAccountTyped()
    {
        if (minputAccount.Text.Trim().Length > 0 && minputPassword.Text.Length == 0)
            minputPassword.Focus();
        else
            OnClickSureAccount();
    }

    void OnClickSureAccount() => Raise(ChangeAccount, minputAccount.Text.Trim(), minputPassword.Text);

    /// <summary>
    /// Tells the player that the account or the password is missing. If the game has its own accounts, opens the form.
    /// </summary>
    public void AskForAccount()
    {
        API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_account_password_is_empty"));
        // Don't block the next press, because the player may type the account and the password quickly.
        API.ButtonCool.Remove(mbtnEnterGame.Owner);
        if (mChildAccountPanel.ActiveSelf)
            FirstEmptyField().Focus();
        else if (HasOwnAccounts)
            OnClickQuorlAccount();
    }

    /// <summary>
    /// Called when the keyring has returned the saved password. If there is no saved account or password, the form
    /// opens.
    /// </summary>
    void OnPasswordLoaded()
    {
        if (!IsShow() || !HasOwnAccounts)
            return;
        if (Login.strCurrentPassword.Length == 0)
            Login.strCurrentPassword = Credentials.Get(LoginDataManager.KeyPassword) ?? "";
        if (mChildAccountPanel.ActiveSelf)
        {
            // The player may have opened the form before the keyring returned the password. Fill in the password,
            // unless the player is typing another account.
            if (minputPassword.Text.Length == 0 && minputAccount.Text == Login.strCurrentUserName)
                minputPassword.Text = Login.strCurrentPassword;
            return;
        }
        if (Login.strCurrentUserName.Length > 0 && Login.strCurrentPassword.Length > 0)
            return;
        mChildLoginPanel.SetActive(false);
        ShowSwitchAccount(bShow: true);
        // Don't take the keyboard from a message that is already open.
        if (Pointers.Selected is null)
            FirstEmptyField().Focus();
    }

    /// <summary>
    /// Opens the form behind the error message after a wrong password, so that the player can type it again.
    /// </summary>
    void OnLoginRefused(ObjectEvent e)
    {
        if (
            e.data?.Get<EnumErrorCode>() == EnumErrorCode.GS_LOGIN_PASSWORD_ERROR
            && HasOwnAccounts
            && !mChildAccountPanel.ActiveSelf
        )
            OnClickQuorlAccount();
    }
}
