namespace Ordovan.GameLogic.Scene.World;

/// <summary>The regions of the map, their provinces ("sub-regions"), and the areas of each province.</summary>
public sealed partial class RegionClass
{
    readonly Dictionary<int, SubRegionType> id2SubRegionType = [];
    readonly Dictionary<ushort, int> area2SubRegion = [];

    public int Version { get; set; }
    public List<RegionType> regions { get; } = [];

    /// <summary>
    /// Builds the lookup tables. Call it after filling the regions. An area that is listed twice belongs to the first
    /// province.
    /// </summary>
    public void BuildRelationshipMap()
    {
        id2SubRegionType.Clear();
        area2SubRegion.Clear();
        foreach (var province in regions.SelectMany(static region => region.subRegions))
        {
            id2SubRegionType.TryAdd(province.id, province);
            foreach (var area in province.points)
                area2SubRegion.TryAdd((ushort)area, province.id);
        }
    }

    /// <summary>Returns the province of an area, or 0 when it has none.</summary>
    public int GetAreaParent(ushort areaID) =>
        area2SubRegion.TryGetValue(areaID, out var province) ? province : GetBridgeOrPort(areaID)?.parent ?? 0;

    /// <summary>
    /// Returns an area only if it is a bridge or a port. The lists of the provinces don't contain those.
    /// </summary>
    static Area? GetBridgeOrPort(ushort area)
    {
        var found = MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex(area);
        return found?.type is AreaType.M or AreaType.N ? found : null;
    }

    /// <summary>Returns the type of a province.</summary>
    public TypeOfRegion GetSubRegionType(int id) => (TypeOfRegion)(id2SubRegionType.GetValueOrDefault(id)?.type ?? 0);
}
