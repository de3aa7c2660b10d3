namespace Ordovan.GameLogic.Service;

public sealed class WriteMailPanelService : ShellService;
