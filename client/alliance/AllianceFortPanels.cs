namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances fight together. The same holds for the one below, which a tile of the map opens too.</summary>
public sealed class WarFortSelPanelService : ShellService;
public sealed class WarWarnSelPanelService : ShellService;
