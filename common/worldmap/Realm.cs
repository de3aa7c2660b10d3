namespace Common;

/// <summary>
/// The whole world, generated from one seed: 16 regions of up to 16 provinces each, whose areas contain a city, a
/// mountain or sea. Every program that generates it gets the same result for every tile.
/// </summary>
public sealed class Realm
{
    public const uint DefaultSeed = 20240501;

    /// <summary>
    /// The version of the generated world, which saved areas and map pages carry. Raise it whenever the same seed would
    /// give another world.
    /// </summary>
    public const int Version = 5;

    /// <summary>The number for tiles of rivers and lakes, which belong to no area, and so have no holder.</summary>
    public const ushort River = 63000;

    const int RegionFactor = 1000;
    const int RegionsAcross = 4;
    const int ProvincesAcross = 4;
    const int Middle = AreaGrid.MapSize / 2;

    /// <summary>The number of rows from one climate to the next.</summary>
    const int RowsOfClimate = 1100;

    /// <summary>The middle value of <see cref="SeedNoise.Smooth"/>.</summary>
    internal const int MiddleNoise = (SeedNoise.MaxSmooth + 1) / 2;

    readonly Ground[] ground = new Ground[AreaGrid.Count + 1];
    readonly byte[] kind = new byte[AreaGrid.Count + 1];
    readonly ushort[] province = new ushort[AreaGrid.Count + 1];
    readonly (short X, short Y)[] centre = new (short, short)[AreaGrid.Count + 1];
    readonly SortedDictionary<int, int> famousCities = [];
    readonly Dictionary<(int X, int Y), Crossing> crossingAt;
    readonly Lazy<RouteFinder> routes;
    readonly Lazy<GreatPlaces> great;

    public Realm(uint seed = DefaultSeed)
    {
        Noise = new(seed);
        Grid = new(Noise);
        Land = new(this);
        for (var area = 1; area <= AreaGrid.Count; area++)
            if (AreaGrid.Exists(area))
                Describe(area);
        ChooseFamousCities();
        Rivers = new(this);
        Crossings = RealmCrossings.Find(this);
        crossingAt = Crossings.ToDictionary(static crossing => (crossing.X, crossing.Y));
        routes = new(() => new(this));
        great = new(() => new(this));
    }

    public SeedNoise Noise { get; }
    public AreaGrid Grid { get; }
    internal RealmLand Land { get; }
    internal RealmRivers Rivers { get; }

    /// <summary>The search for the routes of marches.</summary>
    public RouteFinder Routes => routes.Value;

    public GreatPlaces Great => great.Value;

    /// <summary>All piers, followed by all bridges. Their area numbers count downward.</summary>
    public IReadOnlyList<Crossing> Crossings { get; }

    /// <summary>The areas of the famous cities, by province id. Provinces without cities are missing.</summary>
    public IReadOnlyDictionary<int, int> FamousCities => famousCities;

    public bool IsDry(int x, int y) => Land.At(x, y) != Ground.DeepSea && !Land.IsWater(x, y);

    /// <summary>Returns the area that a tile belongs to, or <see cref="River"/>.</summary>
    public int AreaAt(int x, int y) => Land.IsRiver(x, y) ? River : Grid.AreaAt(x, y);

    /// <summary>Lists the neighbouring areas that no river separates from this one.</summary>
    public void GetNeighbours(int area, List<int> neighbours)
    {
        neighbours.Clear();
        for (var side = 0; side < AreaGrid.Sides; side++)
        {
            var neighbour = AreaGrid.Neighbour(area, side);
            if (neighbour != 0 && !Rivers.Between(area, side))
                neighbours.Add(neighbour);
        }
    }

    public Ground GroundOf(int area) => ground[LandOf(area)];

    public byte KindOf(int area)
    {
        if (area <= AreaGrid.Count)
            return kind[area];
        return area == River ? AreaKind.River : CrossingOf(area)?.Kind ?? 0;
    }

    public int ProvinceOf(int area) => province[LandOf(area)];

    // The id of a province contains its region: province 3012 is number 12 of region 3.
    public static int ProvinceIn(int region, int number) => region * RegionFactor + number;

    public static int RegionOf(int province) => province / RegionFactor;

    public static int NumberInRegion(int province) => province % RegionFactor;

    public (int X, int Y) CentreOf(int area) =>
        CrossingOf(area) is { } crossing ? (crossing.X, crossing.Y) : centre[LandOf(area)];

    public Crossing? CrossingOf(int area)
    {
        if (area <= River)
            return null;
        // The area numbers of bridges and piers count downward.
        var index = Crossings[0].Area - area;
        return index >= 0 && index < Crossings.Count ? Crossings[index] : null;
    }

    public Crossing? CrossingAt(int x, int y) => crossingAt.GetValueOrDefault((x, y));

    public bool HasCity(int area) => KindOf(area) is >= AreaKind.SmallestCity and <= AreaKind.FamousCity;

