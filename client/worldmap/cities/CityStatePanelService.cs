namespace Ordovan.GameLogic.Service;

/// <summary>What works on a place of the map. Opened with its tile, and with what the place is to the player.</summary>
public sealed class CityStatePanelService : WindowService<CityStatePanel>;
