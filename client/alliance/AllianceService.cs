namespace Ordovan.GameLogic.Service;

public sealed class AllianceService : ShellService;
