namespace Generation;

/// <summary>
/// The assignment of cities to regions and provinces, by the colours that are painted at the place of each city.
/// </summary>
public static class RegionTools
{
    /// <summary>Finds the region's cities.</summary>
    /// <param name="color">Colour of the region in the painting of all regions.</param>
    public static void CollectPoints(
        this RegionType region,
        PaintedMap regions,
        Color32 color,
        IReadOnlyList<IntVector2> cityPoints
    )
    {
        region.points.Clear();
        for (var city = 0; city < cityPoints.Count; city++)
            if (PaintedMap.Same(regions[cityPoints[city]], color))
                region.points.Add(city);
    }

    /// <summary>Gives each province its cities, and each city its tiles.</summary>
    /// <param name="country">The painting of all provinces, each in its colour.</param>
    /// <param name="tiles">The tiles of each province that its cities can have, by the colour of the province.</param>
    /// <param name="taken">The provinces of cities that are already assigned. If two provinces have nearly the same
    /// colour, a city stays with the first.</param>
    /// <returns>The provinces without a city.</returns>
    public static List<SubRegionType> AllocPointsForSubRegion(
        this RegionType region,
        PaintedMap country,
        IReadOnlyDictionary<Color32, List<IntVector2>> tiles,
        IReadOnlyList<IntVector2> cityPoints,
        VoronoiRegions cells,
        Dictionary<int, SubRegionType> taken
    )
    {
        var failed = new List<SubRegionType>();
        foreach (var province in region.subRegions)
        {
            var color = province.color.ToColor32();
            province.points = region.points.FindAll(city =>
                PaintedMap.Same(country[cityPoints[city]], color) && TryTake(city, province)
            );
            if (province.points.Count > 0 && tiles.TryGetValue(color, out var free))
                province.GenCity(free, cityPoints, cells);
            else
                failed.Add(province);
        }
        return failed;

        bool TryTake(int city, SubRegionType province)
        {
            if (taken.TryAdd(city, province))
                return true;
            var first = taken[city];
            Log.Warning($"Color repeat : {first.id}:{province.id}-{first.color}:{province.color}");
            return false;
        }
    }

    /// <summary>Paints all tiles of a region in a single random colour, once its cities have their tiles.</summary>
    public static void GenTexture2D(this RegionType region, PaintedMap into, VoronoiRegions cells, Random random)
    {
        var paint = VoronoiRegions.AnyColor(random);
        foreach (var area in region.points)
        foreach (var tile in cells.centers[area - 1].points)
            into[tile.x, tile.y] = paint;
    }
}
