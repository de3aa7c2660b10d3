namespace Ordovan.GameLogic.Manager;

/// <summary>The strength of armies, with which the client forecasts the result of a fight.</summary>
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
}
