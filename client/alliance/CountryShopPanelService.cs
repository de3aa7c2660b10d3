namespace Ordovan.GameLogic.Service;

public sealed class CountryShopPanelService : ShellService;
