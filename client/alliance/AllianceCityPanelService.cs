namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances hold cities.</summary>
public sealed class AllianceCityPanelService : ShellService;

/// <summary>A shell, until alliances become nations.</summary>
public sealed class AllianceBuildNationService : ShellService;

/// <summary>A shell, until alliances search for treasure.</summary>
public sealed class TreasurePanelService : ShellService;
