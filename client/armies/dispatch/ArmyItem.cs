namespace Ordovan.GameLogic.Scene.World;

/// <summary>The soldier types and formations that a march doesn't allow. An empty list forbids nothing.</summary>
public sealed record ArmyForbidden(
    List<SoldierSubClassEnum>? forbiddenSoldierSubClass,
    List<int>? forbiddenFormationType
)
{
    /// <summary>Returns whether a formation is forbidden. Upgrades of a forbidden formation are, too.</summary>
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
                        ?.Select(static up => up.UpFormation)
                        ?? [],
                ]
        );

    public bool Forbids(General hero) =>
        forbiddenSoldierSubClass is { Count: > 0 } classes
        && Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType) is { } soldiers
        && Tables.Get<DSubSoldierTypeInfoSer>() is { } lines
        && classes.Contains(lines.GetSoldierSubClass(soldiers.SubType));
}

/// <summary>An army in the list from which the player chooses one to send.</summary>
/// <param name="CanReach">1 when there is a way, 0 when there is none, -1 when it is too long.</param>
/// <param name="Timer">Seconds to the target.</param>
/// <param name="areaList">The way to the target; null inside the city, or as long as it hasn't been calculated.</param>
public sealed record ArmyItem(
    ArmyInfo army,
    int CanReach,
    long Timer,
    List<IntVector2>? areaList,
    IntVector2 TargetPos,
    ChooseArmyLogicBase? logic
) : IRowAbout
{
    public object About => army.strUID;

    /// <summary>The travel time of a distant army. Its way is calculated when the player chooses it.</summary>
    public const long Unknown = long.MaxValue;

    public ArmyItem(ArmyInfo army, int canReach, long timer, ChooseArmyLogicBase? logic)
        : this(army, canReach, timer, null, default, logic) { }

    public string ArmyPos { get; } = army.strPosCityName;
    public string StrTimer { get; } =
        (CanReach, Timer) switch
        {
            (not 1, _) => API.Text.GetUIString("ChooseArmyPanel_CantReach"),
            (_, Unknown) => "???",
            _ => Countdown.Write(Timer),
        };

    public bool bInnerCity { get; } = logic?.bInnerCity == true;
    public bool RealArmy { get; } = logic?.RealArmy == true;
    public MarchType MarchT { get; } = logic?.MarchT ?? MarchType.PURPOSE_TYPE_FIGHT;
    public ArmyForbidden? ArmyForbidden { get; } = logic?.ArmyForbidden;

    /// <summary>The army's damage to the target's walls.</summary>
    public int Siege { get; set; }

    /// <summary>The text key of the reason why the army can't go to the target; empty when it can.</summary>
    public string Idle { get; set; } = "";
}
