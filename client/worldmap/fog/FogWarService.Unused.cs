namespace Ordovan.GameLogic.Service;

// Older names, and a member that nothing calls yet. The "fog" in the names of the collections is land without fog.
public sealed partial class FogWarService
{
    HashSet<ushort> mFogRegionList => exploredAreas;
    HashSet<ushort> mFogRegionWithoutProvinceList => singleAreas;
    HashSet<ushort> mFogCityRegion => exploredProvinces;
    HashSet<UnlockFogAreaInfo> mTempLockFogList => newlyExplored;
    List<UnlockExpeditionAreaInfo> mTempExpeditionList => newSingleAreas;

    static void QueryCurWorldInfo(bool bForceFreshAll) => WorldMapManager.Instance.RequestView(bForceFreshAll);

    public void SetFogWarValue() => ReadExploredLand();

    public HashSet<ushort> GetAllClearRegion() => GetExploredAreas();

    public HashSet<ushort> GetClearRegionWithoutProvince() => GetSingleAreas();

    public HashSet<ushort> GetAllCityRegion() => GetExploredProvinces();

    public bool bHasMyRegion(int x, int y) =>
        WorldMapManager.Instance.GetArea(x, y) is { } area && IsExplored(area.index);

    public bool bHasMyRegion(int nAreaID) => IsExplored(nAreaID);

    public bool bMapClearRegion(int nAreaID) => exploredAreas.Contains((ushort)nAreaID);

    /// <summary>Removes the fog from these provinces. The second argument has no effect.</summary>
    public void SetRegionFog(List<ushort> regionList, bool value)
    {
        foreach (var province in regionList)
            ExploreProvince(province);
    }
}
