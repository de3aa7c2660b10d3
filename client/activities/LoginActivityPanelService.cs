namespace Ordovan.GameLogic.Service;

public sealed class LoginActivityPanelService : ShellService;
