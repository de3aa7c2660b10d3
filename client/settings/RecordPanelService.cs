namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the screen can be recorded.</summary>
public sealed class RecordPanelService : ShellService;
