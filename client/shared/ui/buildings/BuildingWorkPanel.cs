namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of a building on the map, owned by a player or an alliance. It shows the building on the left, and on the
/// right the effects and conditions of its next level with the buttons that start or stop the work. A new building gets
/// its name here.
/// </summary>
public abstract partial class BuildingWorkPanel(int maxNameWidth) : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("BackGround/Close")]
    CButton mClose = null!;

    [Child("BackGround/Tile")]
    protected CText mTitle = null!;

    [Child("Left/Icon")]
    protected CRawImage mIcon = null!;

    [Child("Left/ImgNameBg/NameLevel")]
    CText mNameLevel = null!;

    [Child("Left/imgDesTitle/Desc")]
    protected CText mDesc = null!;

    [Child("CanLevel")]
    protected SceneObject mCanLevel = null!;

    [Child("CanLevel/imgLine/NextLevel")]
    CText mEffectTitle = null!;

    [Child("CanLevel/imgUpgradeLine/txtUpgrade")]
    CText mConditionTitle = null!;

    [Child("CanLevel/UpgradeEffect")]
    protected LoopVerticalScrollRect mNextEffects = null!;

    [Child("CanLevel/LoopScrollRect")]
    protected LoopVerticalScrollRect mConditions = null!;

    [Child("CanLevel/UpgradeBtn")]
    protected CButton mUpgradeBtn = null!;

    [Child("CanLevel/UpgradeBtn/Text")]
    CText mUpgradeText = null!;

    [Child("CanLevel/BuildBtn")]
    protected CButton mBuildBtn = null!;

    [Child("CanLevel/Tips")]
    CText mTips = null!;

    [Child("MaxLevel")]
    protected CText mMaxLevel = null!;

    [Child("Sure")]
    SceneObject mSure = null!;

    [Child("Sure/lbl")]
    CText mSureTitle = null!;

    [Child("Sure/name")]
    CInputField mSureName = null!;

    [Child("Sure/Sure")]
    CButton mSureBtn = null!;

    [Child("Sure/BtnClose")]
    CButton mSureClose = null!;

    /// <summary>The conditions for the next work. Empty during work, because that has already been paid for.</summary>
    protected List<ResLoopScrollItemData> mList { get; private set; } = [];

    protected abstract bool IsNew { get; }

    /// <summary>
    /// The time at which the current work on the building ends, in seconds since 1970. 0 if there is none.
    /// </summary>
    protected abstract long WorkEnd { get; }

    /// <summary>
    /// Whether work is in progress. This lasts until the server reports the end, because the next price isn't known
    /// before.
    /// </summary>
    protected bool UpGrading => WorkEnd > 0;

    /// <summary>The text key of the building's kind.</summary>
    protected abstract string KindName { get; }

    /// <summary>
    /// The default name. It is stored as a text key, so that each player reads it in their own language.
    /// </summary>
    protected virtual string DefaultName => KindName;

    protected abstract void OnClickBuildHandler();

    /// <summary>Orders the new building.</summary>
    /// <param name="name">The name that the player has given it.</param>
    protected abstract void Build(string name);

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mNextEffects.SetCellClass<BuildLevelUpEffectCell>();
        mConditions.SetCellClass<ResLoopScroll>();
        mBuildBtn.Clicked.Add(OnClickBuildHandler);
        mSureBtn.Clicked.Add(OnClickSureBuildHandler);
        mSureName.Submitted.Add(OnClickSureBuildHandler);
        mSureClose.Clicked.Add(() => mSure.SetActive(false));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mSure.SetActive(false);
    }

    protected void ShowTitles(int level)
    {
        var name = API.Text.GetUIString(KindName);
        mNameLevel.text = level > 0 ? Wording.Level(name, level) : name;
        // "What it does" / "What it brings"
        mEffectTitle.text = API.Text.GetUIString(IsNew ? "HeroTalentTree007" : "BuildDetail008");
        // "What it needs" / "What it needs"
        mConditionTitle.text = API.Text.GetUIString(IsNew ? "UIPeeragePanel008" : "BuildDetail007");
        mBuildBtn.Owner.SetActive(IsNew);
        mUpgradeBtn.Owner.SetActive(!IsNew);
    }

    protected void ShowCondScroll(IEnumerable<ResLoopScrollItemData> conditions)
    {
        mList = UpGrading ? [] : [.. conditions];
        mConditionTitle.Owner.SetActive(mList.Count > 0);
        mConditions.Fill(mList);
    }

    /// <summary>The text that says that a condition isn't met, or null if all are.</summary>
    protected string? MissingText
    {
        get
        {
            if (mList.TrueForAll(static condition => condition.IsMet))
                return null;
            return API.Text.GetUIString(IsNew ? "UI_PersonalBuildBuild_Tip" : "UI_PersonalBuildUpgrade_Tip");
        }
    }

    /// <summary>Shows the buttons, and how long the current work takes.</summary>
    /// <param name="obstacle">The text that says why the player can't start work, or null if they can.</param>
    protected void ShowWork(string? obstacle)
    {
        // "Upgrade"
        mUpgradeText.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mBuildBtn.LooksDisabled = obstacle is not null;
        mUpgradeBtn.LooksDisabled = obstacle is not null && !UpGrading;
        mTips.Owner.SetActive(UpGrading || obstacle is not null);
        if (UpGrading)
            Countdown.Start(mTips, WorkEnd, onChange: remainingSeconds =>
                // "Under construction"
                mTips.text = API.Text.GetUIString("BuildDetail004") + "  " + Countdown.Write(remainingSeconds));
        else
        {
            Countdown.End(mTips);
            mTips.text = API.Text.GetUIString("StaticsFontColorRed2", obstacle);
        }
    }

    protected void AskForName()
    {
        mSure.SetActive(true);
        // "Name for the {0}:"
        mSureTitle.text = API.Text.GetUIString("AllianceBuildPanel5", API.Text.GetUIString(KindName));
        var defaultName = API.ChatDataTool.ProcessBuildName(DefaultName);
        // Some translated default names are longer than the limit for players.
        mSureName.MaxWidth = Math.Max(maxNameWidth, PlayerNames.Width(defaultName));
        mSureName.Text = defaultName;
        mSureName.Focus();
    }

    void OnClickSureBuildHandler()
    {
        var name = mSureName.Text.Trim();
        if (name.Length == 0)
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(PlayerNames.Missing));
        else if (name == API.ChatDataTool.ProcessBuildName(DefaultName))
            BuildWithName(DefaultName);
        else if (!API.mFilterManager.IsNameAllowed(name, maxNameWidth))
            API.CommonUI.ShowMsgBox(API.Text.GetSysString(PlayerNames.NotAllowed));
        else
            BuildWithName(name);

        void BuildWithName(string chosenName)
        {
            mSure.SetActive(false);
            Build(chosenName);
        }
    }
}
