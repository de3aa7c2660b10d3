namespace Ordovan.GameLogic.Scene.World;

/// <summary>The soldier types and formations that a march doesn't allow. An empty list forbids nothing.</summary>
public sealed record ArmyForbidden(
    List<SoldierSubClassEnum>? forbiddenSoldierSubClass,
    List<int>? forbiddenFormationType
)
{
    /// <summary>
    /// Returns whether a formation is forbidden. This includes the upgrades of a forbidden formation.
    /// </summary>
    public bool Forbids(int formation) =>
        forbiddenFormationType is { Count: > 0 } formations
        && (
            formations.Contains(formation)
            || formations.Contains(Tables.Get<DFormationUpSer>()?.GetInfoByUpFormation(formation)?.BaseFormation ?? 0)
        );

    /// <summary>Returns the given formations and all their upgrades.</summary>
    public static IEnumerable<int> WithUpgrades(IEnumerable<int> formations) =>
        formations.SelectMany(static formation =>
            (int[])
                [
                    formation,
                    .. Tables
                        .Get<DFormationUpSer>()
                        ?.GetInfoByBaseFormation(formation)
                        ?.Select(static upgrade => upgrade.UpFormation)
                        ?? [],
                ]
        );

    public bool Forbids(General hero) =>
        forbiddenSoldierSubClass is { Count: > 0 } classes
        && Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType) is { } soldiers
        && Tables.Get<DSubSoldierTypeInfoSer>() is { } lines
        && classes.Contains(lines.GetSoldierSubClass(soldiers.SubType));
}
