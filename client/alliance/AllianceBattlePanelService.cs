namespace Ordovan.GameLogic.Service;

public sealed class AllianceBattlePanelService : ShellService;
