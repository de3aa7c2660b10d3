namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until logging in on seven days is rewarded.</summary>
public sealed class LoginActivityPanelService : ShellService;
