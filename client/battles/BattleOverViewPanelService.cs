namespace Ordovan.GameLogic.Service;

public sealed class BattleOverViewPanelService : ShellService;
