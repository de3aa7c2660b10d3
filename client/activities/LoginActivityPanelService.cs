namespace Ordovan.GameLogic.Service;

/// <summary>The daily gifts in a window of their own.</summary>
public sealed class LoginActivityPanelService : WindowService<LoginActivityPanel>
{
}
