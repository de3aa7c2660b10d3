namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that opens when the player clicks a hero's portrait over the battlefield. Arguments: the team, and its
/// data from before the battle.
/// </summary>
public sealed class FightTeamStatePanelSvr : WindowService<FightTeamStatePanel>
{
    /// <summary>Does nothing after a reconnect, because a battle that is played back doesn't need the server.</summary>
    public override bool Reset() => true;
}
