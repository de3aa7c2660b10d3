namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The data of the map: its areas, and the area of each tile. Coordinates count from the upper left corner, as on the
/// server.
/// </summary>
public sealed class TileMapData
{
    public const int MaxTerrainLayer = 16;

    public int AreaDataVersion;

    // The size of the map in tiles.
    public int mapWidth;
    public int mapHeight;

    /// <summary>The areas by their id.</summary>
    public Dictionary<ushort, Area> areas = [];

    /// <summary>The areas by the id of their province.</summary>
    public Dictionary<int, List<Area>> subRegion2Areas = [];

    public void SetSize(int w, int h)
    {
        mapWidth = w;
        mapHeight = h;
    }

    /// <summary>
    /// Returns the id of the area to which a tile belongs, or <see cref="Realm.River"/> for a river or lake. To get the
    /// area in which the water lies, use <see cref="GetLandArea"/>.
    /// </summary>
    /// <param name="filterConnectEle">Whether to ignore bridges and piers, and return the area that they stand
    /// in.</param>
    public ushort GetAreaAt(int x, int y, bool filterConnectEle)
    {
        if (!filterConnectEle && ConnectElementData.Get()?.GetElement(x + y * mapWidth) is { } element)
            return element.index;
        return TileMapManager.GetAreaIndex(x, y, mapHeight / Regin.Side);
    }

    /// <summary>
    /// Returns the id of a tile's area, or <see cref="Realm.River"/> for a river or lake. For the choice of a province,
    /// while no scene shows the map.
    /// </summary>
    public ushort GetAreaAt_CreateRole(int x, int y) => GetAreaAt(x, y, filterConnectEle: true);

    /// <summary>
    /// Returns the id of a tile's area, or 0 if the area has the given type or is unknown. Bridges and piers are
    /// ignored.
    /// </summary>
    public ushort GetFilterAreaAt(int x, int y, AreaType type)
    {
        var index = GetAreaAt(x, y, filterConnectEle: true);
        return areas.TryGetValue(index, out var area) && area.type != type ? index : (ushort)0;
    }

    /// <summary>Returns an area by its id, or null.</summary>
    public Area? GetAreaByIndex(ushort index) => areas.GetValueOrDefault(index);

    /// <summary>
    /// Returns the area of a tile, even below a river, a bridge or a pier. Null outside of the map. It is calculated,
    /// so any thread can call this.
    /// </summary>
    public Area? GetLandArea(IntVector2 tile)
    {
        if (tile.x < 0 || tile.y < 0 || tile.x >= mapWidth || tile.y >= mapHeight)
            return null;
        return GetAreaByIndex((ushort)RealmSource.Realm.Grid.AreaAt(tile.x, tile.y));
    }

    /// <summary>Returns how marches can use an area.</summary>
    public AreaAccess GetAccess(int area) => GetAreaByIndex((ushort)area)?.Access ?? AreaAccess.Closed;

    /// <summary>Returns the areas of a province, or null if there is no such province.</summary>
    public List<Area>? GetSubRegionAreas(int subRegionId) => subRegion2Areas.GetValueOrDefault(subRegionId);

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
