using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// Functions that return whether a hero can be improved now. They use what the player has at the moment, and send
// nothing to the server.
public sealed partial class GeneralInfoService
{
    const int Plain = 3;
    const int PlainTop = 3;
    const int EvolvedLevel = 8;
    const float PolicyOfOfficers = 80;

    static MaterialInfoService? Cards => API.DataService.Running<MaterialInfoService>();

    static int CountOwned(string? card) => Cards?.GetMaterialCardCount(card) ?? 0;

    static bool Has(IEnumerable<SI_ItemInfo> cards) =>
        cards.All(static part => CountOwned(part.ItemName) >= part.ItemVaule);

    public bool HeroRedPoint() => Owned.Any(ShowHeroRedpoint);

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

    /// <summary>Returns whether the hero can get another star now.</summary>
    public bool HeroCanPromote(General? general) =>
        general is not null
        && (Instance.GetHeroUpMatByHeroId(general.strID) is not { } card || CountOwned(card.ID) > 0)
        && Tables.Get<HeroStageSerializer>()?.GetHeroStageInfo(general.strID, general.nStage + 1) is { } next
        && HeroCosts.CanPay(HeroCosts.MoneyOf(next.ConsumeMoney, general.nColor));

    public bool NormalTalentPointCanUse(General general) =>
        general.TalentPoint > 0 && HeroCosts.CanPay("HeroTalentCusume");

    /// <summary>Returns whether the hero has no job yet, and can learn to be an officer now.</summary>
    public bool ShowAJRedPoint(General? general) =>
        general is { AssistJob: HeroAssistDef.AssistJobType.AJT_NONE, Policy: >= PolicyOfOfficers }
        && HeldBy(general) is null
        && HeroCosts.CanPay("HeroAJConsume");

    public bool HeroSkillCanUpgrade(General general) =>
        Instance.GetHeroInfoByHeroId(general.strID) is not null
        && HeroManager.SkillUpgrade(general.skillLevel) is { } next
        && Instance.GetSkillUpMatByColor(general.nColor) is { } card
        && CountOwned(card.ID) >= next.ConsumeNum
        && HeroCosts.CanPay(HeroCosts.MoneyOf(next.ConsumeMoneyID, general.nColor));

    public bool SoldierCanUpgradeOrEvo(General? general) =>
        general is not null && SoldierCanUpgradeOrEvo(general, general.nSoldierLvType);

    public bool SoldierCanUpgradeOrEvo(General? general, int currentSoldierLvType)
    {
        if (general is null || NextSoldiers(currentSoldierLvType) is not { } next)
            return false;
        if (next is { Color: <= Plain, Level: > PlainTop })
            return false;
        // Promoted soldiers start at the level that the current soldiers already have.
        if (
            next.Level == EvolvedLevel
            && Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(currentSoldierLvType) is { } evolution
        )
            return API.Role.IsNewWorld2
                && MayLead(next.Level - 1)
                && evolution.ConsumeItem.Count > 1
                && Has(evolution.ConsumeItem)
                && HeroCosts.CanPay(evolution.ConsumeMoney);
        return MayLead(next.Level)
            && next.ConsumeItems.Count > 0
            && Has(next.ConsumeItems)
            && HasEnoughMoneyToPromoteSoldier(general.nColor, next.ConsumeMoney);

        bool MayLead(int level) => general.nLevel >= (Tables.Get<SoldierHeroLvSerializer>()?.GetHeroLv(level) ?? 0);
    }

    public bool HasEnoughMoneyToPromoteSoldier(int heroColor, int consumeMoneyID) =>
        HeroCosts.CanPay(HeroCosts.MoneyOf(consumeMoneyID, heroColor));

    /// <summary>Returns the next level of the same soldier line. Its number is higher by one.</summary>
    static SoldierLvTypeInfo? NextSoldiers(int levelType) =>
        Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(levelType + 1);

    // ---------- not in use

    public bool HasEnoughMoneyToPromoteSoldier(General general, int currentSoldierLvType) =>
        NextSoldiers(currentSoldierLvType) is { } next
        && HasEnoughMoneyToPromoteSoldier(general.nColor, next.ConsumeMoney);
}
