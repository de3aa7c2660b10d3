namespace Ordovan.GameLogic.Service;

public sealed class AllianceWarPanelService : ShellService;
