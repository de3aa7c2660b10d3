namespace Ordovan.GameLogic.Service;

public sealed class PubRecruitPanelService : ShellService;
