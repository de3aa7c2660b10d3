namespace Ordovan.GameLogic.UI;

/// <summary>The window for training soldiers to the next level. It stays open from level to level.</summary>
[Layout("HeroSoldierUpgradePanel")]
public sealed class HeroSoldierUpgradePanel : HeroSoldierChangeBase
{
    /// <summary>Raised when the player trains the soldiers. Value: the order for the server.</summary>
    public const int SOLDIER_UPGRADE = 1001;

    [Child("UI/Expend")]
    SceneObject mPrice = null!;

    [Child("UI/Expend/UpgradeLimit/Text")]
    CText mLimit = null!;

    [Child("UI/Top")]
    CText mTop = null!;

    [Child("UI/btnTeacher")]
    CButton mBtnTeacher = null!;

    [Child("UI/Effect_UI_SoliderUpgrade")]
    EffectWatcher mEffect = null!;

    /// <summary>The ID and the number of the manuals, as they are sent in the order.</summary>
    (string Card, int Count) manuals;

    /// <summary>
    /// The next level of the soldiers. The price consists of the manuals for this level, while the current level may
    /// have come from a promotion, which has another card.
    /// </summary>
    protected override int PricedSoldiers => mSoldierLvType + 1;

    public override void OnStart()
    {
        base.OnStart();
        mBtnTeacher.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                API.UIService.Open<HeroSoldierUpgradeCardService>(new SoldiersOfHero(hero, mSoldierLvType));
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<SoldiersOfHero>()?.ArePromoted == true)
            PlayEffect();
    }

    public void PlayEffect()
    {
        mEffect.Owner.SetActive(true);
        mEffect.ResetEffect();
        API.Sound.PlayUIAudio("UI_SoliderLvlUp");
    }

    protected override void Fill(General hero)
    {
        var soldierTypes = API.DataService.Running<HeroSoldierDataService>()?.GetSoldierTypeByHeropos(hero.objIndex)
            ?? [];
        // The soldiers may have gained a level since the last update.
        var currentLevel = soldierTypes.Find(type => SoldierRules.LineOf(type) == SoldierRules.LineOf(mSoldierLvType));
        if (currentLevel > 0)
            mSoldierLvType = currentLevel;
        var nextLevel = FindRow(mSoldierLvType + 1);
        if (
            nextLevel is not null
            && SoldierRules.NeedsPromotion(nextLevel.Level)
            && Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(mSoldierLvType) is not null
        )
        {
            Close();
            API.UIService.Open<HeroSoldierEvoPanelService>(new SoldiersOfHero(hero, mSoldierLvType));
            return;
        }
        var isHighestLevel = nextLevel is null || !SoldierRules.CanReachLevel(nextLevel.Color, nextLevel.Level);
        SetSoldierInfo(mSoldierLvType, isHighestLevel ? 0 : mSoldierLvType + 1);
        mPrice.SetActive(!isHighestLevel);
        mBtnAct.Owner.SetActive(!isHighestLevel);
        mTop.Owner.SetActive(isHighestLevel);
        mTop.text = API.Text.GetUIString(nextLevel is null ? "HeroSoldierUpgradePanel_Top" : SoldierRules.NeedsStars);
        mBtnTeacher.Owner.SetActive(false);
        if (isHighestLevel)
            return;
        ShowTerms(hero, nextLevel!);
    }

    /// <summary>Shows the price and the condition for the next level.</summary>
    void ShowTerms(General hero, SoldierLvTypeInfo nextLevel)
    {
        // With two kinds of cards, the order contains the ID of the second one and the number of the first one.
        manuals = ("", 0);
        if (nextLevel.ConsumeItems.Count > 0)
            manuals = (nextLevel.ConsumeItems[^1].ItemName ?? "", nextLevel.ConsumeItems[0].ItemVaule);
        var money = HeroCosts.GetPrice(nextLevel.ConsumeMoney, hero.nColor);
        var canPay = ShowPrice(nextLevel.ConsumeItems, money);
        var neededLevel = Tables.Get<SoldierHeroLvSerializer>()?.GetHeroLv(nextLevel.Level) ?? 0;
        mLimit.text =
            hero.nLevel < neededLevel
                ? API.Text.GetUIString(
                    "StaticsFontColorRed2",
                    API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitNotAchieve", neededLevel)
                )
                : API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitAchieve", neededLevel);
        mBtnAct.Interactable = canPay && hero.nLevel >= neededLevel;
        // If manuals are missing, another hero with these soldiers on their card can train them instead.
        mBtnTeacher.Owner.SetActive(
            !canPay
                && hero.nLevel >= neededLevel
                && HeroCosts.CanPay(money)
                && HeroSoldierDataService.FindTeachers(hero, mSoldierLvType).Count > 0
        );
    }

    protected override void Act(General hero) =>
        SingleRequest.Send(
            mBtnAct.Owner,
            () => mSoldierLvType,
            () =>
                Raise(
                    SOLDIER_UPGRADE,
                    new TrainSoldiers
                    {
                        Hero = hero.strUID,
                        LevelType = mSoldierLvType,
                        Manual = manuals.Card,
                        ManualCount = manuals.Count,
                    }
                )
        );
}
