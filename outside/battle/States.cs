namespace Outside.Battle;

/// <summary>What a team does. The game's own library only uses some of these states.</summary>
public enum TeamState
{
    /// <summary>The team has no soldiers left.</summary>
    None = -1,
    March,
    CoverMarch,
    Standby,
    TakeCover,
    MarchToTarget,
    FreeMove,
    WaitForTarget,
    Avoid,
}

/// <summary>What a figure does.</summary>
public enum FigureState
{
    /// <summary>There is no such figure.</summary>
    None = -1,
    Idle,
    Move,
    Attack,
    MoveAttack,
    Dead,
    Dizzy,
    Immobilised,
}

/// <summary>How a figure attacked last.</summary>
public enum AttackKind
{
    /// <summary>The figure hasn't attacked yet.</summary>
    None = -1,
    Remote,
    Melee,
}
