namespace Ordovan.GameLogic.Service;

/// <summary>The stage of a challenge that its window shows.</summary>
/// <param name="HasEnemies">False if the player has won the stage, because it is the last one.</param>
/// <param name="Message">The text key of the enemy's message.</param>
/// <param name="Ground">The terrain number of the battlefield.</param>
public sealed record ChallengeStage(int Stage, bool HasEnemies, string Message, string Reward, int Ground, NpcArmy Army)
{
    /// <summary>Whether this is the first stage. The player then has no victory whose reward they could take again.</summary>
    public bool IsFirst => Stage <= 1;
}
