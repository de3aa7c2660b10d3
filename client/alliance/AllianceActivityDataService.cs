namespace Ordovan.GameLogic.Service;

public sealed class AllianceActivityDataService : ShellService;
