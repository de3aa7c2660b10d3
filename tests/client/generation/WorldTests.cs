/*
 * Runs the world generator from end to end and compares its result with what the game reads. One
 * test paints an island, saves it, builds a world from the saved paintings, writes that in the
 * game's file format and loads it through the game's own map code. The other copies a piece of the
 * existing world into paintings and measures how much land each city gets back. GenerateWorld does
 * the whole chain for a folder, and LoadedGroundAt reads one tile back through the game's block
 * loader.
 */
using Common;
using Engine;
using Generation;
using Ordovan.GameLogic.Scene.World;
using Xunit;

namespace ClientTests.Generation;

/// <summary>Tests of complete generated worlds.</summary>
public sealed class WorldTests : GameTest
{
    /// <summary>
    /// Length of a side in tiles, for both the generated island and the copied piece.
    /// </summary>
    const int Side = 512;
    const int Seed = 3;

    /// <summary>Paints and builds an island, and then loads it the way the game loads its own world.</summary>
    [Fact]
    public void A_generated_world_opens_in_the_game()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var secondFolder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var world = GenerateWorld(folder);
            Assert.Contains(world.Cities, static city => city.type == AreaKind.Sea);
            Assert.Contains(world.Cities, static city =>
                city.type is >= AreaKind.SmallestCity and <= AreaKind.LargestCity
            );

            // The source and the proxy must be in place before LoadAreasData, because the game's
            // loading code asks the proxy for its files.
            Assets.AddSource(new WorldFolder(folder));
            Ordovan.Launch.Utils.DelegateProxy.Instance.SetLoadAssetProxy(static (path, _) => Assets.Load(path));
            var map = new TileMapData();
            map.SetSize(Side, Side);
            TileMapManager.LoadAreasData(
                Assets.Load<TextAsset>(Ordovan.Launch.Define.TileMapResDefine.TileMapDataPath),
                map
            );
            Assert.Equal(world.Cities.Length, map.areas.Count);
            foreach (var city in world.Cities)
            {
                // The loaded areas are keyed by ushort, so city ids have to fit in 16 bits.
                Assert.Equal(new(city.x, city.y), map.areas[(ushort)city.id].center);
                Assert.Equal(city.id, map.GetAreaAt(city.x, city.y, filterConnectEle: true));
                Assert.Equal(world.GroundOf(city.id), LoadedGroundAt(city.x, city.y));
            }
            // Being neighbors must hold in both directions, whichever area is asked.
            Assert.All(map.areas.Values, area =>
                Assert.All(area.neightbors, next => Assert.True(map.areas[next].IsNeightbor(area.index)))
            );

