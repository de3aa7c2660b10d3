namespace Outside.Battle;

/// <summary>The messages about a team. README.md in this folder says when they are sent.</summary>
public enum TeamMessage
{
    Create,
    Destroy,
    State,
    UseSkill,
    AddBuff,
    ExecuteBuff,
    RemoveBuff,
    Dead,
}

/// <summary>The messages about one or two figures. README.md in this folder says when they are sent.</summary>
public enum FigureMessage
{
    Create,
    Destroy,
    State,
    Effect,
    UseSkill,
    AddBuff,
    ExecuteBuff,
    RemoveBuff,
    SwitchTarget,
    Dead,
    Revive,
    Attack,
    ChangeLayer,
    Transform,
}

/// <summary>The event that the message <see cref="FigureMessage.Effect"/> is about.</summary>
public enum PairEffect
{
    /// <summary>The source has missed the target.</summary>
    Dodge,
    Critical,
    Healing,
}

/// <summary>
/// The receiver of the messages of a watched battle. Figures are identified by their index in <see
/// cref="Fight.Figures"/>.
/// </summary>
interface IMessages
{
    void ReportTeam(TeamMessage id, Team team, string? parameters = null);
    void ReportFigure(FigureMessage id, int figure, string? parameters = null);
    void ReportPair(FigureMessage id, int source, int target, string? parameters = null);
}
