namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies come to the city to challenge the player.</summary>
public sealed class ChallengeDataService : ShellService
{
    /// <summary>Asks the server how far the player is.</summary>
    public void QueryChallenge() { }
    public bool HasChallenge(int ChallengeType) => false;
    public void OpenChallenge(int ChallengeType) => Shell.Note(nameof(ChallengeDataService));
}