            // A second run with the same seed must give the same bytes, so nothing in the
            // generator may depend on the time, the folder or an unseeded random source.
            GenerateWorld(secondFolder);
            AssertSameFiles(folder, secondFolder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
            Directory.Delete(secondFolder, recursive: true);
        }
    }

    static Ground LoadedGroundAt(int x, int y)
    {
        // GetRegionBuff fills this block. For y = 0 the block row is 511 / Regin.Side, the highest
        // one, while the row inside it is 0. The two directions agree only as long as Side is a
        // multiple of Regin.Side.
        var block = new Regin();
        // Blocks are counted from the bottom of the map, but the rows in a block from its top.
        TileMapManager.GetRegionBuff(x / Regin.Side, (Side - 1 - y) / Regin.Side, Regin.Side, Regin.Side, block);
        return RealmPage.TopOf(block.dataBuffer!.splatBuffer[x % Regin.Side + y % Regin.Side * Regin.Side]);
    }

    static void AssertSameFiles(string folder, string otherFolder)
    {
        // The relative path pairs each file with its twin. A file that is missing from the other
        // folder makes the read throw, which fails the test too.
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            Assert.Equal(
                File.ReadAllBytes(file),
                File.ReadAllBytes(Path.Combine(otherFolder, Path.GetRelativePath(folder, file)))
            );
    }

    static WorldBuilder GenerateWorld(string folder)
    {
        // The picture of the island: a square of land, with water around it.
        var island = new Texture(8, 8);
        // Alpha marks the land: pixels 2 to 5 in both directions are opaque, which is 4 by 4 out
        // of 8 by 8.
        for (var y = 0; y < island.Height; y++)
        for (var x = 0; x < island.Width; x++)
            island.Set(x, y, new(1, 1, 1, x is > 1 and < 6 && y is > 1 and < 6 ? 1 : 0));
        // The paintings must be saved before Load reads them back, so the test covers the picture
        // files as well. The finished world goes into the same folder.
        new IslandPainter(Side, Seed, island).Paint().Save(folder);
        var world = new WorldBuilder(Paintings.Load(folder), Seed);
        world.Build(world.ChooseCities());
        new WorldFolder(folder).Write(world, Side);
        return world;
    }

    /// <summary>
    /// Paints a piece of the game's own world. Its cities must get back nearly all of the land that they have there.
    /// </summary>
    [Fact]
    public void A_painted_copy_of_the_games_world_is_divided_the_same_way()
    {
        const int left = 4096;
        const int top = 4096;
        var realm = RealmSource.Realm;
        var country = new PaintedMap(Side, Side);
        var splats = new PaintedMap(Side, Side);
        var land = LayerSetting.GetLayerColor(LayerSetting.TypeEnum.Grass).ToColor32();
        var river = LayerSetting.GetLayerColor(LayerSetting.TypeEnum.River).ToColor32();
        // Sorted, so that an area's place in the list is fixed. The comparison at the end finds
        // the area through that place.
        var areas = new SortedSet<int>();
        for (var y = 0; y < Side; y++)
        for (var x = 0; x < Side; x++)
        {
            var area = realm.AreaAt(left + x, top + y);
            splats[x, y] = area == Realm.River ? river : land;
            // The province is looked up through the grid instead of from area, which can be
            // Realm.River and then names no city's land.
            var province = realm.ProvinceOf(realm.Grid.AreaAt(left + x, top + y));
            // Gives each province its own color: 3012 becomes (3 * 8, 12 * 8, 0) = (24, 96, 0).
            // The byte casts keep colors distinct only while both parts are below 32.
            country[x, y] = new((byte)(province / 1000 * 8), (byte)(province % 1000 * 8), 0);
            // Only areas whose city stands inside the piece take part. Land of a city beyond the
            // edge is painted but not counted later.
            if (
                area != Realm.River
                && realm.CentreOf(area) is var (cityX, cityY)
                && splats.Has(cityX - left, cityY - top)
            )
                areas.Add(area);
        }
        var sortedAreas = areas.ToArray();
        // The ids passed here are all 0. The comparison below expects the built world to number
        // cities from 1 in the order of this array.
        var cities = Array.ConvertAll(sortedAreas, area => new PointData(
            id: 0,
            realm.CentreOf(area).X - left,
            realm.CentreOf(area).Y - top,
            realm.KindOf(area),
            climate: 0
        ));
        var world = new WorldBuilder(new(new(Side, Side), country, splats, new(Side, Side)), seed: 1);
        world.Build(new() { datas = cities });

        var sameTiles = 0;
        var allTiles = 0;
        for (var y = 0; y < Side; y++)
        for (var x = 0; x < Side; x++)
        {
            var area = realm.AreaAt(left + x, top + y);
            var builtArea = world.Areas[y * Side + x];
            if (area == Realm.River)
                Assert.Equal(Realm.River, builtArea);
            else if (areas.Contains(area))
            {
                allTiles++;
                // Area 0 has no entry in the array, so it must be ruled out before 1 is subtracted
                // from the index.
                if (builtArea is > 0 and not Realm.River && sortedAreas[builtArea - 1] == area)
                    sameTiles++;
            }
        }
        // Borders may shift a little, but at least 85 percent of the counted tiles must return to
        // their own city.
        Assert.InRange((double)sameTiles / allTiles, 0.85, 1);
    }
}
