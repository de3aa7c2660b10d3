namespace Ordovan.GameLogic.Service;

/// <summary>Shows how a fight went.</summary>
public sealed class BattleDemoPanelService : ShellService;
