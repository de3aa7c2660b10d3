namespace Ordovan.GameLogic.UI;

// The buttons that do something with the hero.
public sealed partial class NewHeroCardInfoPanel
{
    static readonly Color lockedColor = new(1, 0.82f, 0.4f);
    static readonly Color unlockedColor = new(1, 1, 1, 0.4f);

    [Child("FF/NameArea/Share")]
    CButton mShare = null!;

    [Child("FF/NameArea/Lock")]
    LateButton mLock = null!;

    [Child("FF/NameArea/Lock/Icon")]
    CImage mLockSign = null!;

    [Child("FF/NameArea/Reset")]
    CButton mReset = null!;

    [Child("FF/Controls1/Choice/SubBtns/GetWay")]
    CButton mBtnGetWay = null!;

    [Child("FF/Controls1/Choice/SubBtns/Advanced")]
    CButton mBtnAdvance = null!;

    [Child("FF/Controls1/Choice/SubBtns/Advanced/redpoint")]
    SceneObject mAdvanceRedPoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Evo")]
    CButton mHeroEvoBtn = null!;

    [Child("FF/Controls1/Choice/SubBtns/Evo/redpoint")]
    SceneObject mHeroEvoRedpoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Talents")]
    CButton mBtnTalents = null!;

    [Child("FF/Controls1/Choice/SubBtns/Talents/Tree")]
    CText mTalentTree = null!;

    [Child("FF/Controls1/Choice/SubBtns/Talents/redpoint")]
    SceneObject mTalentRedPoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Formation")]
    CButton mBtnFormation = null!;

    [Child("FF/Controls1/Choice/SubBtns/Profession")]
    CButton mBtnProfession = null!;

    [Child("FF/Controls1/Choice/SubBtns/Profession/Job")]
    CText mProfession = null!;

    [Child("FF/Controls1/Choice/SubBtns/Profession/redpoint")]
    SceneObject mProfessionRedPoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Legend")]
    CButton mBtnLegend = null!;

    [Child("FF/Controls1/Choice/SubBtns/Legend/redpoint")]
    SceneObject mLegendRedPoint = null!;

    /// <summary>Shows the buttons that make sense for this hero.</summary>
    void ShowButtons(General hero)
    {
        mShare.Owner.SetActive(IsOwn && ChatPanelService.IsOpen);
        mLock.Owner.SetActive(IsOwn);
        mLockSign.Color = hero.IsLocked ? lockedColor : unlockedColor;
        mLock.Meaning = (hero.strUID, hero.ProtectState);
        mReset.Owner.SetActive(IsOwn && hero.nLevel > 1);
        mBtnGetWay.Owner.SetActive(!hero.InGeneralData && Heroes?.FindOwned(hero.strID) is null);
        var hasAllStars = HeroLevels.HasAllStars(hero.nStage, hero.nColor);
        mBtnAdvance.Owner.SetActive(IsOwn && !hasAllStars);
        // The player's own heroes can evolve once they have all stars. For others the button is a preview, which is
        // there from the era of emperors on.
        var offersEvolution = IsOwn ? hasAllStars : API.Role.IsNewWorld;
        mHeroEvoBtn.Owner.SetActive(offersEvolution && DSerMgr.Ins.GetEvoInfoByHeroID(hero.strID) is not null);
        mBtnTalents.Owner.SetActive(IsOwn);
        // Name the talent tree in which the hero has got furthest.
        mTalentTree.text =
            hero.InGeneralData && API.DataService.Running<HeroTalentDataService>() is { } talents
                ? API.Text.GetUIString("TalentTreeType" + talents.GetTalentTreeIDByMaxNodeCount(hero.objIndex))
                : "";
        mBtnProfession.Owner.SetActive(IsOwn);
        mProfession.text =
            hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE
                ? ""
                : API.Text.GetNameString(hero.AssistJob.ToString());
    }

    /// <summary>Marks the buttons with which the player can improve the hero now.</summary>
    void ShowRedPoints(General hero)
    {
        mAdvanceRedPoint.SetActive(IsOwn && HeroUpgrades.CanAddStar(hero));
        mHeroEvoRedpoint.SetActive(IsOwn && HeroUpgrades.CanEvolve(hero));
        mProfessionRedPoint.SetActive(IsOwn && HeroUpgrades.CanBecomeOfficer(hero));
        mTalentRedPoint.SetActive(IsOwn && (HeroUpgrades.CanSpendTalentPoints(hero) || TalentBooks.CanLearnAny(hero)));
        mLegendRedPoint.SetActive(IsOwn && API.DataService.Running<HeroBondDataService>()?.CanImproveAny(hero) == true);
    }

    /// <summary>Opens the window for evolving the player's own hero. For other heroes, shows their next form.</summary>
    void OnEvolution()
    {
        if (DSerMgr.Ins.GetEvoInfoByHeroID(mGeneral?.strID) is not { } row)
            return;
        if (IsOwn)
            API.UIService.Open<HeroEvoPanelService>(row);
        else if (HeroManager.Instance.GetHeroInfoByHeroId(row.NewHeroID) is { } card)
            ShowOther(new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0));
    }

    /// <summary>
    /// Opens the window that says where to get the hero. If the hero is the later form of another one, the window says
    /// where to get the card for evolving instead.
    /// </summary>
    void OnGetWay()
    {
        if (DSerMgr.Ins.GetEvoInfoByNewHeroID(mGeneral?.strID) is { } evolution)
            AcquiringWayPanelService.OpenForEvolution(evolution.ConsumeCardID);
        else
            AcquiringWayPanelService.OpenForHero(mGeneral?.strID ?? "");
    }
}
