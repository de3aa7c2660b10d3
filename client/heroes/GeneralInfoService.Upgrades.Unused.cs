/*
 * Forwards questions about improving heroes to HeroUpgrades and HeroCosts and keeps no state;
 * where the hero may be null, the answer is then false.
 */
namespace Ordovan.GameLogic.Service;

// Other names for members of HeroUpgrades.
public sealed partial class GeneralInfoService
{
    public bool HeroRedPoint() => HeroUpgrades.CanImproveAny();

    public bool ShowHeroRedpoint(General? general) => general is not null && HeroUpgrades.CanImprove(general);

    public bool HeroCanPromote(General? general) => general is not null && HeroUpgrades.CanAddStar(general);

    public bool NormalTalentPointCanUse(General general) => HeroUpgrades.CanSpendTalentPoints(general);

    public bool ShowAJRedPoint(General? general) => general is not null && HeroUpgrades.CanBecomeOfficer(general);

    public bool HeroSkillCanUpgrade(General general) => HeroUpgrades.CanRaiseSkill(general);

    public bool SoldierCanUpgradeOrEvo(General? general) =>
        general is not null && SoldierCanUpgradeOrEvo(general, general.nSoldierLvType);

    /// <summary>
    /// The soldiers are passed separately, so they can differ from those the hero leads now.
    /// </summary>
    public bool SoldierCanUpgradeOrEvo(General? general, int currentSoldierLvType) =>
        general is not null && HeroUpgrades.CanImproveSoldiers(general, currentSoldierLvType);

    /// <summary>
    /// GetPrice takes these two ints in the opposite order, so the compiler wouldn't notice a swap.
    /// </summary>
    public bool HasEnoughMoneyToPromoteSoldier(int heroColor, int consumeMoneyID) =>
        HeroCosts.CanPay(HeroCosts.GetPrice(consumeMoneyID, heroColor));

    /// <summary>
    /// Checks the money alone, for the next level: type 7 looks up row 8, and false results if that
    /// row doesn't exist.
    /// </summary>
    public bool HasEnoughMoneyToPromoteSoldier(General general, int currentSoldierLvType) =>
        Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(currentSoldierLvType + 1) is { } nextSoldiers
        && HasEnoughMoneyToPromoteSoldier(general.nColor, nextSoldiers.ConsumeMoney);
}
