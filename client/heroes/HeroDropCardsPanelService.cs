namespace Ordovan.GameLogic.Service;

public sealed class HeroDropCardsPanelService : ShellService;
