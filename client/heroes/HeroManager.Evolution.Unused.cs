/*
 * Answers whether a hero can evolve and what its soldiers cost, mostly through HeroUpgrades.
 */
namespace Ordovan.GameLogic.Manager;

// Other names for members of HeroUpgrades.
public sealed partial class HeroManager
{
    public bool HeroCanEvo(string? strID) => DSerMgr.Ins.GetEvoInfoByHeroID(strID) is not null;

    public bool HeroCanEvo(General? general) => general is not null && HeroUpgrades.CanEvolve(general);

    /// <summary>
    /// The row is only tested for null; its card and price aren't read here.
    /// </summary>
    public bool CalculateHeroEvoCost(General? general, DHeroEvoInfo? heroEvoInfo) =>
        heroEvoInfo is not null && HeroCanEvo(general);

    public static Dictionary<int, long> CalculateHeroEvo_SoldierConsumeDiff(General general) =>
        HeroUpgrades.GetTrainingCost(general);
}
