namespace Ordovan.GameLogic.Service;

public sealed class GrowthRewardPanelService : ShellService;
