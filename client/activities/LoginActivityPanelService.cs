namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows the daily login gifts on their own.</summary>
public sealed class LoginActivityPanelService : WindowService<LoginActivityPanel> { }
