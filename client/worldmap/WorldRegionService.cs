namespace Ordovan.GameLogic.Service;

public sealed class WorldRegionService : ShellService
{
    /// <summary>Who holds what, by area.</summary>
    public Dictionary<int, RegionState> mRegionStates { get; } = [];
}
