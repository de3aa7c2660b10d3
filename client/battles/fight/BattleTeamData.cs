namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The data that the battle library has reported about a team while the player was watching.</summary>
public sealed class BattleTeamData
{
    /// <summary>The team's properties at the beginning of the battle, as text lines.</summary>
    public List<string> initTeamProp { get; } = [];

    /// <summary>The team's current properties, as text lines.</summary>
    public List<string> currentTeamProp { get; } = [];

    /// <summary>The ID of the skill that the team's hero used last.</summary>
    public int castingSkillId { get; set; }
}
