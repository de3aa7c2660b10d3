namespace Ordovan.GameLogic.Service;

public sealed class PersonalBuildDataService : ShellService;
