namespace Ordovan.GameLogic.Scene.World;

/// <summary>Soldiers and formations that may not be sent. An empty list forbids nothing.</summary>
public sealed record ArmyForbidden(List<SoldierSubClassEnum>? forbiddenSoldierSubClass, List<int>? forbiddenFormationType)
{
    /// <summary>Formations that grew out of a forbidden one are forbidden too.</summary>
    public bool Forbids(int formation) => forbiddenFormationType is { Count: > 0 } formations
        && (formations.Contains(formation)
            || formations.Contains(API.Serial.GetXmlSerializer<DFormationUpSer>()?.GetInfoByUpFormation(formation)?.BaseFormation ?? 0));

    /// <summary>The forbidden formations and all that grew out of them.</summary>
    public static IEnumerable<int> AllOf(IEnumerable<int> formations) => formations.SelectMany(static formation => (int[])
        [formation, .. API.Serial.GetXmlSerializer<DFormationUpSer>()?.GetInfoByBaseFormation(formation)?.Select(static up => up.UpFormation) ?? []]);

    public bool Forbids(General hero) => forbiddenSoldierSubClass is { Count: > 0 } classes
        && DSerMgr.Ins.SoldierSubTypeLvSer?.GetSoldierInfoByType(hero.nSoldierLvType) is { } soldiers
        && API.Serial.GetXmlSerializer<DSubSoldierTypeInfoSer>() is { } lines && classes.Contains(lines.GetSoldierSubClass(soldiers.SubType));
}

/// <summary>One army that may be sent, as the windows show it.</summary>
/// <param name="CanReach">1 when there is a way, 0 when there is none, -1 when it is too long.</param>
/// <param name="Timer">Seconds to the target.</param>
/// <param name="areaList">The way there; none inside the city, or before somebody asks for it.</param>
public sealed record ArmyItem(ArmyInfo army, int CanReach, long Timer, List<IntVector2>? areaList, IntVector2 TargetPos, ChooseArmyLogicBase? logic)
    : IRowAbout
{
    public object About => army.strUID;

    /// <summary>The way of a far army is sought once the player chooses it.</summary>
    public const long Unknown = long.MaxValue;

    public ArmyItem(ArmyInfo army, int canReach, long timer, ChooseArmyLogicBase? logic) : this(army, canReach, timer, null, default, logic) { }

    public string ArmyPos { get; } = army.strPosCityName;
    public string StrTimer { get; } = (CanReach, Timer) switch
    {
        (not 1, _) => API.Text.GetUIString("ChooseArmyPanel_CantReach"),
        (_, Unknown) => "???",
        _ => Countdown.Write(Timer),
    };

    public bool bInnerCity { get; } = logic?.bInnerCity == true;
    public bool RealArmy { get; } = logic?.RealArmy == true;
    public MarchType MarchT { get; } = logic?.MarchT ?? MarchType.PURPOSE_TYPE_FIGHT;
    public ArmyForbidden? ArmyForbidden { get; } = logic?.ArmyForbidden;
    /// <summary>What it takes off the walls of the target.</summary>
    public int Siege { get; set; }
    /// <summary>Why it has no business there, as a text key; empty when it has.</summary>
    public string Idle { get; set; } = "";
}
