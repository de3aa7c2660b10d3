namespace Ordovan.GameLogic.Service;

public sealed class RankPanelService : ShellService;
