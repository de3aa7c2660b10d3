namespace Ordovan.GameLogic.Service;

/// <summary>The window that opens when the player clicks a hero's portrait over the battlefield.</summary>
public sealed class FightTeamStatePanelSvr : WindowService<FightTeamStatePanel>
{
    /// <param name="Before">The team as it was before the battle.</param>
    public sealed record Arguments(Scene.Fight.Team Team, Scene.Fight.TeamData? Before);

    // ---------- not in use

    /// <summary>Doesn't restart the window, because a battle that is played back doesn't need the server.</summary>
    public override bool Reset() => true;
}
