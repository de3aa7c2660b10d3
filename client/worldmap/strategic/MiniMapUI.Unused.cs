using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class MiniMapUI
{
    /// <summary>Does nothing, because the pieces of the map read the owners' colours from shared tables.</summary>
    public void OnRegionStateChange(RegionState? region) { }

    /// <summary>Does nothing.</summary>
    public void OnRegionStatesChange() { }

    /// <summary>Does nothing.</summary>
    public void OnHide() { }
}
