/*
 * Reads the world's area data and checks routes, terrain and picture lookup on it. The first test
 * loads the areas, links cities and M areas so that routes may use them, and then unlinks some to
 * see the route change. The terrain cases show that a kind with two corners already wins over one
 * with all four, while a single corner doesn't. The last test needs no world and searches a small
 * table of its own.
 */
using Common;
using Engine;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;
using Xunit;

/// <summary>Tests of the world's data as the client reads it.</summary>
public sealed class MapTests
{
    static TileMapData LoadWorld()
    {
        var data = new TileMapData();
        // The size is set before the areas are read into the data. Each call builds a new object,
        // so changed link flags stay with the caller.
        data.SetSize(AreaGrid.MapSize, AreaGrid.MapSize);
        TileMapManager.LoadAreasData(
            (TextAsset)new RealmSource().Open(TileMapResDefine.TileMapDataPath, typeof(TextAsset))!,
            data
        );
        return data;
    }

    [Fact]
    public void Areas_keep_their_centres_and_routes_cross_the_world()
    {
        var world = LoadWorld();
        Assert.All(world.areas.Values.Where(area => area.index % 97 == 0), area =>
            Assert.Equal(RealmSource.Realm.CentreOf(area.index), (area.center.x, area.center.y))
        );

        var land = world.areas.Values.Where(area => area.type is >= AreaType.C_0 and <= AreaType.S).ToList();
        foreach (var area in land.Concat(world.areas.Values.Where(area => area.type == AreaType.M)))
            area.link = true;
        // The pairs take one city from the front and one from the back of the list, such as 37 and
        // the 53rd from the end. The last pair reaches back 1,060 places, so the list must be at
        // least that long.
        var routes = Enumerable
            .Range(1, 20)
            .Select(i => PathManager.CalculatePath(world, land[i * 37], land[^(i * 53)], isTrade: false))
            .Where(route => route.Count > 0)
            .ToList();
        Assert.True(routes.Count > 10, $"{routes.Count} of 20 routes were found.");
        Assert.Contains(routes, route => route.Exists(area => area.type == AreaType.M));
        var elements = (ConnectElementData)
            new RealmSource().Open(TileMapResDefine.ConnectElementData, typeof(ConnectElementData))!;
        elements.Init();
        // GetElement takes a single number for a tile, its row times the map's width plus its
        // column.
        Assert.All(RealmSource.Realm.Crossings, crossing =>
            Assert.Equal(crossing.Area, elements.GetElement(crossing.X + crossing.Y * AreaGrid.MapSize)!.index)
        );
        Assert.All(routes, route =>
            Assert.All(route.Zip(route.Skip(1)), step => Assert.True(step.First.IsNeightbor(step.Second.index)))
        );

        // Closing the second area together with its neighbours also shuts the ways close around
        // it. An empty route would satisfy the check as well as a detour.
        foreach (var index in routes[0][1].neightbors.Append(routes[0][1].index))
            world.areas[index].link = false;
        Assert.DoesNotContain(
            routes[0][1],
            PathManager.CalculatePath(world, routes[0][0], routes[0][^1], isTrade: false)
        );
    }

    /// <summary>
    /// Each terrain kind has four bits, which say at which corners of the tile it lies. 15 means all four corners.
    /// </summary>
    [Theory]
    [InlineData(15ul << 12 | 5ul << 40, LayerSetting.TypeEnum.Mountain)]
    [InlineData(15ul << 12 | 7ul << 8, LayerSetting.TypeEnum.Beach)]
    [InlineData(15ul << 12 | 2ul << 40, LayerSetting.TypeEnum.Grass)]
    [InlineData(2ul << 32, LayerSetting.TypeEnum.DepthSea)]
    public void The_main_terrain_of_a_tile_is_the_one_that_covers_most_of_it(
        ulong terrain,
        LayerSetting.TypeEnum kind
    ) => Assert.Equal(kind, new Tile { combinNumbers = terrain }.GetTerrainType());

    [Fact]
    public void The_picture_that_fits_best_is_taken()
    {
        static ResIDMaperPair Pair(int style, ushort subType) =>
            new()
            {
                ResID = 1,
                styleID = style,
                subType = subType,
            };
        var pictures = new ResIDMaper
        {
            mapData = [Pair(style: 1, subType: 0), Pair(style: 2, subType: 1), Pair(style: 2, subType: 0)],
        };
        pictures.Init();
        // Style 2 with subtype 0 has an exact match at index 2. Style 3 is unknown, so subtype 1
        // decides and gives index 1. With subtype 5 nothing matches, and the first pair is taken.
        foreach (var (style, subType, expectedIndex) in new[] { (2, 0, 2), (3, 1, 1), (3, 5, 0) })
            Assert.Same(
                pictures.mapData[expectedIndex],
                pictures.GetResoucePairWithStyleID(resID: 1, style, (ushort)subType)
            );
    }
}
