namespace Ordovan.GameLogic.Service;

public sealed class FightNoticePanelService : ShellService;
