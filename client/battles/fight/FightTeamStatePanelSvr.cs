namespace Ordovan.GameLogic.Service;

/// <summary>Opens from a hero's portrait over the battlefield. The arguments are the team, and how it came to the battle.</summary>
public sealed class FightTeamStatePanelSvr : WindowService<FightTeamStatePanel>
{
    /// <summary>A battle asks nothing of the server, so a lost connection changes nothing.</summary>
    public override bool Reset() => true;
}
