namespace Ordovan.GameLogic.Service;

public sealed class RecordPanelService : ShellService;
