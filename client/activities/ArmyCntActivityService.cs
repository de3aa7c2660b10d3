namespace Ordovan.GameLogic.Service;

public sealed class ArmyCntActivityService : ShellService;
