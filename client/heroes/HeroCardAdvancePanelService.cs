namespace Ordovan.GameLogic.Service;

public sealed class HeroCardAdvancePanelService : ShellService;
