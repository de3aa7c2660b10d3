namespace Ordovan.GameLogic.Service;

public sealed class AlliancePanelService : ShellService;
