namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances have a shop.</summary>
public sealed class CountryShopPanelService : ShellService;
