namespace Ordovan.GameLogic.UI;

/// <summary>The login screen: the chosen server, the account, and the button that enters the game.</summary>
[Layout("LoginPanel")]
public sealed partial class LoginPanel : IPanel
{
    /// <summary>Raised when the player opens the settings.</summary>
    public const int OnClickSysSetting = 10001;

    /// <summary>Raised when the player opens the notices.</summary>
    public const int OnClickNotice = 10002;

    /// <summary>Raised when the player wants to enter the game on the chosen server.</summary>
    public const int OnClientEnterGame = 10004;

    /// <summary>
    /// Raised when the player confirms the form for the account. Values: the account and the password. Either can be
    /// empty.
    /// </summary>
    public const int ChangeAccount = 10005;

    /// <summary>Raised when the player wants to use another account of the platform.</summary>
    public const int SwitchPlatformAccount = 10006;

    const float PressCooldownSeconds = 3;
    const float PlatformLoginSeconds = 5;

    [Child("Version")]
    CText mVersion = null!;

    [Child("Logo")]
    CRawImage mLogo = null!;

    [Child("Logo")]
    CButton logoBtn = null!;

    [Child("UI/ChildLoginPanel")]
    SceneObject mChildLoginPanel = null!;

    [Child("UI/ChildLoginPanel/Enter")]
    CButton mbtnEnterGame = null!;

    [Child("UI/Btns/Settings")]
    CButton systemSettingBtn = null!;

    [Child("UI/Btns/Notice")]
    CButton mNoticeBtn = null!;

    [Child("UI/Btns/Language")]
    CButton mNationalFlagBtn = null!;

    [Child("UI/Btns/Language/Flag")]
    CRawImage mNationalFlagTex = null!;

    [Child("UI/Btns/Language/Name")]
    CText mSwitchLanguage = null!;

    [Child("UI/Btns/Introduction")]
    CButton mIntroductionBtn = null!;

    [Child("UI/Btns/Register")]
    CButton mRegistBtn = null!;

    [Child("UI/Btns/16+")]
    CButton moldPrompt = null!;

    [Child("UI/Btns/Account")]
    CButton mAccountBtn = null!;

    [Child("UI/Privacy")]
    SceneObject mPrivacyObj = null!;

    [Child("UI/Privacy/Licence")]
    CText mLicence = null!;

    [Child("UI/Privacy/Contract")]
    CButton mUserContractBtn = null!;

    [Child("UI/Privacy/Agree")]
    CToggle mUserContractToggle = null!;

    [Child("Languages")]
    SceneObject mLanguageUIGo = null!;

    LanguageSetSubUI? mLanguageSubUI;
    float lastPressTime;

    static LoginDataManager Login => LoginDataManager.Instance;

    public override void OnStart()
    {
        base.OnStart();
        mChildLoginPanel.SetActive(true);
        // On platforms with their own accounts, the player has already accepted the terms there.
        mPrivacyObj.SetActive(!LaunchInfo.bInternet && !LaunchInfo.bSteam);
        mLicence.text = Config.GetUpdaterConfig("PublishingNumber");
        // This button lets the player choose one of the platform's accounts. The desktop's store has only one.
        mAccountBtn.Owner.SetActive(LaunchInfo.bUNIKIT && !LaunchInfo.bUWP);
        mSwitchLanguage.text = API.Text.GetUIString("UILordPanel028"); // "Language"
        mNationalFlagBtn.Owner.SetActive(LaunchInfo.bGM || LaunchInfo.bInternet);
        API.UITools.SetRawImage(mNationalFlagTex, ResourceDefine.LanguageTexPath, "NationalFlag");
        API.UITools.ShowPicture(mLogo, LocalDefine.LogoPath);
        mRegistBtn.Owner.SetActive(LaunchInfo.bWin && !LaunchInfo.bSteam && RegisterPage.Length > 0);
        mIntroductionBtn.Owner.SetActive(LaunchInfo.bInternet && Config.IntroductionUrl.Length > 0);
        moldPrompt.Owner.SetActive(Language.LanguageVersion == LanguageType.China);
        mLanguageSubUI = new(mLanguageUIGo);
        mLanguageUIGo.SetActive(false);

        logoBtn.Clicked.Add(OnLogoClick);
        mbtnEnterGame.Clicked.Add(OnClickEnterGame);
        systemSettingBtn.Clicked.Add(OnClickSystemSetting);
        mNoticeBtn.Clicked.Add(ClickNotice);
        mNationalFlagBtn.Clicked.Add(OnClickLanguageHandler);
        mIntroductionBtn.Clicked.Add(OnClickIntraduction);
        mRegistBtn.Clicked.Add(ClickRegistAccount);
        moldPrompt.Clicked.Add(OnOldPrompt);
        mAccountBtn.Clicked.Add(ClickAccountHandler);
        mUserContractBtn.Clicked.Add(OnClickUserContract);
        mUserContractToggle.onValueChanged.Add(OnUserContractToggleValueChange);
        StartServerLine();
        StartAccountForm();
        API.Event.Add(EventDefine.Login_Error, OnLoginRefused);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        UpdateServer();
        mUserContractToggle.isOn = Login.IsAgreeUserContract;
        // This can take a while, because the keyring may have to ask the player for permission first.
        Credentials.Ask(LoginDataManager.KeyPassword, OnPasswordLoaded);
    }

