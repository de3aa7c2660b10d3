namespace Ordovan.GameLogic.Service;

public sealed class BattleReportDataService : ShellService;
