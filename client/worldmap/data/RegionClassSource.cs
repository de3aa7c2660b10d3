/*
 * Sorts the areas of the realm into provinces, and the provinces into regions. CreateRegions must
 * collect the areas first, because SetNeighbours finds adjoining provinces through them and each
 * region copies them. The lookup tables come last, when the regions are complete.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>The source of the list of regions and provinces, which is created from the world's seed.</summary>
public sealed class RegionClassSource : IBackgroundSource
{
    /// <summary>
    /// A matching request builds a new RegionClass; only the realm behind it is shared.
    /// </summary>
    public object? Open(string path, Type type) =>
        path == TileMapResDefine.RegionClassPath && type.IsAssignableFrom(typeof(RegionClass))
            ? CreateRegions(RealmSource.Realm)
            : null;

    static RegionClass CreateRegions(Realm realm)
    {
        var regions = new RegionClass { Version = Realm.Version };
        // Sorting by id keeps the order of provinces fixed, which decides the colour and centre of
        // a region below.
        var provinces = new SortedDictionary<int, SubRegionType>();
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            if (!AreaGrid.Exists(area))
                continue;
            var id = realm.ProvinceOf(area);
            if (!provinces.TryGetValue(id, out var province))
                provinces[id] = province = CreateProvince(realm, id);
            province.points.Add(area);
        }
        SetNeighbours(provinces, realm);
        foreach (var group in provinces.Values.GroupBy(static province => province.parent))
        {
            var region = new RegionType
            {
                id = group.Key,
                type = (int)TypeOfRegion.Normal,
                name = PlaceNames.Region(group.Key),
                subRegions = [.. group],
            };
            region.color = region.subRegions[0].color;
            region.points.AddRange(region.subRegions.SelectMany(static province => province.points));
            // Takes the middle province by position: the third of five. The result is 0 if that
            // one is open sea.
            region.center = region.subRegions[region.subRegions.Count / 2].center;
            regions.regions.Add(region);
        }
        regions.BuildRelationshipMap();
        return regions;
    }

    static SubRegionType CreateProvince(Realm realm, int id)
    {
        // A province without a famous city counts as sea. The failed lookup leaves famousCity at
        // 0, which then becomes the centre.
        var isLand = realm.FamousCities.TryGetValue(id, out var famousCity);
        return new()
        {
            id = id,
            parent = Realm.RegionOf(id),
            name = PlaceNames.Province(id),
            color = GetColor(id),
            center = (ushort)famousCity,
            level = 1,
            type = (int)(isLand ? TypeOfRegion.Normal : TypeOfRegion.Ocean),
        };
    }

    /// <summary>Returns the colour of a province. The provinces of one region have the same hue.</summary>
    static Color GetColor(int id)
    {
        // Steps of this part of the colour circle give regions with neighbouring numbers clearly different hues.
        const float goldenTurn = 0.618f;
        const float strength = 0.28f;
        const float darkest = 0.5f;
        const float lightStep = 0.05f;
        const int lightSteps = 5;
        // Only the fraction of a full turn counts: region 3 gives 1.854, so 0.854 of the circle,
        // in radians.
        var hue = Realm.RegionOf(id) * goldenTurn % 1 * MathF.Tau;
        // Number 7 in its region gives 0.5 + 2 * 0.05 = 0.6. Light stays between 0.5 and 0.7, so
        // adding or taking away 0.28 keeps the channels between 0.22 and 0.98, without clamping.
        var light = darkest + Realm.NumberInRegion(id) % lightSteps * lightStep;
        return new(
            light + strength * MathF.Cos(hue),
            light + strength * MathF.Cos(hue - MathF.Tau / 3),
            light + strength * MathF.Cos(hue + MathF.Tau / 3)
        );
    }

    static void SetNeighbours(SortedDictionary<int, SubRegionType> provinces, Realm realm)
    {
        var neighbours = new List<int>();
        foreach (var province in provinces.Values)
        {
            var neighbourProvinces = new SortedSet<int>();
            foreach (var area in province.points)
            {
                AreaGrid.GetNeighbours(area, neighbours);
                foreach (var neighbour in neighbours)
                    neighbourProvinces.Add(realm.ProvinceOf(neighbour));
            }
            // Areas inside the province also adjoin each other, so its own id gets into the set
            // and has to come out.
            neighbourProvinces.Remove(province.id);
            province.neighbors.AddRange(neighbourProvinces);
        }
    }
}
