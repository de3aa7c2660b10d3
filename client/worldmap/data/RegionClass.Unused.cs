namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class RegionClass
{
    public string Name { get; set; } = nameof(RegionClass);

    Dictionary<int, RegionType> regionMap => regions.ToDictionary(static region => region.id);

    /// <summary>The region of each province.</summary>
    Dictionary<int, int> subRegion2Region =>
        regions
            .SelectMany(
                static region => region.subRegions,
                static (region, province) => (province.id, region: region.id)
            )
            .ToDictionary(static pair => pair.id, static pair => pair.region);

    /// <summary>Returns a province by its id, or null.</summary>
    public SubRegionType? GetSubRegion(int id) => id2SubRegionType.GetValueOrDefault(id);

    public RegionType? GetRegion(int id) => regionMap.GetValueOrDefault(id);

    public TypeOfRegion GetAreaRegionType(ushort id) => GetSubRegionType(GetAreaParent(id));

    /// <summary>Returns the region of a province, or -1 when there is no such province.</summary>
    public int GetSubRegionParent(int id) => subRegion2Region.GetValueOrDefault(id, -1);

    public Dictionary<int, SubRegionType> GetSubRegions() => id2SubRegionType;

    public List<ushort> GetSubRegionAreaIDs(int id) =>
        GetSubRegion(id)?.points.ConvertAll(static area => (ushort)area) ?? [];

    public List<string> GetRegionNames() => regions.ConvertAll(static region => region.name);
}
