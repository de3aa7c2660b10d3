namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until letters can be written.</summary>
public sealed class WriteMailPanelService : ShellService;
