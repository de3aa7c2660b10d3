namespace Ordovan.GameLogic.Scene.World;

public enum TypeOfRegion { None, Normal, Unknown, Island, Ocean, Lake }

/// <summary>The regions of the map, their provinces, and the areas of each province.</summary>
public sealed partial class RegionClass
{
    readonly Dictionary<int, SubRegionType> id2SubRegionType = [];
    readonly Dictionary<ushort, int> area2SubRegion = [];
    readonly Dictionary<int, int> subRegion2Region = [];
    readonly Dictionary<int, RegionType> regionMap = [];

    public int Version { get; set; }
    public string Name { get; set; } = nameof(RegionClass);
    public List<RegionType> regions { get; } = [];

    /// <summary>After the regions are filled. What is listed twice belongs where it stands first.</summary>
    public void BuildRelationshipMap()
    {
        id2SubRegionType.Clear();
        area2SubRegion.Clear();
        subRegion2Region.Clear();
        regionMap.Clear();
        foreach (var region in regions)
        {
            regionMap[region.id] = region;
            foreach (var province in region.subRegions)
            {
                id2SubRegionType.TryAdd(province.id, province);
                subRegion2Region[province.id] = region.id;
                foreach (var area in province.points) area2SubRegion.TryAdd((ushort)area, province.id);
            }
        }
    }

    public RegionType? GetRegion(int id) => regionMap.GetValueOrDefault(id);
    /// <summary>The province of an area; 0 when it has none.</summary>
    public int GetAreaParent(ushort areaID) => area2SubRegion.TryGetValue(areaID, out var province) ? province : BridgeOrPort(areaID)?.parent ?? 0;
    /// <summary>They stand on land of a province, which does not list them.</summary>
    static Area? BridgeOrPort(ushort area)
    {
        var found = MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex(area);
        return found?.type is AreaType.M or AreaType.N ? found : null;
    }
    public TypeOfRegion GetAreaRegionType(ushort id) => GetSubRegionType(GetAreaParent(id));
    public TypeOfRegion GetSubRegionType(int id) => (TypeOfRegion)(id2SubRegionType.GetValueOrDefault(id)?.type ?? 0);
    /// <summary>The region of a province; -1 when there is no such province.</summary>
    public int GetSubRegionParent(int id) => subRegion2Region.GetValueOrDefault(id, -1);
    public Dictionary<int, SubRegionType> GetSubRegions() => id2SubRegionType;
    public SubRegionType? GetSubRegion(int id) => id2SubRegionType.GetValueOrDefault(id);
    public List<ushort> GetSubRegionAreaIDs(int id) => GetSubRegion(id)?.points.ConvertAll(static area => (ushort)area) ?? [];
    public List<string> GetRegionNames() => regions.ConvertAll(static region => region.name);
}

public sealed partial class RegionType
{
    public int level, type, parent, id;
    public string name = "";
    public Color color;
    public List<SubRegionType> subRegions = [];
    public List<int> points = [];
    /// <summary>The area in its middle.</summary>
    public ushort center;
}

/// <summary>A province.</summary>
public sealed partial class SubRegionType
{
    public int level, type, id;
    /// <summary>Its region.</summary>
    public int parent;
    /// <summary>A key of the region texts.</summary>
    public string name = "";
    public Color color;
    public ushort center;
    public List<int> neighbors = [];
    public List<int> points = [];
}
