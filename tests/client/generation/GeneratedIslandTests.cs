/*
 * Generates one small island from a drawn texture and checks its water, heights, plants, roads and
 * lava. The constructor draws the texture, passes it to NewIsland and then calls Gen, so each test
 * starts with a finished map of its own. The tests then look at the centers, corners and edges of
 * that map, or let the road and lava builders work on it.
 */
using Engine;
using Generation;
using graphs;
using Xunit;

namespace ClientTests.Generation;

/// <summary>Tests of generated islands, with their rivers, plants and roads.</summary>
public sealed class GeneratedIslandTests : ClientTest
{
    readonly Map map = new(400);

    public GeneratedIslandTests()
    {
        // An island with a lake in its middle.
        var island = new Texture(8, 8);
        for (var y = 0; y < 8; y++)
        for (var x = 0; x < 8; x++)
        {
            // The outer ring of 28 pixels is sea and the 2 by 2 block in the middle is the lake,
            // which leaves 32 pixels of land. Only alpha differs: 0 is water, 1 is land.
            var isSea = x is 0 or 7 || y is 0 or 7;
            var isLake = x is 3 or 4 && y is 3 or 4;
            island.Set(x, y, new(1, 1, 1, isSea || isLake ? 0 : 1));
        }
        map.NewIsland(numPoints: 300, seed: 9, island);
        map.Gen();
    }

    [Fact]
    public void Rivers_flow_downhill_to_the_sea()
    {
        // Inside is true for water and not for land.
        Assert.All(map.centers, center => Assert.Equal(map.Inside(center.point), center.water));
        Assert.Contains(map.centers, static center => center.biome == "OCEAN");
        Assert.Contains(map.centers, static center => center is { water: true, ocean: false });
        Assert.Contains(map.centers, static center => center.biome == "BEACH");
        Assert.Contains(map.edges, static edge => edge.river > 0);
        // Every corner needs a downslope, even the lowest. Equal height is allowed, so that a
        // corner without a lower neighbor can still have one.
        Assert.All(map.corners, static corner => Assert.True(corner.downslope!.elevation <= corner.elevation));
        // Heights of land are spread over the full range, so the lowest land corner is exactly 0
        // and the highest exactly 1.
        var land = Map.LandCorners(map.corners);
        Assert.Equal(
            (0, 1),
            (land.Min(static corner => corner.elevation), land.Max(static corner => corner.elevation))
        );
    }

    /// <summary>
    /// The two water cases have the same moisture, so height alone tells a marsh from ice. On land
    /// both values count.
    /// </summary>
    [Theory]
    [InlineData(true, 0.05f, 0, "MARSH")]
    [InlineData(true, 0.85f, 0, "ICE")]
    [InlineData(false, 0.7f, 0.4f, "SHRUBLAND")]
    [InlineData(false, 0.5f, 0.6f, "TEMPERATE_DECIDUOUS_FOREST")]
    [InlineData(false, 0.2f, 0.1f, "SUBTROPICAL_DESERT")]
    public void Height_and_moisture_decide_what_grows(bool water, float elevation, float moisture, string biome) =>
        Assert.Equal(
            biome,
            Map.GetBiome(
                new()
                {
                    water = water,
                    elevation = elevation,
                    moisture = moisture,
                }
            )
        );

    [Fact]
    public void Roads_reach_all_land_and_lava_lies_only_on_high_ground()
    {
        var tree = new RoadsSpanningTree();
        tree.createRoads(map, new(1));
        var reached = new HashSet<Center>();
        var toVisit = new Stack<Center>([
            map.centers.Where(static center => !center.water).MaxBy(static center => center.elevation)!,
        ]);
        // Follows the roads from the highest land. Add returns false for a center already visited,
        // which ends the search even if roads form a circle.
        while (toVisit.TryPop(out var center))
            if (reached.Add(center))
                foreach (var edge in tree.roadConnections.GetValueOrDefault(center.index, []))
                    toVisit.Push(edge.center0 == center ? edge.center1! : edge.center0!);
        Assert.Equal(map.centers.Count(static center => !center.water), reached.Count);

        var roads = new Roads();
        roads.createRoads(map);
        Assert.NotEmpty(roads.road);
        Assert.All(roads.road.Values, static level => Assert.InRange(level, 1, 3));

        // Every fourth center is low, at 0.5, and the others lie above the limit of 0.8. Without
        // low ground the check of the heights below could not fail.
        foreach (var center in map.centers)
        {
            center.moisture = 0;
            center.elevation = center.index % 4 == 0 ? 0.5f : 0.9f;
        }
        var lava = new Lava();
        // Lava depends on chance, so 100 seeds add to the same map before the test expects to find
        // some.
        for (var i = 0; i < 100; i++)
            lava.createLava(map, new(i));
        Assert.Contains(map.centers, static center => center.biome == "LAVA");
        // The entries are indexes into map.edges. Both sides of such an edge must be high land,
        // and no river may run along it.
        Assert.All(lava.lava, edge =>
            Assert.True(
                map.edges[edge]
                    is {
                        river: 0,
                        center0: { water: false, elevation: > 0.8f },
                        center1: { water: false, elevation: > 0.8f }
                    }
            )
        );
    }
}
