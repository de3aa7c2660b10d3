namespace Ordovan.GameLogic.Service;

public sealed class LocalPostionPanelService : ShellService;
