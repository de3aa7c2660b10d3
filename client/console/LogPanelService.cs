namespace Ordovan.GameLogic.Service;

/// <summary>The window with the game's own log.</summary>
public sealed class LogPanelService : WindowService<LogPanel>;
