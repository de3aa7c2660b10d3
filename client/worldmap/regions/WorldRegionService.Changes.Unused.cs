namespace Ordovan.GameLogic.Service;

// Other names for members, and members that nothing calls yet.
public sealed partial class WorldRegionService
{
    const int UnknownStyle = int.MaxValue;

    /// <summary>
    /// Returns the style in which to draw a city: that of its owner or, if nobody holds it, that of the province. A
    /// high number stands for an owner whose style isn't known.
    /// </summary>
    public int GetCityStyleByCityPos(int x, int y)
    {
        if (WorldMapManager.Instance.GetArea(x, y) is not { } area)
            return 0;
        if (HolderOf(area.index) is not { } state)
            return Tables.Get<RegionStyleSerializer>()?.getRegionStyleId(area.parent) ?? 0;
        return GetStyle(state.PlayerUID) ?? UnknownStyle;
    }

    /// <summary>Whether all provinces that had changed have arrived.</summary>
    public bool mbLoadRegionFinished =>
        mLocalVersionDic is not null && mDifferentRegionIdList.Count == 0 && requestedVersions.Count == 0;

    public Dictionary<int, RegionState> mRegionStates => Holders;

    public RegionState? GetRegion(int regionId) => HolderOf(regionId);

    public RegionAds GetRegionAds(int regionId) => HeldBy(regionId);

    public bool bHasMyOrAllianceArea(ushort id) => IsHeldByOwnSide(id);

    public void UpdateRegion(RegionState regionState) => ChangeHolder(regionState);

    void SetRegion(RegionState state) => SetHolder(state);
}
