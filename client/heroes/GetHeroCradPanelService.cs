namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until new heroes are revealed.</summary>
public sealed class GetHeroCradPanelService : ShellService;
