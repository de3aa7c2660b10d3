using CreateSceneType = Ordovan.GameLogic.Manager.SceneManager.CreateSceneType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for creating a role. It has three views: name and portrait, the map of provinces, and the choice of an
/// old nation.
/// </summary>
[Layout("CreatPowerPanel")]
public sealed partial class CreatPowerPanel : IPanel
{
    /// <summary>Raised when the panel needs to know which provinces still accept new players.</summary>
    public const int SEND_PROVINCE_STATE_REQUEST = 1;

    /// <summary>
    /// Raised when the player has chosen a province or region for their city. Values: the id of the province, and the
    /// reason as a <see cref="SceneManager.CreateSceneType"/>.
    /// </summary>
    public const int SEND_PROVINCE_CHOOSE_REQUEST = 2;

    /// <summary>Raised when the player lets the server choose a free place in their province.</summary>
    public const int SEND_VARGANT_REQUEST = 3;

    /// <summary>
    /// Raised when the player confirms the message about the loss of their city. The message stays until the server has
    /// found a new place.
    /// </summary>
    public const int FindPlace = 4;

    /// <summary>Raised with the index of the region's tab that the player has selected.</summary>
    public const int SelectArenaEvent = 10001;

    /// <summary>Raised when the player clicks a portrait.</summary>
    public const int SelectHeroEvent = 10002;

    const string FixingCreatingRoleTimerHandler = "FixingCreatingRoleTimerHandler";
    const float TimeoutSeconds = 30;

    [Child("NameNode")]
    SceneObject mNameNode = null!;

    [Child("NameNode/Back")]
    CRawImage mBackTex = null!;

    [Child("NameNode/Stage/Cut/Portrait")]
    CRawImage mHeroTex = null!;

    /// <summary>The light behind the hero. It has the same shape as the hero.</summary>
    [Child("NameNode/Stage/Cut/Light")]
    CRawImage mHeroLight = null!;

    [Child("NameNode/Heroes")]
    LoopVerticalScrollRect mRoleScroll = null!;

    [Child("NameNode/Form/Name")]
    CInputField mNameInput = null!;

    [Child("NameNode/Form/Random")]
    CButton mRandomBtn = null!;

    [Child("NameNode/Form/Sure")]
    CButton mSureBtn = null!;

    /// <summary>
    /// A button for systems whose keyboard can't write into a window. It is hidden, because there are none.
    /// </summary>
    [Child("NameNode/Form/TextInput")]
    CButton mTextInputBtn = null!;

    [Child("NameNode/Leave")]
    CButton mLeaveBtn = null!;

    [Child("NameNode/Account")]
    CText mAccount = null!;

    [Child("JoinCountry")]
    SceneObject mJoinCountryNode = null!;

    CreateSceneType mCreateSceneType = CreateSceneType.None;
    string mTempCreateName = "";
    int mChooseGeneralIndex = 1;
    int mAreaNameType;

    /// <summary>
    /// Whether the player has already been asked to choose a province. The map isn't built a second time.
    /// </summary>
    bool isAlreadyShow;

    JoinCountrySubPanel? mJoinCountrySubPanel;

