namespace Common;

/// <summary>What covers an area, or a tile. The numbers are those of the map's terrain layers.</summary>
public enum Ground : byte { DeepSea = 0, Lake = 1, Beach = 2, Grass = 3, Swamp = 4, SandyLand = 5, DryLand = 6, Desert = 7, GrassLow = 8, Hill = 9, Mountain = 10, Snow = 11, SnowMountain = 12, Jungle = 13 }

public enum Climate : byte { Tropical, Subtropical, Temperate, Polar, None }

/// <summary>What stands in an area. Cities of level 1 to 5 are 1 to 5.</summary>
public static class AreaKind
{
    public const byte SmallestCity = 1, LargestCity = 5, Capital = 8, Mountain = 11, Sea = 14;
}

/// <summary>
/// The whole world, made from one seed: 16 regions of up to 16 provinces, whose areas each hold a city, a mountain or the sea.
/// Client, server and content tool make it for themselves and agree on every tile.
/// </summary>
public sealed class Realm
{
    public const uint DefaultSeed = 20240501;
    /// <summary>Region classes, areas and map pages carry it; raise it whenever the same seed gives another world.</summary>
    public const int Version = 2;

    const int RegionsAcross = 4, ProvincesAcross = 4;
    const int Middle = AreaGrid.MapSize / 2;

    readonly Ground[] ground = new Ground[AreaGrid.Count + 1];
    readonly byte[] kind = new byte[AreaGrid.Count + 1];
    readonly ushort[] province = new ushort[AreaGrid.Count + 1];
    readonly (short X, short Y)[] centre = new (short, short)[AreaGrid.Count + 1];
    readonly SortedDictionary<int, int> capitals = [];

    public Realm(uint seed = DefaultSeed)
    {
        Noise = new(seed);
        Grid = new(Noise);
        Land = new(this);
        for (var area = 1; area <= AreaGrid.Count; area++)
            if (AreaGrid.Exists(area)) Describe(area);
        ChooseCapitals();
    }

    public SeedNoise Noise { get; }
    public AreaGrid Grid { get; }
    internal RealmLand Land { get; }

    /// <summary>The capital's area of each province that has land, by province id. A province id holds its region in the thousands.</summary>
    public IReadOnlyDictionary<int, int> Capitals => capitals;

    public Ground GroundOf(int area) => ground[area];
    public byte KindOf(int area) => kind[area];
    public int ProvinceOf(int area) => province[area];
    public (int X, int Y) CentreOf(int area) => centre[area];
    public bool HasCity(int area) => kind[area] is >= AreaKind.SmallestCity and <= AreaKind.Capital;

    /// <summary>The climate depends on the distance from the middle row alone.</summary>
    public static Climate ClimateAt(int y) => (Climate)Math.Min(Math.Abs(y - Middle) / 1100, 3);

    void Describe(int area)
    {
        var (column, row) = AreaGrid.Place(area);
        var (x, y) = Grid.Centre(area);
        centre[area] = ((short)x, (short)y);
        ground[area] = GroundAt(x, y);
        kind[area] = ground[area] switch
        {
            Ground.DeepSea => AreaKind.Sea,
            Ground.Mountain => AreaKind.Mountain,
            _ => (byte)(AreaKind.SmallestCity + Noise.Hash(column, row, 9) % AreaKind.LargestCity),
        };
        const int regionSide = 45, provinceSide = 12;
        int regionColumn = Math.Min(column / regionSide, RegionsAcross - 1), regionRow = Math.Min(row / regionSide, RegionsAcross - 1);
        int provinceColumn = Math.Min((column - regionColumn * regionSide) / provinceSide, ProvincesAcross - 1);
        int provinceRow = Math.Min((row - regionRow * regionSide) / provinceSide, ProvincesAcross - 1);
        province[area] = (ushort)((1 + regionColumn + RegionsAcross * regionRow) * 1000 + 1 + provinceColumn + ProvincesAcross * provinceRow);
    }

    /// <summary>Height decides between sea, land and mountain, wetness and cold what the land looks like.</summary>
    Ground GroundAt(int x, int y)
    {
        const int coast = 500;
        var height = (Noise.Smooth(x, y, 2048, 5) * 4 + Noise.Smooth(x, y, 700, 6) * 2 + Noise.Smooth(x, y, 230, 7)) / 7;
        var edge = Math.Min(Math.Min(x, y), Math.Min(AreaGrid.MapSize - 1 - x, AreaGrid.MapSize - 1 - y));
        if (edge < coast) height -= coast - edge;
        int wet = Noise.Smooth(x, y, 900, 8), cold = Math.Abs(y - Middle) / 5;
        return height switch
        {
            < 430 => Ground.DeepSea,
            < 450 => Ground.Beach,
            > 690 => cold > 600 ? Ground.Snow : Ground.Mountain,
            > 640 => Ground.Hill,
            _ when cold > 680 => Ground.Snow,
            _ when wet < 350 => Ground.Desert,
            _ when wet > 680 => Ground.Jungle,
            _ => Ground.Grass,
        };
    }

    void ChooseCapitals()
    {
        for (var area = 1; area <= AreaGrid.Count; area++)
            if (HasCity(area) && (!capitals.TryGetValue(province[area], out var best) || Noise.Hash(area, 0, 10) < Noise.Hash(best, 0, 10)))
                capitals[province[area]] = area;
        foreach (var area in capitals.Values) kind[area] = AreaKind.Capital;
    }
}
