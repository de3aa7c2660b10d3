namespace Ordovan.GameLogic.Service;

public sealed class HelpEra1PanelService : ShellService;
