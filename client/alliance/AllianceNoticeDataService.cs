namespace Ordovan.GameLogic.Service;

public sealed class AllianceNoticeDataService : ShellService;
