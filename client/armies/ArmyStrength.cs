namespace Ordovan.GameLogic.Manager;

/// <summary>
/// What armies can do: their strength, with which the client forecasts the result of a fight, their damage to walls,
/// and how much they can carry.
/// </summary>
public static class ArmyStrength
{
    /// <summary>Returns the strength of these heroes with their current soldiers.</summary>
    /// <param name="times">The number of such armies that have to be beaten.</param>
    /// <param name="lostPercent">The percentage of soldiers that the terrain costs before the fight.</param>
    public static double Of(IEnumerable<General> heroes, int times = 1, int lostPercent = 0) =>
        Forecast.Strength(heroes.Select(hero => CreateTeam(hero, lostPercent)), times);

    static Forecast.Team CreateTeam(General hero, int lostPercent)
    {
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType) is not { } soldier)
            return default;
        return new(
            Forecast.RemainingSoldiers(hero.nCurSoldiers, lostPercent),
            hero.Attack + soldier.SubAttack,
            hero.Defense + soldier.SubDef,
            Forecast.DamagePerSecond(
                soldier.SubMeleeAtk,
                soldier.SubMeleeAtkSpeed,
                soldier.SubRemoteAtk,
                soldier.SubRemoteAtkSpeed
            )
        );
    }

    /// <summary>Returns how much the soldiers of these heroes can carry.</summary>
    public static long GetCapacity(IEnumerable<General> heroes) =>
        heroes.Sum(static hero =>
            SoldierRules.Total(
                Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType)?.CarryRes ?? 0,
                hero.nCurSoldiers
            )
        );

    /// <summary>Returns the damage that the soldiers of these heroes do to the walls of a target.</summary>
    public static long GetWallDamage(IEnumerable<General> heroes, IntVector2 target)
    {
        const float multiplierBase = 10_000;
        var owner = WorldMapManager.Instance?.WorldTile.GetTileInfo(target.x, target.y)?.HeldBy;
        var isHeldByStrangers =
            owner is not (null or TileAds.GRID_BELONG_NULL or TileAds.GRID_BELONG_SELF or TileAds.GRID_BELONG_ALLIANCE)
            && API.DataService.Running<WorldRegionService>()?.CanPass(target.x, target.y) == true;
        return heroes.Sum(hero =>
            SoldierRules.Total(hero.SiegeRatio, hero.nCurSoldiers)
            // This game's own server leaves SiegeRatioMul2 empty, so this adds nothing there.
            + (
                isHeldByStrangers
                    ? (long)(hero.SiegeRatioInit * hero.nCurSoldiers * (hero.SiegeRatioMul2 / multiplierBase))
                    : 0
            )
        );
    }
}
