namespace Generation;

/// <summary>The builder of a world from its paintings: its cities, their land, and what lies on each tile.</summary>
public sealed class WorldBuilder
{
    /// <summary>The distance between neighbouring places of a grid on which cities are placed, in tiles.</summary>
    const int AreaRange = 46;

    /// <summary>The distance around a city within which all land is of one kind, in tiles.</summary>
    const int SameLandRadius = 2;

    const int MinCityDistance = 36;
    const int MinBorderLength = 4;
    const float BareShare = 0.83f;
    const int ResourceKinds = 4;
    const int ResourceLevels = 10;

    readonly Paintings paintings;
    readonly Ground[] grounds;
    readonly Random random;
    readonly int side;

    public WorldBuilder(Paintings paintings, int seed)
    {
        this.paintings = paintings;
        grounds = paintings.Grounds();
        random = new(seed);
        side = paintings.Side;
    }

    /// <summary>
    /// The cities, and similar places at sea. Each has its own area, whose number is the position in this list, counted
    /// from 1.
    /// </summary>
    public PointData[] Cities { get; private set; } = [];

    public VoronoiRegions Cells { get; } = new();
    public RegionClass Regions { get; } = new() { Version = Realm.Version };

    /// <summary>The area of each tile: 0 for none, and <see cref="Realm.River"/> for a river.</summary>
    public ushort[] Areas { get; private set; } = [];

    /// <summary>
    /// Chooses the places of cities on land, and similar places at sea, by which ships find their way.
    /// </summary>
    public PointsCfg ChooseCities()
    {
        var chosen = new List<IntVector2>();
        // The first grid leaves gaps where two kinds of land meet. Fill them with shifted grids.
        foreach (var (right, down) in new[] { (0, 0), (2, 2), (2, 0), (0, 2), (1, 1), (3, 3), (1, 3), (3, 1) })
        foreach (var atSea in new[] { false, true })
        foreach (
            var place in NoisyPoints.Product(
                paintings.SplatsMap,
                AreaRange,
                SameLandRadius,
                random,
                atSea,
                new(right * AreaRange / 4, down * AreaRange / 4)
            )
        )
            if (TryReserve(place))
                chosen.Add(place);
        return new()
        {
            datas =
            [
                .. chosen.Select(
                    (place, at) =>
                        new PointData(
                            at + 1,
                            place.x,
                            place.y,
                            KindAt(place),
                            (int)ClimateColor.GetClimate(paintings.Climate[place])
                        )
                ),
            ],
        };
    }

    readonly Dictionary<IntVector2, List<IntVector2>> taken = [];

    /// <summary>Reserves a place, unless another one is too close. Returns whether it has been reserved.</summary>
    bool TryReserve(IntVector2 place)
    {
        IntVector2 cell = new(place.x / AreaRange, place.y / AreaRange);
        for (var at = 0; at < 9; at++)
            if (
                taken.TryGetValue(new(cell.x + at % 3 - 1, cell.y + at / 3 - 1), out var near)
                && near.Exists(other => IntVector2.Distance(other, place) < MinCityDistance)
            )
                return false;
        if (!taken.TryGetValue(cell, out var here))
            taken[cell] = here = [];
        here.Add(place);
        return true;
    }

    public void Build(PointsCfg cities)
    {
        Cities = cities.datas;
        if (Cities.Length is 0 or >= Realm.River)
            throw new InvalidDataException($"A world has 1 to {Realm.River - 1} cities, not {Cities.Length}.");
        if (Array.Find(Cities, city => !paintings.SplatsMap.Has(city.x, city.y)) is { } lost)
            throw new InvalidDataException($"City {lost.id} lies outside of the map.");
        var places = Array.ConvertAll(Cities, static city => new IntVector2(city.x, city.y));
        Cells.Build(places, side, side, MinBorderLength, random);
        Divide(places);

        Areas = new ushort[side * side];
        foreach (var cell in Cells.centers)
        foreach (var tile in cell.points)
            Areas[tile.x + tile.y * side] = (ushort)(cell.index + 1);
        for (var at = 0; at < Areas.Length; at++)
            if (IsRiver(at))
                Areas[at] = Realm.River;
        // Land that no city reaches goes to the nearest city of its province.
        Grow.FillHoles(
            Areas,
            side,
            static area => area == 0,
            (from, to) => Areas[from] != Realm.River && ProvinceColor(from) == ProvinceColor(to)
        );
    }