    /// <summary>Returns the climate, which depends only on the distance from the map's middle row.</summary>
    public static Climate ClimateAt(int y) =>
        (Climate)Math.Min(Math.Abs(y - Middle) / RowsOfClimate, (int)Climate.Polar);

    /// <summary>
    /// Returns the area whose land describes this one: bridges and piers take that of the land where they begin.
    /// Returns 0 for a river.
    /// </summary>
    int LandOf(int area) => area <= AreaGrid.Count ? area : CrossingOf(area)?.Joins[0] ?? 0;

    void Describe(int area)
    {
        var (column, row) = AreaGrid.Place(area);
        var (x, y) = Grid.Centre(area);
        centre[area] = ((short)x, (short)y);
        ground[area] = GroundAt(x, y);
        kind[area] = ground[area] switch
        {
            Ground.DeepSea => AreaKind.Sea,
            Ground.Mountain or Ground.SnowMountain => AreaKind.Mountain,
            _ => (byte)(AreaKind.SmallestCity + Noise.Hash(column, row, salt: 9) % AreaKind.LargestCity),
        };
        const int regionSide = 45;
        const int provinceSide = 12;
        int regionColumn = Math.Min(column / regionSide, RegionsAcross - 1);
        int regionRow = Math.Min(row / regionSide, RegionsAcross - 1);
        int provinceColumn = Math.Min((column - regionColumn * regionSide) / provinceSide, ProvincesAcross - 1);
        int provinceRow = Math.Min((row - regionRow * regionSide) / provinceSide, ProvincesAcross - 1);
        province[area] = (ushort)ProvinceIn(
            region: 1 + regionColumn + RegionsAcross * regionRow,
            number: 1 + provinceColumn + ProvincesAcross * provinceRow
        );
    }

    // The last two arguments of Noise.Smooth are the width of the hills in tiles, and a salt. Each use has its own
    // salt, so that heights, moisture and cold don't rise and fall together.

    internal int HeightAt(int x, int y)
    {
        const int coastWidth = 500;
        const int minRidge = 700;
        var height =
            (Noise.Smooth(x, y, 1700, 5) * 4 + Noise.Smooth(x, y, 640, 6) * 2 + Noise.Smooth(x, y, 230, 7)) / 7;
        height += Math.Max(RidgeAt(x, y) - minRidge, 0) / 2;
        var edge = Math.Min(Math.Min(x, y), Math.Min(AreaGrid.MapSize - 1 - x, AreaGrid.MapSize - 1 - y));
        return edge < coastWidth ? height - (coastWidth - edge) : height;
    }

    /// <summary>
    /// Returns how close a place is to the crest of a mountain range, where the value is <see
    /// cref="SeedNoise.MaxSmooth"/>. The crests run where the noise has its middle value.
    /// </summary>
    int RidgeAt(int x, int y)
    {
        var noise = (Noise.Smooth(x, y, 1150, 12) * 5 + Noise.Smooth(x, y, 330, 13)) / 6;
        return SeedNoise.MaxSmooth - 2 * Math.Abs(noise - MiddleNoise);
    }

    /// <summary>
    /// Returns the ground. The height decides between sea and land, and moisture and temperature decide what the land
    /// looks like.
    /// </summary>
    Ground GroundAt(int x, int y)
    {
        const int seaLevel = 408;
        const int beachLevel = 424;
        const int minMountainRidge = 962;
        const int minHillRidge = 885;
        const int minOffPass = 330;
        const int minIcyMountainCold = 600;
        const int minSnowCold = 660;
        const int minJungleMoisture = 640;
        const int minGrassMoisture = 350;
        int height = HeightAt(x, y);
        int ridge = RidgeAt(x, y);
        var moisture = (Noise.Smooth(x, y, 900, 8) * 3 + Noise.Smooth(x, y, 260, 14)) / 4;
        var cold = Math.Abs(y - Middle) / 5 + (Noise.Smooth(x, y, 420, 15) - MiddleNoise) / 5;
        if (height < seaLevel)
            return Ground.DeepSea;
        if (height < beachLevel)
            return Ground.Beach;
        if (ridge > minMountainRidge && Noise.Smooth(x, y, 150, 16) > minOffPass)
            return cold > minIcyMountainCold ? Ground.SnowMountain : Ground.Mountain;
        if (cold > minSnowCold)
            return Ground.Snow;
        if (ridge > minHillRidge)
            return Ground.Hill;
        if (moisture < minGrassMoisture)
            return Ground.Desert;
        return moisture > minJungleMoisture ? Ground.Jungle : Ground.Grass;
    }

    void ChooseFamousCities()
    {
        for (var area = 1; area <= AreaGrid.Count; area++)
            if (
                HasCity(area)
                && (
                    !famousCities.TryGetValue(province[area], out var best)
                    || Noise.Hash(area, 0, salt: 10) < Noise.Hash(best, 0, salt: 10)
                )
            )
                famousCities[province[area]] = area;
        foreach (var area in famousCities.Values)
            kind[area] = AreaKind.FamousCity;
    }
}
