using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// Functions that return whether a hero can be improved now. They use what the player has at the moment, and send
// nothing to the server. For evolving, HeroManager.HeroCanEvo does the same.
public sealed partial class GeneralInfoService
{
    /// <summary>
    /// The politics from which on the red point suggests that a hero becomes an officer. Others can become one, too.
    /// </summary>
    const float PoliticsOfGoodOfficers = 80;

    static MaterialInfoService? Cards => API.DataService.Running<MaterialInfoService>();

    static int CountOwned(string? card) => Cards?.GetMaterialCardCount(card) ?? 0;

    static bool HasCards(IEnumerable<SI_ItemInfo> cards) =>
        cards.All(static item => CountOwned(item.ItemName) >= item.ItemVaule);

    /// <summary>Returns whether the player can improve any hero now.</summary>
    public bool HeroRedPoint() => Owned.Any(ShowHeroRedpoint);

    /// <summary>Returns whether the player can improve the hero now, for example with a star or a talent.</summary>
    public bool ShowHeroRedpoint(General? general)
    {
        List<int>? bonds = null;
        return general is not null
            && API.DataService.Running<HeroBondDataService>() is { } service
            && (
                HeroCanPromote(general)
                || NormalTalentPointCanUse(general)
                || SoldierCanUpgradeOrEvo(general)
                || ShowAJRedPoint(general)
                || service.CanActiveOrUpgradeBond(general, ref bonds)
            );
    }

    /// <summary>
    /// Returns whether the player has the card and the money for the hero's next star. False if the hero has all stars.
    /// </summary>
    public bool HeroCanPromote(General? general) =>
        general is not null
        && Instance.GetHeroUpCardCount(general.strID) > 0
        && Tables.Get<HeroStageSerializer>()?.GetHeroStageInfo(general.strID, general.nStage + 1) is { } nextStage
        && HeroCosts.CanPay(HeroCosts.GetPrice(nextStage.ConsumeMoney, general.nColor));

    /// <summary>
    /// Returns whether the red point suggests spending the hero's talent points. It doesn't look for a talent that the
    /// hero can learn, and compares the player's money with a fixed amount instead of the talents' prices.
    /// </summary>
    public bool NormalTalentPointCanUse(General general) =>
        general.TalentPoint > 0 && HeroCosts.CanPay("HeroTalentCusume");

    /// <summary>
    /// Returns whether the hero has no profession yet, would make a good officer, and can become one now.
    /// </summary>
    public bool ShowAJRedPoint(General? general) =>
        general is { AssistJob: HeroAssistDef.AssistJobType.AJT_NONE, Policy: >= PoliticsOfGoodOfficers }
        && GetDutyText(general) is null
        && HeroCosts.CanPay("HeroAJConsume");

    /// <summary>Returns whether the player has the treatises and the money to raise the hero's skill.</summary>
    public bool HeroSkillCanUpgrade(General general) =>
        Instance.GetHeroInfoByHeroId(general.strID) is not null
        && HeroManager.GetSkillUpgrade(general.skillLevel) is { } nextLevel
        && Instance.GetSkillUpMatByColor(general.nColor) is { } card
        && CountOwned(card.ID) >= nextLevel.ConsumeNum
        && HeroCosts.CanPay(HeroCosts.GetPrice(nextLevel.ConsumeMoneyID, general.nColor));

    /// <summary>Returns whether the player can train or promote the hero's current soldiers now.</summary>
    public bool SoldierCanUpgradeOrEvo(General? general) =>
        general is not null && SoldierCanUpgradeOrEvo(general, general.nSoldierLvType);

    /// <summary>Returns whether the player can train or promote these soldiers of the hero now.</summary>
    public bool SoldierCanUpgradeOrEvo(General? general, int currentSoldierLvType)
    {
        if (general is null || GetNextSoldiers(currentSoldierLvType) is not { } nextSoldiers)
            return false;
        if (!SoldierRules.CanReachLevel(nextSoldiers.Color, nextSoldiers.Level))
            return false;
        // Promoted soldiers start at the level that the current soldiers already have.
        if (
            SoldierRules.NeedsPromotion(nextSoldiers.Level)
            && Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(currentSoldierLvType) is { } evolution
        )
            return API.Role.IsNewWorld2
                && CanLead(nextSoldiers.Level - 1)
                && evolution.ConsumeItem.Count > 1
                && HasCards(evolution.ConsumeItem)
                && HeroCosts.CanPay(evolution.ConsumeMoney);
        return CanLead(nextSoldiers.Level)
            && nextSoldiers.ConsumeItems.Count > 0
            && HasCards(nextSoldiers.ConsumeItems)
            && HasEnoughMoneyToPromoteSoldier(general.nColor, nextSoldiers.ConsumeMoney);

        bool CanLead(int level) => general.nLevel >= (Tables.Get<SoldierHeroLvSerializer>()?.GetHeroLv(level) ?? 0);
    }

    /// <summary>Returns whether the player can pay for the training of a hero's soldiers.</summary>
    /// <param name="consumeMoneyID">The kind of price in the table of soldiers.</param>
    public bool HasEnoughMoneyToPromoteSoldier(int heroColor, int consumeMoneyID) =>
        HeroCosts.CanPay(HeroCosts.GetPrice(consumeMoneyID, heroColor));

    /// <summary>Returns the next level of the same soldiers. Its number is higher by one.</summary>
    static SoldierLvTypeInfo? GetNextSoldiers(int levelType) =>
        Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(levelType + 1);

    // ---------- not in use

    public bool HasEnoughMoneyToPromoteSoldier(General general, int currentSoldierLvType) =>
        GetNextSoldiers(currentSoldierLvType) is { } nextSoldiers
        && HasEnoughMoneyToPromoteSoldier(general.nColor, nextSoldiers.ConsumeMoney);
}
