namespace Ordovan.GameLogic.Service;

public sealed class ChallengeDataService : ShellService;
