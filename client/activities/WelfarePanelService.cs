namespace Ordovan.GameLogic.Service;

public sealed class WelfarePanelService : ShellService;
