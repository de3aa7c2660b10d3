namespace Ordovan.GameLogic.Scene.World;

/// <summary>Soldiers and formations that may not be sent. An empty list forbids nothing.</summary>
public sealed record ArmyForbidden(List<SoldierSubClassEnum>? forbiddenSoldierSubClass, List<int>? forbiddenFormationType);

/// <summary>One army that may be sent, as the windows show it.</summary>
/// <param name="CanReach">1 when there is a way, 0 when there is none, -1 when it is too long.</param>
/// <param name="Timer">Seconds to the target.</param>
/// <param name="areaList">The way there; none inside the city.</param>
public sealed record ArmyItem(ArmyInfo army, int CanReach, long Timer, List<IntVector2>? areaList, IntVector2 TargetPos, ChooseArmyLogicBase? logic)
{
    public const long Unknown = long.MaxValue;

    public ArmyItem(ArmyInfo army, int canReach, long timer, ChooseArmyLogicBase? logic) : this(army, canReach, timer, null, default, logic) { }

    public string ArmyPos { get; } = army.strPosCityName;
    public string StrTimer { get; } = (CanReach, Timer) switch
    {
        (not 1, _) => API.Text.GetUIString("ChooseArmyPanel_CantReach"),
        (_, Unknown) => "???",
        _ => TimeSpan.FromSeconds(Timer).ToString("hh\\:mm\\:ss"),
    };

    public bool bInnerCity { get; } = logic?.bInnerCity == true;
    public bool RealArmy { get; } = logic?.RealArmy == true;
    public MarchType MarchT { get; } = logic?.MarchT ?? MarchType.PURPOSE_TYPE_FIGHT;
    public ArmyForbidden? ArmyForbidden { get; } = logic?.ArmyForbidden;
    public int Siege { get; set; }
    public int CanMarch { get; set; } = 1;
}
