/*
 * Runs the frame of the settings window: its tabs, buttons, account texts and the lists of repairs
 * and notifications. OnStart adds the handlers once and creates the two sub windows, and OnShow
 * then fills in everything that depends on the player and the scene. At the login scene it leaves
 * out whatever needs a role, and offers the repair of the client's files instead of the logout.
 * The panel doesn't repair anything itself: it raises REPAIR_GAME_DATA or REPAIR, and
 * SystemSettingPanelService acts on them.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The settings. Each change is saved immediately. Most changes also apply immediately.</summary>
[Layout("SystemSettingPanel")]
public sealed partial class SystemSettingPanel : IPanel
{
    /// <summary>Raised when the player wants to repair the client's files.</summary>
    public const int REPAIR_GAME_DATA = 30001;

    /// <summary>
    /// Raised when the player wants to repair a part of their game. Value: the row of the table of repairs.
    /// </summary>
    public const int REPAIR = 30003;

    /// <summary>The tabs of the window.</summary>
    public enum Tab
    {
        /// <summary>
        /// The numbers matter: OnStart casts the index of a toggle to Tab, so the order here must
        /// match the toggles in TabGroup. None takes 0, which makes Game 1.
        /// </summary>
        None,
        Game,

        /// <summary>The graphics.</summary>
        View,
        Repair,

        /// <summary>The player's account.</summary>
        AccountSet,

        /// <summary>The notifications that the player wants to get.</summary>
        Notice,
    }

    /// <summary>
    /// These must stay constants, because the Child attributes below use them. Game + "Language",
    /// for example, gives "GameSetting/ScrollView/Viewport/Content/Language".
    /// </summary>
    const string Rows = "/ScrollView/Viewport/Content/";
    const string Game = "GameSetting" + Rows;
    const string View = "ViewSetting" + Rows;
    const string Account = "AccountSetting" + Rows;
    const string Notice = "NoticeSetting" + Rows;
    static readonly (Tab Tab, string Page)[] pages =
    [
        (Tab.Game, "GameSetting"),
        (Tab.View, "ViewSetting"),
        (Tab.Repair, "GameRepair"),
        (Tab.AccountSet, "AccountSetting"),
        (Tab.Notice, "NoticeSetting"),
    ];

    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("btnLogOut")]
    CButton mLogOut = null!;

    [Child("btnRepair")]
    CButton mRepair = null!;

    [Child("TabGroup")]
    CToggleGroup mTabs = null!;

    [Child("TabGroup/TabRepair")]
    SceneObject mTabRepair = null!;

    [Child("TabGroup/TabAccount")]
    SceneObject mTabAccount = null!;

    [Child("TabGroup/TabNotice")]
    SceneObject mTabNotice = null!;

    [Child("NoticeSetting")]
    SceneObject mNoticeSetting = null!;

    [Child("GameRepair/CondScroll")]
    LoopVerticalScrollRect mRepairs = null!;

    [Child(Game + "Language")]
    SceneObject mLanguage = null!;

    [Child(Game + "Language/btnChange")]
    CButton mLanguageBtn = null!;

    [Child(Game + "Language/btnChange/txtCurLanguage")]
    CText mLanguageText = null!;

    [Child(View + "FullScreen/State")]
    CText mScreen = null!;

    [Child(Account + "Account/RoleName")]
    CText mRoleName = null!;

    [Child(Account + "Account/Account")]
    CText mAccount = null!;

    [Child(Account + "Account/btnShow")]
    CButton mDelete = null!;

    [Child("ChooseLanguage")]
    SceneObject mChooseLanguage = null!;

    /// <summary>
    /// Both are null until OnStart has run, so ShowNotices and OnDestroy check for that.
    /// </summary>
    LanguageSetSubUI? mLanguageSubUI;
    NoticeSetSubUI? mNoticeSubUI;

    static bool AtLogin => API.Scene.CurSceneType == SceneType.LoginScene;

    public Tab TabState
    {
        // Shows the page of this tab and hides the others. None has no entry in pages, so it hides
        // them all. This doesn't move the toggles in mTabs.
        set
        {
            foreach (var (tab, page) in pages)
                GetChild(page)?.SetActive(tab == value);
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mMask.Clicked.Add(Close);
        // Closing and returning to the login happen only when Unsaved.Leave runs the action that
        // it is given.
        mLogOut.Clicked.Add(() =>
            Unsaved.Leave(() =>
            {
                Close();
                LoginSceneService.Return();
            })
        );
        mRepair.Clicked.Add(() => Raise(REPAIR_GAME_DATA));
        mTabs.OnNotifyToggleOnEvent.Add(toggle => TabState = (Tab)toggle.ToggleIndex);
        mRepairs.SetCellClass<RepairPanelCell>();
        // Passes the clicked row on as the value of REPAIR, so the service knows which repair to
        // ask about.
        mRepairs.On<DAutoRepairInfo>(RepairPanelCell.OnRepair, row => Raise(REPAIR, row));
        mLanguageSubUI = new(mChooseLanguage);
        mChooseLanguage.SetActive(false);
        mLanguageBtn.Clicked.Add(() => mLanguageSubUI.Open());
        mNoticeSubUI = new(mNoticeSetting);
        // Players can only delete their account in the edition for iPhones.
        mDelete.Owner.SetActive(LaunchInfo.bIPhone);
        mDelete.Clicked.Add(static () => API.UIService.Open<DeactivateAccountPanelService>());
        BindRows();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowRows();
        mLanguage.SetActive(Config.LanguageInfo.Count > 0);
        mLanguageText.text = LanguageItemCell.GetName(Language.LanguageVersion, Language.LanguageVersion);
        mLogOut.Owner.SetActive(!AtLogin);
        mRepair.Owner.SetActive(AtLogin);
        mTabAccount.SetActive(!AtLogin && API.Text.GetGameConfigString("OpenAccountSettingPanel") == "1");
        ShowNotices();
        // At the login scene the table isn't read at all. There, or if the table is missing,
        // repairs is null: the tab is hidden and the list is filled with nothing, which clears
        // older rows.
        var repairs = AtLogin ? null : Tables.Get<DAutoRepairSer>()?.GetData(API.Role.WorldType);
        mTabRepair.SetActive(repairs is { Count: > 0 });
        mRepairs.Fill(repairs ?? []);
        if (!AtLogin)
        {
            mRoleName.text = API.Text.GetUIString("DeactivateAccountPanel003", API.Role.Name); // "Role: {0}"
            // The name from LoginDataManager comes first. If it is null or empty, the account of
            // the role is shown.
            var account = LoginDataManager.Instance.strCurrentUserName is { Length: > 0 } typed
                ? typed
                : API.Role.Account;
            mAccount.text = API.Text.GetUIString("DeactivateAccountPanel004", account); // "Account: {0}"
        }
        // Uses the same numbers as the handler in OnStart, so this selects the toggle for the game
        // page each time the window is shown.
        mTabs.SelectedIndex((int)Tab.Game);
        LordPanelService.CloseIfSaved();
    }

    /// <summary>
    /// Called by OnShow, and by the service when the list changes or after a reconnect. Without a
    /// running NoticeDataService the list is empty, so the tab is hidden. The editor can show the
    /// tab too.
    /// </summary>
    public void ShowNotices()
    {
        var notices = API.DataService.Running<NoticeDataService>()?.GetNoticaData() ?? [];
        // Only the UWP edition supports notifications on the device, so the others don't show this page.
        mTabNotice.SetActive(!AtLogin && (LaunchInfo.bUWP || LaunchInfo.bEditor) && notices.Count > 0);
        mNoticeSubUI?.Fill(notices);
    }

    public override void OnDestroy()
    {
        // OnStart created these two with new, so the panel passes its own end on to them.
        mLanguageSubUI?.OnDestroy();
        mNoticeSubUI?.OnDestroy();
        base.OnDestroy();
    }
}
