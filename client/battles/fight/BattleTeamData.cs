namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the battle library has reported about a team while the player was watching.</summary>
public sealed class BattleTeamData
{
    public List<string> initTeamProp { get; } = [];
    public List<string> currentTeamProp { get; } = [];

    /// <summary>The ID of the skill that the team's hero used last.</summary>
    public int castingSkillId { get; set; }
}
