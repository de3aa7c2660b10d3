namespace Ordovan.GameLogic.Service;

public sealed class WorldTrendPanelService : ShellService;
