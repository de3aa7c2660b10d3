namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the window that shows only the gifts for logging in, without the other activities. No button opens it.
/// </summary>
public sealed class LoginActivityPanelService : WindowService<LoginActivityPanel> { }
