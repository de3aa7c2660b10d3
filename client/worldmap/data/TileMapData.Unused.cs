namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class TileMapData
{
    /// <summary>
    /// Returns the id of a tile's area, or <see cref="Realm.River"/> for a river or lake. For the choice of a province,
    /// while no scene shows the map.
    /// </summary>
    public ushort GetAreaAt_CreateRole(int x, int y) => GetAreaAt(x, y, filterConnectEle: true);

    /// <summary>Sets the province and the region of each area, except for bridges and ports.</summary>
    public void MappingArea2ReginClass(RegionClass? regionClass)
    {
        foreach (var region in regionClass?.regions ?? [])
        foreach (var province in region.subRegions)
        foreach (var point in province.points)
            if (GetAreaByIndex((ushort)point) is { } area)
            {
                area.regClass = region;
                area.subRegClass = province;
            }
    }
}
