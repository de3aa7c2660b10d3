namespace Ordovan.GameLogic.UI;

// The form for the name and the portrait of a new role.
public sealed partial class CreatPowerPanel
{
    const string FixingCreatingRoleTimerHandler = "FixingCreatingRoleTimerHandler";
    const float TimeoutSeconds = 30;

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

    [Child("NameNode/Leave")]
    CButton mLeaveBtn = null!;

    [Child("NameNode/Account")]
    CText mAccount = null!;

    string mTempCreateName = "";
    int mChooseGeneralIndex = 1;
    int mAreaNameType;

    void StartNameForm()
    {
        mRandomBtn.Clicked.Add(OnRandomClick);
        mSureBtn.Clicked.Add(OnClickSure);
        mLeaveBtn.Clicked.Add(BackToLogin);
        mNameInput.MaxWidth = API.mFilterManager.LongestName;
        // Use the text of the field, because the event also reports letters that were too many.
        mNameInput.Changed.Add(_ => mTempCreateName = mNameInput.Text);
        mNameInput.Submitted.Add(OnClickSure);
        mRoleScroll.SetCellClass<RoleHeroScrollCell>();
        mRoleScroll.On<RoleHeroCellData>(SelectHeroEvent, OnSelHeroItem);
        API.UITools.SetRawImage(mBackTex, ResourceDefine.BackgroundPath, "SevenBg");
        // Show the name of the account, so that players who have mistyped it see why they have no role.
        mAccount.text = Wording.Labelled(
            API.Text.GetUIString("UISetting_Account"),
            PlainText.Escape(LoginDataManager.Instance.strCurrentUserName)
        );
        Subscriptions.Listen(EventDefine.Login_Reply, OnLoginSucessHandler);
        Subscriptions.Listen(EventDefine.Login_Error, OnLoginFailureHandler);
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
        API.UITools.SetRawImage(mHeroTex, ResourceDefine.Hero2048PhotoPath, picture);
        API.UITools.SetRawImage(mHeroLight, ResourceDefine.Hero2048PhotoPath, picture);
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
        Raise(CreateRole, mTempCreateName, mChooseGeneralIndex);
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
        LoginSceneService.Return();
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
}
