namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the welfare window is built.</summary>
public sealed class WelfarePanelService : ShellService;
