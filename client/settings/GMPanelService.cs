namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the makers' console is built.</summary>
public sealed class GMPanelService : ShellService;
