namespace Ordovan.GameLogic.Manager;

/// <summary>
/// What the player can improve about a hero now, with the cards and the money that they have. Red points and buttons
/// use it. The orders are sent by the windows.
/// </summary>
public static class HeroUpgrades
{
    /// <summary>
    /// The politics from which on the red point suggests that a hero becomes an officer. Others can become one, too.
    /// </summary>
    const float PoliticsOfGoodOfficers = 80;

    /// <summary>Returns whether the player has the cards of a price.</summary>
    /// <param name="minKinds">How many kinds of cards the price must consist of at least. Rows with fewer are
    /// incomplete.</param>
    static bool HasCards(List<SI_ItemInfo> price, int minKinds) =>
        price.Count >= minKinds
        && price.TrueForAll(static card => MaterialInfoService.Count(card.ItemName) >= card.ItemVaule);

    /// <summary>Returns whether the player can improve any of their heroes.</summary>
    public static bool CanImproveAny() =>
        API.DataService.Running<GeneralInfoService>()?.GetGenerals().Exists(CanImprove) == true;

    /// <summary>
    /// Returns whether the player can improve the hero, for example with a star or a talent. False while the service
    /// for bonds isn't running.
    /// </summary>
    public static bool CanImprove(General hero) =>
        API.DataService.Running<HeroBondDataService>() is { } bonds
        && (
            CanAddStar(hero)
            || CanSpendTalentPoints(hero)
            || CanImproveSoldiers(hero, hero.nSoldierLvType)
            || CanBecomeOfficer(hero)
            || bonds.CanImproveAny(hero)
        );

    /// <summary>
    /// Returns whether the player has the card and the money for the hero's next star. False if the hero has all stars.
    /// </summary>
    public static bool CanAddStar(General hero) =>
        HeroManager.Instance.GetHeroUpMatByHeroId(hero.strID) is { } card
        && MaterialInfoService.Count(card.ID) > 0
        && Tables.Get<HeroStageSerializer>()?.GetHeroStageInfo(hero.strID, hero.nStage + 1) is { } nextStage
        && HeroCosts.CanPay(HeroCosts.GetPrice(nextStage.ConsumeMoney, hero.nColor));

    /// <summary>
    /// Returns whether the red point suggests spending the hero's talent points. It doesn't look for a talent that the
    /// hero can learn, and compares the player's money with a fixed amount instead of the talents' prices.
    /// </summary>
    public static bool CanSpendTalentPoints(General hero) =>
        hero.TalentPoint > 0 && HeroCosts.CanPay("HeroTalentCusume");

    /// <summary>
    /// Returns whether the hero has no profession yet, would make a good officer, and can become one now.
    /// </summary>
    public static bool CanBecomeOfficer(General hero) =>
        hero is { AssistJob: HeroAssistDef.AssistJobType.AJT_NONE, Policy: >= PoliticsOfGoodOfficers }
        && GeneralInfoService.GetDutyText(hero) is null
        && HeroCosts.CanPay("HeroAJConsume");

    // ---------- skill

    /// <summary>Returns whether the player has the treatises and the money to raise the hero's skill.</summary>
    public static bool CanRaiseSkill(General hero) =>
        GetNextSkillLevel(hero.skillLevel) is { } nextLevel
        && HeroManager.Instance.GetSkillUpMatByColor(hero.nColor) is { } card
        && MaterialInfoService.Count(card.ID) >= nextLevel.ConsumeNum
        && HeroCosts.CanPay(HeroCosts.GetPrice(nextLevel.ConsumeMoneyID, hero.nColor));

    /// <summary>Returns the price of the skill's next level, or null at the highest level.</summary>
    public static HeroSkillUpgradeInfo? GetNextSkillLevel(int level) =>
        HeroLevels.SkillUpgrade(level, static level => Tables.Get<HeroSkillUpgradeSerializer>()?.GetHeroSkillUp(level));

    // ---------- soldiers

    /// <summary>Returns whether the player can train or promote these soldiers of the hero.</summary>
    /// <param name="soldiers">The soldiers with their level, which is the last part of the number.</param>
    public static bool CanImproveSoldiers(General hero, int soldiers)
    {
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldiers + 1) is not { } next)
            return false;
        if (!SoldierRules.CanReachLevel(next.Color, next.Level))
            return false;
        // Promoted soldiers start at the level that the current soldiers already have.
        if (
            SoldierRules.NeedsPromotion(next.Level)
            && Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(soldiers) is { } promotion
        )
            return API.Role.WorldType >= WorldTypes.PromotesSoldiers
                && CanLead(next.Level - 1)
                && HasCards(promotion.ConsumeItem, minKinds: 2)
                && HeroCosts.CanPay(promotion.ConsumeMoney);
        return CanLead(next.Level)
            && HasCards(next.ConsumeItems, minKinds: 1)
            && HeroCosts.CanPay(HeroCosts.GetPrice(next.ConsumeMoney, hero.nColor));

        bool CanLead(int level) => hero.nLevel >= (Tables.Get<SoldierHeroLvSerializer>()?.GetHeroLv(level) ?? 0);
    }

    // ---------- evolution

    /// <summary>
    /// Returns whether the hero has enough stars and skill for evolving, and the player has the card and the money.
    /// False if the hero has no further form.
    /// </summary>
    public static bool CanEvolve(General hero) =>
        DSerMgr.Ins.GetEvoInfoByHeroID(hero.strID) is { } evolution
        && EvolutionRules.IsReady(hero.nStage, hero.nColor, hero.skillLevel)
        && MaterialInfoService.Count(evolution.ConsumeCardID) > 0
        && GetEvolutionPrice(hero, evolution).All(static price => CapitalService.Count(price.Key) >= price.Value);

    /// <summary>Returns the price for evolving, by kind of money. Well-trained soldiers add to it.</summary>
    public static Dictionary<int, long> GetEvolutionPrice(General hero, DHeroEvoInfo evolution)
    {
        var price = GetTrainingCost(hero);
        price[evolution.MoneyType] = price.GetValueOrDefault(evolution.MoneyType) + evolution.MoneyNum;
        return price;
    }

    /// <summary>Returns what the hero's trained soldiers add to the price for evolving, by kind of money.</summary>
    public static Dictionary<int, long> GetTrainingCost(General hero) =>
        EvolutionRules.TrainingCost<int>(
            API.DataService.Running<HeroSoldierDataService>()?.GetSoldierTypeByHeropos(hero.objIndex) ?? [],
            hero.nColor,
            static type => Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(type)?.ConsumeMoney,
            static (kind, color) =>
                HeroCosts.GetPrice(kind, color) is { } price ? (price.ItemName, price.ItemVaule) : null
        );
}
