namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the player's cities on the map have their window.</summary>
public sealed class CityPanleService : ShellService;
