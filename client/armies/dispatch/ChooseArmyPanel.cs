namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player chooses the army to send.</summary>
[Layout("ChooseArmyPanel")]
public sealed partial class ChooseArmyPanel : IPanel
{
    /// <summary>Raised when the player has chosen an army from the list, with its <see cref="ArmyItem"/>.</summary>
    public const int CLICK_SHOWARMYGENERAL = 1001;

    /// <summary>Raised when the player clicks the button for new armies.</summary>
    public const int CLICK_CREATE_ARMY = 1003;

    /// <summary>The height of the line below the lists that says why no army is suitable.</summary>
    const float MaxTipHeight = 76;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("BGMask")]
    CButton mBtnCloseBG = null!;

    [Child("UI/BigArmyList")]
    LoopVerticalScrollRect mBigArmyList = null!;

    [Child("UI/SmallArmyList")]
    LoopVerticalScrollRect mSmallArmyList = null!;

    [Child("UI/BtnCreatArmy")]
    CButton mCreatArmy = null!;

    [Child("UI/Text (1)")]
    CText mTextTitle = null!;

    [Child("UI/Tip")]
    SceneObject mTip = null!;

    [Child("UI/Tip/Text")]
    CText mTipText = null!;

    [Child("UI/Only")]
    CText mOnly = null!;

    [Child(nameof(HelpPanel))]
    SceneObject mObjHelp = null!;

    [Child("HelpPanel/BG")]
    CButton mBtnHelpMask = null!;

    [Child("HelpPanel/BtnClose")]
    CButton mBtnHelpClose = null!;

    [Child("HelpPanel/BtnSure")]
    CButton mBtnSure = null!;

    LoopVerticalScrollRect mArmyListScrollRect = null!;
    MarchPlan? plan;

    /// <summary>The text key of what heroes can learn at the target; empty for other places.</summary>
    string lesson = "";

    /// <summary>How much lower the lists are now, to leave room for the line below them.</summary>
    float tipHeight;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseBG.Clicked.Add(Close);
        mCreatArmy.Clicked.Add(() => Raise(CLICK_CREATE_ARMY));
        foreach (var button in new CButton[] { mBtnHelpMask, mBtnHelpClose, mBtnSure })
            button.Clicked.Add(() => mObjHelp.SetActive(false));
        var usesSmallRows = API.Setting.ShowSmallArmyItem;
        mArmyListScrollRect = usesSmallRows ? mSmallArmyList : mBigArmyList;
        mSmallArmyList.Owner.SetActive(usesSmallRows);
        mBigArmyList.Owner.SetActive(!usesSmallRows);
        mBigArmyList.SetCellClass<ChooseArmyLoopScrollItem>();
        mSmallArmyList.SetCellClass<ChooseArmySmallItem>();
        mArmyListScrollRect.On<ArmyItem>(ChooseArmyLoopScrollItem.ChooseArmyPanel_ChooseArmy, ChooseArmy);
    }

    public override void OnShow(VarStore? varStore)
    {
        var arguments = varStore?.Get<ChooseArmyPanelService.Arguments>();
        plan = arguments?.Plan;
        lesson = arguments?.Lesson ?? "";
        if (plan is not null)
            mTextTitle.text = API.Text.GetUIString(plan.Kind.Title);
        if (plan is ChallengeAttempt challenge)
            mOnly.text = challenge.OnlySoldiers;
        else if (plan is { Work: CollectType.CT_SEARCH or CollectType.CT_SALVAGE } search)
            mOnly.text = search.Explanation;
        else
            mOnly.text = "";
        base.OnShow(varStore);
    }

    /// <summary>Shows the armies. If none of them is suitable, a line below the list says why.</summary>
    public void ShowArmy(List<ArmyItem> rows)
    {
        var tip = GetUnsuitableReason(rows);
        mTip.SetActive(tip.Length > 0);
        mTipText.text = tip;
        var newTipHeight = tip.Length > 0 && rows.Count > 0 ? MaxTipHeight : 0;
        foreach (var list in new LoopVerticalScrollRect[] { mBigArmyList, mSmallArmyList })
            list.Box.OffsetMin += new Vector2(0, newTipHeight - tipHeight);
        tipHeight = newTipHeight;
        mArmyListScrollRect.Fill(rows);
    }

    /// <summary>
    /// Returns the reason why none of the armies is suitable, or an empty string if no reason is known.
    /// </summary>
    string GetUnsuitableReason(List<ArmyItem> rows)
    {
        if (rows.Count == 0)
            return API.Text.GetUIString("ChooseArmyPanel_None");
        if (!rows.Exists(static row => row.Way.IsOpen))
            return API.Text.GetStringPlus(plan?.BlockedReason ?? MarchRefusals.NoRoute);
        if (plan is null)
            return "";
        if (plan.MarchT.IsExplorerMarch())
            return HasFreeArmy(rows, static row => ExplorerMarch.GetObstacle(row) is null)
                ? ""
                : API.Text.GetSysString(ExplorerMarch.GetNoArmyMessage(plan.MarchT));
        if (plan.MarchT == MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC)
            return HasFreeArmy(rows, static row => FleetCrew.GetObstacle(row.Heroes) is null)
                ? ""
                : API.Text.GetSysString(SeaTrade.NeedsMerchant);
        if (WorkRules.MinHeroes(plan.Work) > 0 && !HasFreeArmy(rows, static row => row.HasEnoughHeroes))
            return API.Text.GetStringPlus(MarchRefusals.TooFewHeroes);
        return "";
    }

    /// <summary>Returns whether an army that is idle at home meets a condition.</summary>
    static bool HasFreeArmy(List<ArmyItem> rows, Predicate<ArmyItem> isSuitable) =>
        rows.Exists(row => row.army.IsAtHome && isSuitable(row));

    void ChooseArmy(ArmyItem row)
    {
        if (row.IsTooTired)
            mObjHelp.SetActive(true);
        else if (CanLearn(row))
            Raise(CLICK_SHOWARMYGENERAL, row);
    }

    /// <summary>
    /// Returns whether the army may go to the target. If all its heroes have already learned everything that they can
    /// learn there, tells the player so and returns false.
    /// </summary>
    bool CanLearn(ArmyItem row)
    {
        if (lesson.Length == 0 || !HeroLessons.HaveLearnedAll(row.Heroes, row.TargetPos))
            return true;
        // "Your heroes can learn no more {0} here."
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_WorldTreasure_13", API.Text.GetUIString(lesson)));
        return false;
    }
}
