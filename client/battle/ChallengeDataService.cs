/*
 * Answers that there is no challenge; opening one only calls Shell.Note.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ChallengeDataService : ShellService
{
    public bool HasChallenge(int ChallengeType) => false;
    public void OpenChallenge(int ChallengeType) => Shell.Note(nameof(ChallengeDataService));
}
