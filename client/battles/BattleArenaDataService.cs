namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is an arena.</summary>
public sealed class BattleArenaDataService : ShellService
{
    /// <summary>The arena is open, and the player has not signed up or has a fight left.</summary>
    public bool Waits => false;
}
