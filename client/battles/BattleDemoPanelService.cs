namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a fight can be watched.</summary>
public sealed class BattleDemoPanelService : ShellService;
