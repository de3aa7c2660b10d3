namespace Ordovan.GameLogic.Service;

public sealed class NoticeDataService : ShellService;