    /// <summary>Returns a page of the map. Pages are counted from the bottom, as in the game.</summary>
    public RealmPage Page(int pageX, int pageY)
    {
        var page = new RealmPage();
        int left = pageX * RealmPage.Side;
        int top = side - (pageY + 1) * RealmPage.Side;
        for (var y = 0; y < RealmPage.Side; y++)
        for (var x = 0; x < RealmPage.Side; x++)
        {
            int at = left + x + (top + y) * side;
            int target = RealmPage.IndexOf(x, y);
            int right = left + x < side - 1 ? 1 : 0;
            int down = top + y < side - 1 ? side : 0;
            var river =
                (IsRiver(at) ? 1u : 0)
                | (IsRiver(at + right) ? 2u : 0)
                | (IsRiver(at + down) ? 4u : 0)
                | (IsRiver(at + right + down) ? 8u : 0);
            page.Terrain[target] = RealmPage.Blend(
                grounds[at],
                grounds[at + right],
                grounds[at + down],
                grounds[at + right + down],
                river,
                out var dry
            );
            page.Areas[target] = Areas[at];
            if (dry)
                page.Resources[target] = resources[at];
        }
        return page;
    }

    /// <summary>Gives each region its provinces, and each province its cities and their tiles.</summary>
    void Divide(IntVector2[] places)
    {
        var tiles = new Dictionary<Color32, List<IntVector2>>();
        foreach (var (color, all) in paintings.Country.ByColor())
            tiles[color] = all.FindAll(tile => !paintings.IsRiver(tile.x, tile.y));
        var taken = new Dictionary<int, SubRegionType>();
        foreach (
            var provinces in tiles
                .Where(static province => province.Value.Count > 0)
                .GroupBy(province => paintings.Region[province.Value[0]])
        )
        {
            var id = Regions.regions.Count + 1;
            var region = new RegionType
            {
                id = id,
                type = (int)TypeOfRegion.Normal,
                name = PlaceNames.Region(id),
                color = provinces.Key.ToColor(),
            };
            foreach (var (color, _) in provinces)
            {
                var province = Realm.ProvinceIn(id, region.subRegions.Count + 1);
                region.subRegions.Add(
                    new()
                    {
                        id = province,
                        parent = id,
                        level = 1,
                        name = PlaceNames.Province(province),
                        color = color.ToColor(),
                    }
                );
            }
            region.CollectPoints(paintings.Region, provinces.Key, places);
            foreach (var empty in region.AllocPointsForSubRegion(paintings.Country, tiles, places, Cells, taken))
                Log.Warning($"{empty.name} has no city.");
            Regions.regions.Add(region);
        }
        // From here on, areas count from 1.
        foreach (var region in Regions.regions)
        {
            region.points = region.subRegions.SelectMany(static province => province.points).ToList();
            foreach (var list in region.subRegions.Select(static province => province.points).Append(region.points))
                for (var i = 0; i < list.Count; i++)
                    list[i]++;
        }
        foreach (var region in Regions.regions)
        foreach (var province in region.subRegions)
        foreach (var area in province.points)
            (
                Cities[area - 1].level1ID,
                Cities[area - 1].level1Name,
                Cities[area - 1].level2ID,
                Cities[area - 1].level2Name
            ) = (region.id, region.name, province.id, province.name);
        Regions.BuildRelationshipMap();
        resources = ScatterResources();
    }

    ushort[] resources = [];

    ushort[] ScatterResources()
    {
        var scattered = new ushort[side * side];
        var generators = new Dictionary<Climate, ResGenerator>();
        foreach (var cell in Cells.centers)
        {
            var look = RealmPage.LookOf(grounds[cell.intPoint.x + cell.intPoint.y * side]);
            if (!generators.TryGetValue(look, out var generator))
                generators[look] = generator = new(AllOf(look), 1 - BareShare, random);
            var made = generator.Product(cell.points, cell.intPoint);
            for (var i = 0; i < made.Length; i++)
                scattered[cell.points[i].x + cell.points[i].y * side] = made[i];
        }
        return scattered;

        // The map stores the climate and the level of a resource together in one byte.
        static List<ResGenerator.ResInfo> AllOf(Climate look) =>
            [
                .. from kind in Enumerable.Range(1, ResourceKinds)
                from level in Enumerable.Range(1, ResourceLevels)
                select new ResGenerator.ResInfo(kind, (int)look << 5 | level, 1f / ResourceKinds / ResourceLevels),
            ];
    }

    int KindAt(IntVector2 place) =>
        grounds[place.x + place.y * side] switch
        {
            Ground.DeepSea or Ground.Lake => AreaKind.Sea,
            Ground.Mountain or Ground.SnowMountain => AreaKind.Mountain,
            _ => random.Next(AreaKind.SmallestCity, AreaKind.LargestCity + 1),
        };

    public Ground GroundOf(int area) => grounds[Cities[area - 1].x + Cities[area - 1].y * side];

    Color32 ProvinceColor(int at) => paintings.Country[at % side, at / side];

    bool IsRiver(int at) => paintings.IsRiver(at % side, at / side);
}
