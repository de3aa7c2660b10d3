namespace Ordovan.GameLogic.Service;

public sealed class AchievementPanelService : ShellService;
