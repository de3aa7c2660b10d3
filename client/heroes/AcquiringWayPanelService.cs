namespace Ordovan.GameLogic.Service;

public sealed class AcquiringWayPanelService : ShellService;
