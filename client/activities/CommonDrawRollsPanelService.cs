namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until cards can be drawn from packets.</summary>
public sealed class CommonDrawRollsPanelService : ShellService;
