namespace Ordovan.GameLogic.Service;

public sealed class TrainGeneralPanelService : ShellService;
