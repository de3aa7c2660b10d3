namespace Ordovan.GameLogic.Service;

public sealed class HelpPanelService : ShellService;
