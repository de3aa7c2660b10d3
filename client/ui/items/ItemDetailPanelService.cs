namespace Ordovan.GameLogic.Service;
public sealed class ItemDetailPanelService : ShellService;
public sealed class ItemUsePanelService : ShellService;