    public override void OnStart()
    {
        base.OnStart();
        mRandomBtn.Owner.SetActive(true);
        mRandomBtn.Clicked.Add(OnRandomClick);
        mSureBtn.Clicked.Add(OnClickSure);
        mLeaveBtn.Clicked.Add(BackToLogin);
        mNameInput.MaxWidth = PlayerNames.LongestRole(API.mFilterManager.GetMaxLength());
        // Use the text of the field, because the event also reports letters that were too many.
        mNameInput.Changed.Add(_ => mTempCreateName = mNameInput.Text);
        mNameInput.Submitted.Add(OnClickSure);
        mTextInputBtn.Owner.SetActive(false);
        StartNotices();
        mRoleScroll.SetCellClass<RoleHeroScrollCell>();
        mRoleScroll.On<RoleHeroCellData>(SelectHeroEvent, OnSelHeroItem);
        mJoinCountrySubPanel = new(mJoinCountryNode);
        API.UITools.SetRawImage(mBackTex, ResourceDefine.BackgroundPath, "SevenBg", "default");
        MapStart();
        Subscriptions.Listen(EventDefine.Login_Reply, OnLoginSucessHandler);
        Subscriptions.Listen(EventDefine.Login_Error, OnLoginFailureHandler);
        Subscriptions.Listen(EventDefine.UWPChatText, OnUwpChatText);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is not null)
        {
            mCreateSceneType = CreatePowerSceneService.GetReason(varStore);
            ShowMapOrName(mCreateSceneType);
            if (mCreateSceneType == CreateSceneType.NoCreateRole)
                RefreshHeadIconData();
            // Show the name of the account, so that players who have mistyped it see why they have no role.
            mAccount.text = Wording.Labelled(
                API.Text.GetUIString("UISetting_Account"),
                PlainText.Escape(LoginDataManager.Instance.strCurrentUserName)
            );
        }
        ShowReSelectRegion();
    }

    /// <summary>Shows the view that fits the situation: for the name, for the old nation or for the province.</summary>
    public void ShowMapOrName(CreateSceneType type)
    {
        // If the server has no old nations, let the player choose a province.
        if (type == CreateSceneType.JoinCountry && API.Role.CreateRoleCountryNew.Length == 0)
            type = CreateSceneType.AlreadyCreateRole;
        switch (type)
        {
            case CreateSceneType.CityMove when !API.Role.NewWrold:
                ShowView(map: true);
                MapShow();
                HideChoice();
                break;
            case CreateSceneType.JoinCountry:
                ShowView(country: true);
                break;
            case CreateSceneType.NoCreateRole:
                ShowView(name: true);
                break;
            default:
                if (isAlreadyShow)
                    return;
                isAlreadyShow = true;
                ShowView(map: true);
                MapShow();
                break;
        }
    }

    /// <summary>Shows one of the three views and hides the others.</summary>
    void ShowView(bool name = false, bool map = false, bool country = false)
    {
        mNameNode.SetActive(name);
        mMapNode.SetActive(map);
        if (country)
            mJoinCountrySubPanel?.Open(null);
        else
            mJoinCountrySubPanel?.Close();
    }

    /// <summary>
    /// Updates the map when the shape of the screen has changed, because a wider window shows more of it. The layout
    /// adapts on its own.
    /// </summary>
    public void OnRefreshHeroPanel()
    {
        if (mMapNode.Active && mProvincePosDic.Count > 0)
            FreshMapUI();
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(FixingCreatingRoleTimerHandler);
        OnHideMap();
        DestroyRoll();
        mJoinCountrySubPanel?.OnDestroy();
        mJoinCountrySubPanel = null;
        base.OnDestroy();
    }

    // ---------- portraits

    void RefreshHeadIconData()
    {
        if (Tables.Get<DRoleHeadRoleSer>()?.Data is not { Length: > 0 } rows)
            return;
        var isChinese = Language.LanguageVersion == LanguageType.China;
        var heroes = new List<RoleHeroCellData>();
        foreach (var row in rows)
            heroes.Add(new(row.RoleConfig, row.ID, isChinese ? row.ChinaAreaNameType : row.AreaNameType, heroes.Count));
        mRoleScroll.ClearCells();
        mRoleScroll.Fill(heroes);
        OnSelHeroItem(heroes[0]);
        EnableSureButton();
        mNameInput.Focus();
    }

    void OnSelHeroItem(RoleHeroCellData hero)
    {
        var picture = API.UITools.Get2048HeroPath(hero.generalID);
        API.UITools.SetRawImage(mHeroTex, ResourceDefine.Hero2048PhotoPath, picture, "default");
        API.UITools.SetRawImage(mHeroLight, ResourceDefine.Hero2048PhotoPath, picture, "default");
        mChooseGeneralIndex = hero.heroID;
        mAreaNameType = hero.areaNameType;
        mRoleScroll.SelectedIndex = hero.index;
        mRoleScroll.RefreshCells();
    }

    public void DestroyRoll()
    {
        mRoleScroll.ClearCells(true);
        mRoleScroll.RemoveEventListeners();
    }

    // ---------- the name

    void OnRandomClick()
    {
        if (Tables.Get<RandomNameSerializer>() is not { } names)
            return;
        mNameInput.Text = names.GetRandomName(
            Language.LanguageVersion.ToString(),
            mAreaNameType.ToString(),
            mTempCreateName
        );
    }

    void OnClickSure()
    {
        if (!mSureBtn.Interactable)
            return;
        mTempCreateName = mTempCreateName.Trim();
        if (API.mFilterManager.ComplainAbout(mTempCreateName))
        {
            EnableSureButton();
            mNameInput.Focus();
            return;
        }
        mSureBtn.Interactable = false;
        Helper.Timer.DestroyTimer(FixingCreatingRoleTimerHandler);
        Helper.Timer.CreateNormalTimer(FixingCreatingRoleTimerHandler, TimeoutSeconds, OnCreationTimeout);
        var role = VarStore.CreateVarStore();
        // The place in the list of roles. Each account has only one.
        role.AddInt(0);
        role.AddWideStr(mTempCreateName);
        role.AddInt(mChooseGeneralIndex);
        Helper.Net.CreateRole(role);
        role.Destroy();
    }

    void EnableSureButton()
    {
        mSureBtn.Interactable = true;
        Helper.Timer.DestroyTimer(FixingCreatingRoleTimerHandler);
    }

    void OnCreationTimeout(VarStore? varStore)
    {
        if (!mNameNode.Active)
            return;
        BackToLogin();
        API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode1001")); // "The server does not answer. Please try…"
    }

    static void BackToLogin()
    {
        API.UIService.Close<CreatPowerPanelService>();
        API.Setting.BackToLogin();
    }

    /// <summary>
    /// Handles a login. If there is still no role, this was only a reconnect, and the request with the name was lost.
    /// The player can send it again.
    /// </summary>
    void OnLoginSucessHandler(ObjectEvent e)
    {
        if (Helper.Net.GetRoleCount() == 0)
            EnableSureButton();
        else
            Helper.Timer.DestroyTimer(FixingCreatingRoleTimerHandler);
    }

    /// <summary>
    /// Lets the player try again after an error, such as a refused name. A message box says what is wrong.
    /// </summary>
    void OnLoginFailureHandler(ObjectEvent e)
    {
        EnableSureButton();
        // Focus the field first, because the message box returns the keyboard to the field that has it now.
        if (mNameNode.Active)
            mNameInput.Focus();
    }

    /// <summary>Does nothing, because this system has no keyboard outside the window.</summary>
    void OnUwpChatText(ObjectEvent e) { }
}
