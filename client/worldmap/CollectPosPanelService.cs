namespace Ordovan.GameLogic.Service;

public sealed class CollectPosPanelService : ShellService;
