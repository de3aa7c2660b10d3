namespace Ordovan.GameLogic.Service;

public sealed class TaskMainRewardPanelService : ShellService;
