namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of a building on the map, owned by a player or an alliance. It shows the building on the left, and on the
/// right the effects and conditions of its next level with the buttons that start or stop the work. A new building gets
/// its name here.
/// </summary>
public abstract class BuildingWorkPanel(string layout, int maxNameWidth) : IPanel(layout)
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
    protected CText mConditionTitle = null!;

    [Child("CanLevel/UpgradeEffect")]
    protected LoopVerticalScrollRect mNextEffects = null!;

    [Child("CanLevel/LoopScrollRect")]
    protected LoopVerticalScrollRect mConditions = null!;

    [Child("CanLevel/UpgradeBtn")]
    protected CButton mUpgradeBtn = null!;

    [Child("CanLevel/UpgradeBtn/Text")]
    protected CText mUpgradeText = null!;

    [Child("CanLevel/BuildBtn")]
    protected CButton mBuildBtn = null!;

    [Child("CanLevel/Tips")]
    protected CText mTips = null!;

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

    protected abstract bool IsNew { get; }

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
        mConditions.SetCellClass<PersonalBuildUPanel.ResLoopScroll>();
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

    protected void ShowRemainingTime(long endTime) => Countdown.Start(mTips, endTime, onChange: remainingSeconds =>
            // "Under construction"
            mTips.text = API.Text.GetUIString("BuildDetail004") + "  " + Countdown.Write(remainingSeconds));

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
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("AllianceBuildPanel10")); // "Enter a name."
        else if (name == API.ChatDataTool.ProcessBuildName(DefaultName))
            BuildWithName(DefaultName);
        else if (API.mFilterManager.IsContainFilterWords(name) || !PlayerNames.Fits(name, maxNameWidth))
            API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode21109")); // "This name is not allowed. Use only…"
        else
            BuildWithName(name);

        void BuildWithName(string chosenName)
        {
            mSure.SetActive(false);
            Build(chosenName);
        }
    }
}
