namespace Ordovan.GameLogic.Service;

// Other names for members, and one that nothing calls yet.
public sealed partial class WorldRegionService
{
    HashSet<int> mProvinceListWithFamous => heldOrBoughtProvinces;
    HashSet<int> mProvinListWithAllianceBase => provincesWithBase;
    public UnoccupyFamousCityRecord? mUnoccupyFamousCityRecord => freeProvinces;

    public bool bGoTchrough(int x, int y) => CanPass(x, y);

    public void UpdateRegionBlockByAreaID(int areaID) => UpdateAreaBlock(areaID);

    public void UpdateRegionBlockByProvinceRegionID(int provinceRegionID) => UpdateProvinceBlocks(provinceRegionID);

    /// <summary>Returns whether the alliance has the right to pass a tile, whoever holds its area.</summary>
    public bool bGoTchroughS(int x, int y)
    {
        if (FindArea(x, y) is not { } area)
            return false;
        return heldOrBoughtProvinces.Contains(area.parent)
            || provincesWithBase.Contains(area.parent) && area.type == AreaType.S;
    }
}
