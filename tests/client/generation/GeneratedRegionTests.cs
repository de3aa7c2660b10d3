/*
 * Checks the step that turns painted pictures into land owned by cities. The first test paints two
 * provinces into small maps, groups tiles by color, builds cells around three cities and lets a
 * region hand its provinces' tiles to those cells. The second paints sea, grass and a river and
 * checks where random city points may fall.
 */
using Engine;
using Generation;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using Xunit;

namespace ClientTests.Generation;

/// <summary>Tests of how generated land gets its cities and is divided among them.</summary>
public sealed class GeneratedRegionTests : ClientTest
{
    /// <summary>A region with an empty province and one with two cities. A river runs along the bottom.</summary>
    [Fact]
    public void Painted_land_is_divided_among_its_cities()
    {
        const int width = 80;
        const int height = 10;
        Color32 red = new(255, 0, 0);
        Color32 green = new(0, 255, 0);
        var regions = new PaintedMap(width, height);
        var country = new PaintedMap(width, height);
        for (var y = 0; y < height; y++)
        for (var x = 0; x < width; x++)
        {
            // The region ends at column 70 but the red province at 60, so columns 60 to 69 form a
            // green province inside the region that holds no city.
            regions[x, y] = x < 70 ? red : green;
            country[x, y] = x < 60 ? red : green;
        }
        var tiles = country.ByColor();
        // Taking row 9 out of the lists makes it the river: tiles that are not listed cannot be
        // handed to a city.
        foreach (var list in tiles.Values)
            list.RemoveAll(static tile => tile.y == height - 1);

        List<IntVector2> cities = [new(5, 2), new(15, 2), new(75, 2)];
        var cells = new VoronoiRegions();
        cells.Build(cities, width, height, minLength: 4, new(1));
        var full = new SubRegionType { id = 1, color = new(1, 0, 0) };
        var empty = new SubRegionType { id = 2, color = new(0, 1, 0) };
        var region = new RegionType { subRegions = [full, empty] };
        region.CollectPoints(regions, red, cities);
        Assert.Equal([0, 1], region.points);

        // The call returns the provinces that got no city, and fills the cells checked below on
        // the way.
        Assert.Equal([empty], region.AllocPointsForSubRegion(country, tiles, cities, cells, []));
        // The tile halfway between the two cities belongs to the first, the river belongs to neither, and no city
        // reaches farther than 30 tiles.
        Assert.Equal(Enumerable.Range(0, 11), Columns(0));
        // Range takes a count, so these are columns 11 to 45, the last one 30 tiles from the city
        // at 15.
        Assert.Equal(Enumerable.Range(11, 35), Columns(1));
        // The sum covers the third city too, which lies outside the region and so must own
        // nothing.
        Assert.Equal(46 * (height - 1), cells.centers.Sum(static cell => cell.points.Count));

        IEnumerable<int> Columns(int city) =>
            cells.centers[city].points.Select(static tile => tile.x).Distinct().Order();
    }

    [Fact]
    public void Cities_stand_where_the_land_is_of_one_kind()
    {
        var sea = Paint(LayerSetting.TypeEnum.DepthSea);
        var grass = Paint(LayerSetting.TypeEnum.Grass);
        var river = Paint(LayerSetting.TypeEnum.River);
        var splats = new PaintedMap(100, 100);
        for (var y = 0; y < 100; y++)
        for (var x = 0; x < 100; x++)
        {
            if (x < 50)
                splats[x, y] = sea;
            else
                splats[x, y] = y is > 45 and < 55 ? river : grass;
        }
        // With minDistance 2, tiles within two steps must be of the same kind: 52 - 2 = 50 is the
        // first land column, and rows 43 and 57 stay clear of river rows 46 to 54.
        Assert.All(NoisyPoints.Product(splats, areaRange: 10, minDistance: 2, new(1)), city =>
            Assert.True(city.x >= 52 && city.y is <= 43 or >= 57)
        );
        Assert.All(
            NoisyPoints.Product(splats, areaRange: 10, minDistance: 2, new(1), NeedForOcean: true),
            static city => Assert.True(city.x <= 47)
        );
        // Assert.All passes on an empty list, so the land points need this check of their own.
        Assert.NotEmpty(NoisyPoints.Product(splats, areaRange: 10, minDistance: 2, new(1)));

        static Color32 Paint(LayerSetting.TypeEnum layer) => LayerSetting.GetLayerColor(layer).ToColor32();
    }
}
