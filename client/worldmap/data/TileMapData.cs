namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The map as a model: its areas, and which of them a tile belongs to. Places are data coordinates, which count from the upper left
/// corner as on the server.
/// </summary>
public sealed class TileMapData
{
    public const int MaxTerrainLayer = 16;

    public int AreaDataVersion;
    public int mapWidth, mapHeight;
    public Dictionary<ushort, Area> areas = [];
    /// <summary>By the number of their province.</summary>
    public Dictionary<int, List<Area>> subRegion2Areas = [];

    public void SetSize(int w, int h) => (mapWidth, mapHeight) = (w, h);

    /// <param name="filterConnectEle">Bridges, piers and passes answer with the area that they stand in.</param>
    public ushort GetAreaAt(int x, int y, bool filterConnectEle)
    {
        if (!filterConnectEle && ConnectElementData.Get()?.GetElement(x + y * mapWidth) is { } element) return element.index;
        return TileMapManager.GetAreaIndex(x, y, mapHeight / Regin.Side);
    }

    /// <summary>The same while no scene shows the map.</summary>
    public ushort GetAreaAt_CreateRole(int x, int y) => TileMapManager.GetAreaIndex(x, y, mapHeight / Regin.Side);

    /// <summary>The area of a tile, but 0 for areas of one kind.</summary>
    public ushort GetFilterAreaAt(int x, int y, AreaType type)
    {
        var index = GetAreaAt(x, y, true);
        return areas.TryGetValue(index, out var area) && area.type != type ? index : (ushort)0;
    }

    public Area? GetAreaByIndex(ushort index) => areas.GetValueOrDefault(index);
    /// <summary>The land of a tile, below a river, a bridge or a pier too. It is a formula: every thread may ask.</summary>
    public Area? AreaUnder(IntVector2 tile)
    {
        if (tile.x < 0 || tile.y < 0 || tile.x >= mapWidth || tile.y >= mapHeight) return null;
        return GetAreaByIndex((ushort)RealmSource.Realm.Grid.AreaAt(tile.x, tile.y));
    }
    /// <summary>What marches may do with an area.</summary>
    public Passage PassageOf(int area) => GetAreaByIndex((ushort)area)?.Passage ?? Passage.Closed;
    public List<Area>? GetSubRegionAreas(int subRegionId) => subRegion2Areas.GetValueOrDefault(subRegionId);

    /// <summary>Tells each area its province and region.</summary>
    public void MappingArea2ReginClass(RegionClass? regionClass)
    {
        foreach (var region in regionClass?.regions ?? [])
            foreach (var province in region.subRegions)
                foreach (var point in province.points)
                    if (GetAreaByIndex((ushort)point) is { } area) (area.regClass, area.subRegClass) = (region, province);
    }
}
