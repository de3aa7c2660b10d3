namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class WorldRegionService
{
    /// <summary>Returns whether the alliance has the right to pass a tile, whoever holds its area.</summary>
    public bool bGoTchroughS(int x, int y)
    {
        if (FindArea(x, y) is not { } area)
            return false;
        return mProvinceListWithFamous.Contains(area.parent)
            || mProvinListWithAllianceBase.Contains(area.parent) && area.type == AreaType.S;
    }
}
