namespace Ordovan.GameLogic.Service;

public sealed class RecruitPanelService : ShellService;
