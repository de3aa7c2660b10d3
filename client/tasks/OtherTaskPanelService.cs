namespace Ordovan.GameLogic.Service;

public sealed class OtherTaskPanelService : ShellService;
