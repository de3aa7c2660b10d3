namespace Ordovan.GameLogic.Service;

public sealed class ShopPanelService : ShellService;
