namespace Ordovan.GameLogic.Service;

public sealed class QQWelfarePanelService : ShellService;
