namespace Ordovan.GameLogic.Service;

/// <summary>Draws cards from a packet.</summary>
public sealed class CommonDrawRollsPanelService : ShellService;
