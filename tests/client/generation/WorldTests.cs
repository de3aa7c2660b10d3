using Common;
using Engine;
using Generation;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using Xunit;

namespace ClientTests.Generation;

public sealed class WorldTests : GameTest
{
    const int Side = 512;

    /// <summary>Paints and builds an island, and then loads it the way the game loads its own world.</summary>
    [Fact]
    public void A_generated_world_opens_in_the_game()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var again = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var world = GenerateWorld(folder);
            Assert.Contains(world.Cities, static city => city.type == AreaKind.Sea);
            Assert.Contains(world.Cities, static city =>
                city.type is >= AreaKind.SmallestCity and <= AreaKind.LargestCity
            );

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
                Assert.Equal(new(city.x, city.y), map.areas[(ushort)city.id].center);
                Assert.Equal(city.id, map.GetAreaAt(city.x, city.y, filterConnectEle: true));
                var block = new Regin();
                TileMapManager.GetRegionBuff(
                    city.x / Regin.Side,
                    (Side - 1 - city.y) / Regin.Side,
                    Regin.Side,
                    Regin.Side,
                    block
                );
                Assert.Equal(
                    world.GroundOf(city.id),
                    RealmPage.TopOf(
                        block.dataBuffer!.splatBuffer[city.x % Regin.Side + city.y % Regin.Side * Regin.Side]
                    )
                );
            }
            Assert.All(map.areas.Values, area =>
                Assert.All(area.neightbors, next => Assert.True(map.areas[next].IsNeightbor(area.index)))
            );

            GenerateWorld(again);
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                Assert.Equal(
                    File.ReadAllBytes(file),
                    File.ReadAllBytes(Path.Combine(again, Path.GetRelativePath(folder, file)))
                );
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
            Directory.Delete(again, recursive: true);
        }
    }

    static WorldBuilder GenerateWorld(string folder)
    {
        var island = new Texture(8, 8);
        for (var at = 0; at < 64; at++)
            island.Set(at % 8, at / 8, new(1, 1, 1, at % 8 is > 1 and < 6 && at / 8 is > 1 and < 6 ? 1 : 0));
        new IslandPainter(Side, 3, island).Paint().Save(folder);
        var world = new WorldBuilder(Paintings.Load(folder), 3);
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
        var areas = new SortedSet<int>();
        for (var y = 0; y < Side; y++)
        for (var x = 0; x < Side; x++)
        {
            var area = realm.AreaAt(left + x, top + y);
            splats[x, y] = area == Realm.River ? river : land;
            var province = realm.ProvinceOf(realm.Grid.AreaAt(left + x, top + y));
            country[x, y] = new((byte)(province / 1000 * 8), (byte)(province % 1000 * 8), 0);
            if (
                area != Realm.River
                && realm.CentreOf(area) is var (cityX, cityY)
                && splats.Has(cityX - left, cityY - top)
            )
                areas.Add(area);
        }
        var known = areas.ToArray();
        var cities = Array.ConvertAll(known, area => new PointData(
            0,
            realm.CentreOf(area).X - left,
            realm.CentreOf(area).Y - top,
            realm.KindOf(area),
            0
        ));
        var world = new WorldBuilder(new(new(Side, Side), country, splats, new(Side, Side)), 1);
        world.Build(new() { datas = cities });

        int alike = 0;
        int all = 0;
        for (var at = 0; at < world.Areas.Length; at++)
        {
            var area = realm.AreaAt(left + at % Side, top + at / Side);
            if (area == Realm.River)
                Assert.Equal(Realm.River, world.Areas[at]);
            else if (areas.Contains(area))
            {
                all++;
                if (world.Areas[at] is > 0 and not Realm.River && known[world.Areas[at] - 1] == area)
                    alike++;
            }
        }
        Assert.InRange((double)alike / all, 0.85, 1);
    }
}
