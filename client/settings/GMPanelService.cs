namespace Ordovan.GameLogic.Service;

public sealed class GMPanelService : ShellService;
