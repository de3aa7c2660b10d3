using static Ordovan.GameLogic.Service.SoldierLearnPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with all soldiers that a hero can learn to lead, how many heroes have learned them, and the price of a
/// lesson.
/// </summary>
[Layout("SoldierLearnPanel")]
public sealed class SoldierLearnPanel : IPanel, IFollowsPurse
{
    /// <summary>
    /// Raised when the player wants the hero to learn to lead further soldiers. Values: the hero, and the SoldierLvType
    /// of any soldiers of the subclass that the hero is to learn.
    /// </summary>
    public const int OnClickLearnH = 1001;

    /// <summary>
    /// Raised when the player wants the hero to give up some soldiers for new ones. Values: the hero and the old
    /// soldiers' SoldierLvType.
    /// </summary>
    public const int OnClickSwitchH = 1002;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/Close")]
    CButton mBtnClose = null!;

    [Child("UI/Title")]
    CText mTitle = null!;

    [Child("UI/CText")]
    CText mTip = null!;

    [Child("UI/SoldierScroll")]
    LoopVerticalScrollRect mSoldierScroll = null!;

    [Child("UI/Copper/value")]
    CText mCopper = null!;

    [Child("UI/CNumText/value")]
    CText mCards = null!;

    [Child("UI/sure")]
    CButton mBtnSure = null!;

    LearnType mLearnType;
    General? mGeneral;
    int mCurrentSoldierType;

    /// <summary>How many heroes can learn to lead the same soldiers.</summary>
    public static int MaxLearners => API.Text.GetGameConfigInt(SoldierRules.MaxLearnersSetting);

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnSure.Clicked.Add(() =>
            Raise(mLearnType == LearnType.Learn ? OnClickLearnH : OnClickSwitchH, mGeneral, mCurrentSoldierType)
        );
        mSoldierScroll.SetCellClass<SoldierIconCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<Arguments>() is not { } arguments)
        {
            Close();
            return;
        }
        mLearnType = arguments.Type;
        mGeneral = arguments.Hero;
        mCurrentSoldierType = arguments.Soldiers;
        // "A new lesson" / "Change soldiers"
        mTitle.text = API.Text.GetUIString(mLearnType == LearnType.Learn ? "UI_LearnSoldier01" : "UI_LearnSoldier04");
        Refresh();
    }

    public void Refresh()
    {
        if (mGeneral is not { } hero)
            return;
        var cards = MaterialInfoService.Count(SoldierRules.Lesson);
        mCopper.text = Wording.Cost(CapitalService.OwnCopper, SoldierRules.LessonCopper);
        mCards.text = Wording.Cost(cards, 1);
        var subClass = GetSubClass(mCurrentSoldierType);
        var soldiers = CardBooks
            .Soldiers.Where(card => !SoldierRules.AreWeak(card.nColor) && GetSubClass(card.nSoldierLvType) == subClass)
            .Select(card => new SoldierIconCellData(hero, card))
            .ToList();
        mSoldierScroll.Fill(soldiers);
        var canLearnAny = soldiers.Exists(static row => row.CanLearn);
        mTip.text = canLearnAny
            ? API.Text.GetUIString("UI_LearnSoldier05", MaxLearners) // "Up to {0} heroes may learn to lead the same…"
            : API.Text.GetSysString(SoldierRules.KnowsAll);
        mBtnSure.Interactable = canLearnAny && CapitalService.OwnCopper >= SoldierRules.LessonCopper && cards > 0;
    }

    static SoldierSubClassEnum? GetSubClass(int soldiers) =>
        Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierSubClass(SoldierRules.LineOf(soldiers));
}
