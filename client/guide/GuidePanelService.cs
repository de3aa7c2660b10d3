namespace Ordovan.GameLogic.Service;

public sealed class GuidePanelService : ShellService;
