namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until things are sold for money.</summary>
public sealed class ShopPanelService : ShellService;