    /// <summary>Shows the saved account and server.</summary>
    public void UpdateServer()
    {
        Login.LoadCookieInfo();
        ShowSwitchAccount(bShow: false);
        FreshServerUI();
        ShowVersion();
    }

    /// <summary>Shows the version, or at the first start how many pictures are still missing.</summary>
    public void ShowVersion() =>
        mVersion.text = LateAssets.Missing is { Count: > 0 } missingPictures
            ? API.Text.GetUIString("LoginPanel_Drawing", missingPictures.Count)
            : VersionText();

    public override void OnHide()
    {
        base.OnHide();
        API.CommonUI.CloseWaitPanel();
        Helper.Timer.DestroyTimer(CLICK_STATE_TIME_KEY);
    }

    public override void OnDestroy()
    {
        mLanguageSubUI?.OnDestroy();
        API.Event.Remove(EventDefine.Choose_Server, ShowServerInfo);
        API.Event.Remove(EventDefine.Login_Error, OnLoginRefused);
        base.OnDestroy();
    }

    /// <summary>
    /// Returns the versions of the program, the libraries and the files, so that players can tell which ones they have.
    /// </summary>
    static string VersionText()
    {
        var files = BundleHelper.Version is { Length: > 0 } and not "0"
            ? BundleHelper.Version
            : LaunchInfo.LocalAssetVersion;
        var address = Config.AddressId ?? "";
        var suffix =
            address.StartsWith("Dev", StringComparison.Ordinal) ? ".DEV"
            : address.StartsWith("Qa", StringComparison.Ordinal) ? ".QA"
            : LaunchInfo.bInnerPack ? ".INNER"
            : "";
        var program = $"{Config.InstallationVersion}.{(int)LaunchInfo.useLibState}";
        var libraries = $"{OrZero(LaunchInfo.LaunchLibVersion)}.{OrZero(LaunchInfo.GameLogicLibVersion)}";
        return $"{API.Text.GetUIString("UI340017")}{program}.{libraries}.{files}{suffix}";

        static string OrZero(string? version) => string.IsNullOrEmpty(version) ? "0" : version;
    }

    void OnClickEnterGame()
    {
        if (!API.ButtonCool.Click(mbtnEnterGame.Owner, PressCooldownSeconds))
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

    /// <summary>Blocks the button again if the player needed some time to log in at the platform.</summary>
    public void BlockEnterButton() => API.ButtonCool.Click(mbtnEnterGame.Owner, PlatformLoginSeconds);

    // ---------- side buttons

    void ClickAccountHandler() => Raise(SwitchPlatformAccount);

    void OnClickSystemSetting() => Raise(OnClickSysSetting);

    void ClickNotice() => Raise(OnClickNotice);

    void OnClickLanguageHandler() => mLanguageSubUI?.Open();

    static void OnClickUserContract() => API.UIService.Open<UserContractPanelService>();

    static void OnUserContractToggleValueChange(CToggle toggle) => Login.IsAgreeUserContract = toggle.isOn;

    static void OnOldPrompt() =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("uilogin_AgeReminder"), titleContent: "uilogin_AgeReminderTitle");

    /// <summary>
    /// The address of the page for new accounts. It and the address of the introduction come from the remote
    /// configuration.
    /// </summary>
    static string RegisterPage => Config.GetUpdaterConfig(LaunchInfo.bInternet ? "RegisterUrl" : "RegisterUrlDomestic");

    static void ClickRegistAccount() => Host.OpenLink(RegisterPage);

    /// <summary>Opens the web page that introduces the game.</summary>
    public static void OnClickIntraduction()
    {
        if (Config.IntroductionUrl.Length > 0)
            Helper.Sdk.Aided.OpenBrowser(Config.IntroductionUrl);
        else
            LogHelper.LogWarning("Introduction Url is nil!");
    }
}
