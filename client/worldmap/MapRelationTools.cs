/*
 * Every region state gets the default colour, and Destroy does nothing.
 */
using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.Tools;

public sealed class MapRelationTools
{
    public Color GetMinimapColorByRegionState(RegionState info) => default;
    public void Destroy() { }
}
