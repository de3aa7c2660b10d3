namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until places on the map can be kept in a list.</summary>
public sealed class CollectPosPanelService : ShellService;
