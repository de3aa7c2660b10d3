namespace Generation;

/// <summary>
/// The painter of an island's polygons: what covers them, and how they are shared among provinces and regions.
/// </summary>
public sealed class IslandPainter
{
    /// <summary>The length of a polygon, in tiles.</summary>
    const int PolygonLength = 40;

    /// <summary>The length of the smallest province, in tiles.</summary>
    const int ProvinceLength = 256;

    /// <summary>The length of the smallest region, in tiles.</summary>
    const int RegionLength = 512;

    /// <summary>
    /// The largest number of provinces along one side of the world. The game has no names for more.
    /// </summary>
    const int MaxProvincesAcross = 16;

    /// <summary>The largest number of regions along one side of the world.</summary>
    const int MaxRegionsAcross = 4;

    readonly Map map;
    readonly NoisyEdges lines = new();
    readonly int side;
    readonly int seed;
    readonly int[] polygonOf;

    /// <param name="island">A picture of the island. Transparent parts are water.</param>
    public IslandPainter(int side, int seed, Texture island)
    {
        this.side = side;
        this.seed = seed;
        map = new(side);
        map.NewIsland(Square(side / PolygonLength), seed, island);
        map.Gen();
        var random = new Random(seed);
        var lava = new Lava();
        lava.createLava(map, random);
        lines.buildNoisyEdges(map, lava, random);
        polygonOf = Polygons();
    }

    public Paintings Paint()
    {
        var provinces = new PointSelector(side, side, seed).GenerateRelaxed(
            Square(Math.Clamp(side / ProvinceLength, 1, MaxProvincesAcross))
        );
        var regions = new PointSelector(side, side, seed).GenerateRelaxed(
            Square(Math.Clamp(side / RegionLength, 1, MaxRegionsAcross))
        );
        var ownProvince = map.centers.ConvertAll(center => Nearest(provinces, center.point));
        var splats = Fill(static center => LayerSetting.GetLayerColor(LayerOf(center.biome)).ToColor32());
        PaintRivers(splats);
        return new(
            Fill(center => ColorOf(Nearest(regions, provinces[ownProvince[center.index]]))),
            Fill(center => ColorOf(ownProvince[center.index])),
            splats,
            Fill(center => ClimateColor.Of(ClimateAt(center.point.Y)))
        );
    }

    static int Square(int number) => number * number;

    static int Nearest(List<Vector2> points, Vector2 to) =>
        points.IndexOf(points.MinBy(point => Vector2.DistanceSquared(point, to)));

    /// <summary>Returns the colour for a number. The colours of 256 numbers can be told apart.</summary>
    static Color32 ColorOf(int number) => new((byte)(number % 16 * 16 + 8), (byte)(number / 16 * 16 + 8), 128);

    /// <summary>
    /// Returns the climate of a row. As in the game's own world, it is hot in the middle, and cold at the upper and
    /// lower end.
    /// </summary>
    Climate ClimateAt(float y) => Realm.ClimateAt((int)(y / side * AreaGrid.MapSize));

    PaintedMap Fill(Func<Center, Color32> color)
    {
        var colors = map.centers.ConvertAll(center => color(center));
        var painted = new PaintedMap(side, side);
        for (var at = 0; at < polygonOf.Length; at++)
            painted[at % side, at / side] = colors[polygonOf[at]];
        return painted;
    }

    /// <summary>
    /// Returns the polygon of each tile. A polygon consists of triangles between its middle and its winding outline.
    /// </summary>
    int[] Polygons()
    {
        const int none = -1;
        var owner = new int[side * side];
        Array.Fill(owner, none);
        foreach (var edge in map.edges)
        {
            if (!lines.path0.TryGetValue(edge.index, out var path0))
                continue;
            foreach (var path in new[] { path0, lines.path1[edge.index] })
                for (var i = 0; i + 1 < path.Count; i++)
                    foreach (var center in new[] { edge.center0!, edge.center1! })
                    foreach (
                        var cell in TriangleRasterization.Rasterize(new(center.point), new(path[i]), new(path[i + 1]))
                    )
                        if ((uint)cell.x < (uint)side && (uint)cell.y < (uint)side)
                            owner[cell.x + cell.y * side] = center.index;
        }
        // No border runs along the map's edge, so there are gaps between the triangles.
        Grow.FillHoles(owner, side, static polygon => polygon == none);
        return owner;
    }

    void PaintRivers(PaintedMap splats)
    {
        const int stream = 2;
        const int river = 3;
        const int manySprings = 6;
        var paint = LayerSetting.GetLayerColor(LayerSetting.TypeEnum.River).ToColor32();
        foreach (var edge in map.edges)
        {
            if (
                edge.river == 0
                || edge.center0!.ocean && edge.center1!.ocean
                || !lines.path0.TryGetValue(edge.index, out var path0)
            )
                continue;
            var width = edge.river < manySprings ? stream : river;
            foreach (var cell in VoronoiRegions.RastPath(lines.path1[edge.index], VoronoiRegions.RastPath(path0, [])))
                for (var at = 0; at < width * width; at++)
                    splats[cell.x + at % width, cell.y + at / width] = paint;
        }
    }

    static LayerSetting.TypeEnum LayerOf(string biome) =>
        biome switch
        {
            "OCEAN" => LayerSetting.TypeEnum.DepthSea,
            "MARSH" or "ICE" or "LAKE" => LayerSetting.TypeEnum.Lake,
            "BEACH" => LayerSetting.TypeEnum.Beach,
            "SNOW" => LayerSetting.TypeEnum.SnowMountain,
            "TUNDRA" => LayerSetting.TypeEnum.Snow,
            "BARE" or "SCORCHED" or "LAVA" => LayerSetting.TypeEnum.Mountain,
            "SHRUBLAND" or "TROPICAL_SEASONAL_FOREST" => LayerSetting.TypeEnum.Hill,
            "TEMPERATE_DESERT" or "SUBTROPICAL_DESERT" => LayerSetting.TypeEnum.Desert,
            "GRASSLAND" => LayerSetting.TypeEnum.Grass,
            _ => LayerSetting.TypeEnum.Jungle,
        };
}
