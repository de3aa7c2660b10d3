namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is a tutorial.</summary>
public sealed class GuidePanelService : ShellService;
