namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until debts of the trade between ports can be paid.</summary>
public sealed class BourseRepayPanelService : ShellService;
