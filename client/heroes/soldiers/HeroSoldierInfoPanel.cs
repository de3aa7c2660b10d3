/*
 * Describes one kind of soldiers at one level, with buttons that depend on where the window was
 * opened. OnShow stores the hero and that place, then UpdateUI looks up the soldiers' row and
 * fills the values, the buttons and the list of heroes. OnEvoReview runs UpdateUI again with the
 * promoted soldiers, so the preview replaces the content of the same window. OnSwitch and OpenHero
 * lead to other windows and close this one.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The description of soldiers, and of those that they can be promoted to.</summary>
[Layout("HeroSoldierInfoPanel")]
public sealed class HeroSoldierInfoPanel : IPanel
{
    const float ButtonOffset = 114;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/tips/Btn")]
    CButton mBtnAcquire = null!;

    [Child("UI/btnEvoReview")]
    CButton mBtnEvoReview = null!;

    [Child("UI/btnSwitch")]
    CButton mBtnSwitch = null!;

    [Child("UI/SubUI")]
    SceneObject mSubUI = null!;

    [Child("UI/LearnHero")]
    SceneObject mLearnHero = null!;

    [Child("UI/LearnHero/NoneHero")]
    SceneObject mNoneHero = null!;

    [Child("UI/LearnHero/HasHero")]
    SceneObject mHasHero = null!;

    [Child("UI/LearnHero/HasHero/HeroScroll")]
    LoopHorizontalScrollRect mHeroScroll = null!;

    HeroSoldierSubInfoPanel mInfo = null!;
    General? mGeneral;
    int mSoldierLvType;
    HeroCardPhoto.Type mFromType;

    /// <summary>Whether the window shows what the soldiers can be promoted to.</summary>
    bool mIsEvoState;

    /// <summary>
    /// The name belongs to the line, so all levels of a line share it.
    /// </summary>
    public static string GetName(int soldierLvType) =>
        API.Text.GetNameString("SoldierUpgrade" + SoldierRules.LineOf(soldierLvType));

    static DSoldierEvoInfo? FindEvolution(int soldierLvType) =>
        Tables.Get<DSoldierEvoSer>()?.GetUpgradeBySoldierLvType(soldierLvType);

    public override void OnStart()
    {
        base.OnStart();
        mInfo = new(mSubUI, Deep);
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnEvoReview.Clicked.Add(OnEvoReview);
        mBtnSwitch.Clicked.Add(OnSwitch);
        mHeroScroll.SetCellClass<HeroIconCell>();
        mHeroScroll.On<General>(HeroIconCell.ON_CLICK, OpenHero);
        // The field is read at the time of the click, so during a preview this opens the sources
        // of the promoted soldiers.
        mBtnAcquire.Clicked.Add(() => AcquiringWayPanelService.OpenForSoldiers(mSoldierLvType));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Without arguments the id is 0, and UpdateUI closes the window unless the table has a row
        // for it.
        var arguments = varStore?.Get<HeroSoldierInfoPanelService.Arguments>() ?? new(Soldiers: 0);
        mGeneral = arguments.Hero;
        mFromType = arguments.From;
        UpdateUI(arguments.Soldiers);
    }

    public override void OnDestroy()
    {
        mInfo.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>Shows these soldiers, or closes the window if they don't exist.</summary>
    void UpdateUI(int soldierLvType)
    {
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldierLvType) is not { } row)
        {
            Close();
            return;
        }
        // Set this before the calls below: CanLead, FindEvolution and ShowLearners work with the
        // field, not with the parameter.
        mSoldierLvType = soldierLvType;
        mInfo.Show(soldierLvType, mGeneral);
        ShowButtons(row);
        ShowLearners();
    }

    /// <summary>Shows the buttons that make sense for these soldiers where the player opened the window.</summary>
    void ShowButtons(SoldierLvTypeInfo row)
    {
        mBtnAcquire.Owner.SetActive(mGeneral is null || mFromType != HeroCardPhoto.Type.HERO_CARD_INFO);
        // Replacing is offered only on a hero's page, for a hero with InGeneralData set whose
        // colour permits it and who has exactly these soldiers.
        mBtnSwitch.Owner.SetActive(
            mFromType == HeroCardPhoto.Type.HERO_CARD_INFO
                && mGeneral is { InGeneralData: true }
                && SoldierRules.CanBeReplaced(mGeneral.nColor, row.Color)
                && CanLead(mGeneral)
        );
        // The preview is hidden on a hero's page and in the learning window, during a preview,
        // before the era of promotions, and for soldiers that are weak or have no promotion.
        mBtnEvoReview.Owner.SetActive(
            mFromType is not (HeroCardPhoto.Type.HERO_CARD_INFO or HeroCardPhoto.Type.LEARN_SOLDIER)
                && !mIsEvoState
                && API.Role.WorldType >= WorldTypes.PromotesSoldiers
                && !SoldierRules.AreWeak(row.Color)
                && FindEvolution(mSoldierLvType) is not null
        );
        // A single button is in the middle, two are side by side. The list of heroes on the left moves the button to
        // the right.
        var offset = 0f;
        if (mFromType == HeroCardPhoto.Type.LEARN_SOLDIER)
            offset = -ButtonOffset;
        else if (mBtnAcquire.Owner.ActiveSelf && mBtnEvoReview.Owner.ActiveSelf)
            offset = ButtonOffset;
        // The two buttons mirror each other. If both are visible, the offset of 114 puts this one
        // at -114 and the preview at 114. From the learning window the offset is -114, which puts
        // this one at 114.
        mBtnAcquire.Box.AnchoredPosition = mBtnAcquire.Box.AnchoredPosition with { X = -offset };
        mBtnEvoReview.Box.AnchoredPosition = mBtnEvoReview.Box.AnchoredPosition with { X = offset };
    }

    /// <summary>
    /// Compares the whole id including the level, so another level of the same line doesn't count.
    /// Without the running data service the answer is false.
    /// </summary>
    bool CanLead(General hero) =>
        API.DataService.Running<HeroSoldierDataService>()
            ?.GetSoldierTypeByHeropos(hero.objIndex)
            .Contains(mSoldierLvType) == true;

    void ShowLearners()
    {
        mLearnHero.SetActive(mFromType == HeroCardPhoto.Type.LEARN_SOLDIER);
        if (!mLearnHero.ActiveSelf)
            return;
        // Looks for heroes by line, so the level shown here doesn't matter. Without the data
        // service the list is empty and NoneHero appears.
        var heroes = API.DataService.Running<HeroSoldierDataService>()
            ?.GetGeneralListBySoldierLearnedType(SoldierRules.LineOf(mSoldierLvType))
            ?? [];
        mNoneHero.SetActive(heroes.Count == 0);
        mHasHero.SetActive(heroes.Count > 0);
        mHeroScroll.Fill(heroes);
    }

    static void OpenHero(General hero)
    {
        // A hero's page that is already open is closed first, so that it opens anew for the chosen
        // hero.
        API.UIService.Close<NewHeroCardInfoPanelSvr>();
        NewHeroCardInfoPanelSvr.OpenFor(hero);
        API.UIService.Close<SoldierLearnPanelService>();
        API.UIService.Close<HeroSoldierInfoPanelService>();
    }

    /// <summary>
    /// Offers to replace these soldiers. The hero's page must know them, because it handles the server's answer.
    /// </summary>
    void OnSwitch()
    {
        if (mGeneral is null)
            return;
        var toReplace = Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(mSoldierLvType);
        API.UIService.Running<NewHeroCardInfoPanelSvr>()?.toSwitchSoldierInfo = toReplace;
        API.UIService.Running<HeroCardInfoPanelService>()?.toSwitchSoldierInfo = toReplace; // This page is not in use.
        // An offer that still awaits the player's answer is reopened in place of the learning
        // window. The learning window opens if there is none, or if the data service isn't
        // running.
        if (API.DataService.Running<HeroSoldierDataService>()?.ReopenOffer(mGeneral) != true)
            API.UIService.Open<SoldierLearnPanelService>(
                new SoldierLearnPanelService.Arguments(
                    SoldierLearnPanelService.LearnType.Switch,
                    mGeneral,
                    mSoldierLvType
                )
            );
        Close();
    }

    void OnEvoReview()
    {
        if (FindEvolution(mSoldierLvType) is not { } evolution)
            return;
        // Set before UpdateUI, because ShowButtons reads it to hide the preview button.
        mIsEvoState = true;
        // The preview keeps the current level but never goes below the level of promotion. If that
        // were 5, soldiers of level 3 would be shown at 5 and those of level 7 at 7.
        var level = Math.Max(mSoldierLvType % SoldierRules.LevelsPerLine, SoldierRules.LevelOfPromotion);
        // An id is the line times LevelsPerLine plus the level, so this joins the promoted line
        // with the level chosen above.
        UpdateUI(SoldierRules.LineOf(evolution.TargetSoldierLvType) * SoldierRules.LevelsPerLine + level);
    }
}
