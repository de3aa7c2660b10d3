/*
 * Paints small region, country and terrain maps in memory and checks how land is shared out among
 * cities. The maps reach the code through the asset proxy, which must be set before CollectPoints
 * and AllocPointsForSubRegion run. CollectPoints picks the region's cities by index, and the
 * allocation then fills the cells' point lists.
 */
using Engine;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using Ordovan.Launch.Define;
using Xunit;

namespace ClientTests.WorldMap;

public sealed class RegionGenerationTests : ClientTest
{
    /// <summary>A region with a province of two cities and an empty one. A river runs along the bottom.</summary>
    [Fact]
    public void Painted_land_is_divided_among_its_cities()
    {
        const int width = 80, height = 10;
        var (red, green, river) = (new Color32(255, 0, 0), new Color32(0, 255, 0), new Color32(0, 200, 200));
        Texture Paint(Func<int, int, Color32> at)
        {
            var texture = new Texture(width, height);
            // The rows are turned over: the first stored row is painted with y = 9, the last with
            // y = 0.
            texture.SetAll([.. from row in Enumerable.Range(0, height) from x in Enumerable.Range(0, width) select at(x, height - 1 - row)]);
            return texture;
        }
        // The red region ends at column 70 and the red country at column 60. Columns 60 to 69
        // therefore form the second province, which has no city.
        var maps = new Dictionary<string, Texture>
        {
            [TileMapResDefine.RegionClassRegion] = Paint((x, _) => x < 70 ? red : green),
            [TileMapResDefine.RegionClassCountry] = Paint((x, _) => x < 60 ? red : green),
            [TileMapResDefine.SplatsMap] = Paint((_, y) => y == height - 1 ? river : red),
        };
        Ordovan.Launch.Utils.DelegateProxy.Instance.SetLoadAssetProxy((path, _) => maps[path]);

        List<IntVector2> cities = [new(5, 2), new(15, 2), new(75, 2)];
        var cells = new VoronoiRegions { centers = cities.ConvertAll(city => new Center { point = city.ToFloat() }) };
        var (full, empty) = (new SubRegionType { id = 1, name = "Full", color = new(1, 0, 0) }, new SubRegionType { id = 2, color = new(0, 1, 0) });
        var region = new RegionType { color = new(1, 0, 0), subRegions = [full, empty] };
        region.CollectPoints(cities);
        // The third city stands at column 75, outside the red region, so only indexes 0 and 1 are
        // collected.
        Assert.Equal([0, 1], region.points);

        var failed = new List<SubRegionType>();
        region.AllocPointsForSubRegion(cities, cells, width, height, failed, []);
        Assert.Equal([empty], failed);
        // The middle between both belongs to the first, the river to nobody, and no city reaches farther than 30 tiles.
        Assert.Equal(Enumerable.Range(0, 11), Columns(0));
        // 35 columns from 11 end at 45, which is 30 from the city at 15.
        Assert.Equal(Enumerable.Range(11, 35), Columns(1));
        // 46 full columns of 9 rows make 414 tiles. Tile (45, 8) is among them, so the limit of 30
        // holds for each axis and not for the straight line.
        Assert.Equal(46 * (height - 1), cells.centers.Sum(cell => cell.points.Count));

        IEnumerable<int> Columns(int city) => cells.centers[city].points.Select(tile => tile.x).Distinct().Order();
    }
}
