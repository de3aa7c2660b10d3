namespace Ordovan.GameLogic.Service;

public sealed class SaveArmyPanelService : ShellService;
