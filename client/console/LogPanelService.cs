namespace Ordovan.GameLogic.Service;

/// <summary>The game's own log.</summary>
public sealed class LogPanelService : WindowService<LogPanel>;
