namespace Ordovan.GameLogic.Service;

public sealed class FormationService : ShellService;
