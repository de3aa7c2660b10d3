/*
 * Shows a hero's skill with the effect and cost of its next level, and asks for the raise through
 * an event. OnShow takes the hero and decides whether raising is allowed; Refresh then draws
 * everything and can be called again whenever the hero or the player's goods change. The window
 * doesn't change the level itself: it raises CLICK_LEVEL_UP, and a later Refresh notices the
 * higher level and plays the effect.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A hero's skill: what it does now, and what its next level costs.</summary>
[Layout("HeroSkillUpPanel")]
public sealed class HeroSkillUpPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the hero when the player raises the skill.</summary>
    public const int CLICK_LEVEL_UP = 1001;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/desc/skillIcon")]
    CRawImage mIcon = null!;

    [Child("UI/desc/Effect")]
    EffectWatcher mEffect = null!;

    [Child("UI/desc/skillName")]
    CText mName = null!;

    [Child("UI/desc/Type")]
    CText mType = null!;

    [Child("UI/desc/Target")]
    CText mTarget = null!;

    [Child("UI/desc/skillDesc")]
    CText mDesc = null!;

    [Child("UI/desc/Next")]
    CText mNext = null!;

    [Child("UI/Consume")]
    SceneObject mConsume = null!;

    [Child("UI/Consume/ExpendName")]
    CText mExpendName = null!;

    [Child("UI/Consume/ExpendNum")]
    CText mExpendNum = null!;

    [Child("UI/Consume/CostName")]
    CText mCost = null!;

    [Child("UI/Consume/BtnEvo")]
    CButton mBtnRaise = null!;

    [Child("UI/Consume/BtnGetWay")]
    CButton mBtnGetWay = null!;

    [Child("UI/MaxLevelTips")]
    CText mMastered = null!;

    General? mGeneral;

    /// <summary>
    /// Whether the player can raise the skill. It must be the skill of their own hero, and the window must not have
    /// been opened from the card book, or while a new card was revealed.
    /// </summary>
    bool mCanRaise;

    /// <summary>The treatise that raises the skill. The next level costs <see cref="Count"/> of them.</summary>
    public string MaterialId { get; private set; } = "";

    public int Count { get; private set; }

    /// <summary>
    /// Counted anew at each read, so the display, the click check and the request see the current
    /// stock of MaterialId.
    /// </summary>
    int OwnedTreatises => MaterialInfoService.Count(MaterialId);

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnRaise.Clicked.Add(OnClickBtnEvoHandler);
        mBtnGetWay.Clicked.Add(() => AcquiringWayPanelService.OpenForSkill(mGeneral?.nColor ?? 0));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<HeroSkillUpPanelService.Arguments>();
        mGeneral = arguments?.Hero;
        // The pattern also rejects a missing hero, so a window without arguments can't offer the
        // raise.
        mCanRaise =
            mGeneral is { InGeneralData: true }
            && arguments?.From is not (HeroCardPhoto.Type.PUB_RECRUIT or HeroCardPhoto.Type.ILLUSTRATED);
        Refresh();
    }

    public void Refresh()
    {
        // Keep the old object to compare levels. The effect plays if the level rose from, say, 3
        // to 4 on the same card; the test of strID keeps a different card with a higher level from
        // setting it off. If either hero is null, the comparison is false and the rest isn't read.
        var oldHero = mGeneral;
        mGeneral = GeneralInfoService.GetLatest(oldHero);
        if (mGeneral?.skillLevel > oldHero?.skillLevel && mGeneral.strID == oldHero.strID)
            PlayHeroSkillLevelUp();
        // Without a hero or a skill there is nothing to show, so the window closes itself.
        if (mGeneral is not { } hero || HeroManager.GetSkill(hero) is not ({ } skill, var level))
        {
            Close();
            return;
        }
        API.UITools.SetSkillImage(mIcon, skill.TextureName);
        mName.text = Wording.Level(API.Text.GetUIString(skill.Name), level);
        mType.text = API.Text.GetUIString(skill.TypeDesc);
        mTarget.text = API.Text.GetUIString(skill.TargetDesc);
        mDesc.text = API.UITools.GetSkillLevelDesc(skill, level);
        var nextLevel = HeroUpgrades.GetNextSkillLevel(level);
        mNext.text = nextLevel is null
            ? ""
            : API.Text.GetUIString("HeroSkill_Next", API.UITools.GetSkillLevelDesc(skill, level + 1));
        // The raise button lies inside this block, so at the highest level it is hidden even if
        // mCanRaise is true.
        mConsume.SetActive(nextLevel is not null);
        mBtnRaise.Owner.SetActive(mCanRaise);
        mMastered.Owner.SetActive(nextLevel is null);
        if (nextLevel is null || HeroManager.Instance.GetSkillUpMatByColor(hero.nColor) is not { } card)
            return;
        // Set this before OwnedTreatises is read below, because that property counts the items
        // with this ID.
        MaterialId = card.ID;
        Count = nextLevel.ConsumeNum;
        mExpendName.text = HeroManager.GetName(card.ID);
        mExpendNum.text = Wording.Cost(OwnedTreatises, Count);
        if (HeroCosts.GetPrice(nextLevel.ConsumeMoneyID, hero.nColor) is not { } price)
            return;
        mCost.text = HeroCosts.FormatPrice(price);
        // Too little money blocks the button, but too few treatises just grey it. With 3 of 5
        // treatises and enough money the click still arrives, and the handler can tell the player
        // what is lacking.
        mBtnRaise.Interactable = HeroCosts.CanPay(price);
        mBtnRaise.LooksDisabled = OwnedTreatises < Count;
    }

    void PlayHeroSkillLevelUp()
    {
        mEffect.PlayOnce();
        API.Sound.PlayUIAudio("UI_SoliderSkillLvlUp");
    }

    void OnClickBtnEvoHandler()
    {
        if (mGeneral is not { } hero)
            return;
        // The stock is checked again at the click, because the button stays clickable without
        // enough treatises.
        if (OwnedTreatises < Count)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("HeroSkillUpPanel_LackMat"));
        else
            SingleRequest.Send(mBtnRaise.Owner, () => (hero.strUID, OwnedTreatises), () => Raise(CLICK_LEVEL_UP, hero));
    }
}
