using Server.World;

/// <summary>
/// Tests the balance of the tables: with their prices, requirements, stores and income, a new city must be able to
/// reach the last level of everything.
/// </summary>
public sealed class GrowthTests
{
    const int Free = 2;
    const int PatienceDays = 20;
    const int GuardsFallAtCastle = 5;
    const int Hour = 3600;

    [Fact]
    public async Task A_city_grows_to_the_top_on_its_own_income()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var uid = client.City;
        var begun = server.Clock.Now;
        var plots = CityLand.Plots().Where(plot => plot["BuildTypeList"] != "").ToList();
        var lastProgress = begun;
        while (true)
        {
            var (standing, nextEnd) = server.Loop.Ask(() =>
            {
                var city = server.Player("Anna").Own<City>().Single();
                // A player with a castle of this level has an army that can free the other regions.
                if (
                    city.Buildings.Find(building => building.BuildingType == BuildType.BUILD_TYPE_CASTLE)!.Level
                    >= GuardsFallAtCastle
                )
                    foreach (var region in city.Regions)
                        if (region.RegionState != (RegionState)Free)
                            region.RegionState = (RegionState)Free;
                var rows = city.Buildings;
                return (
                    rows.ToDictionary(
                        building => building.ChunkId,
                        building =>
                            (Type: (int)building.BuildingType, Level: building.Level, Works: building.EndTime > 0)
                    ),
                    rows.Select(building => building.EndTime).Where(end => end > 0).DefaultIfEmpty().Min()
                );
            });
            var open = plots
                .Select(plot => (Id: plot.Int("ChunkID"), Next: Next(plot)))
                .Where(work => work.Next.Type > 0)
                .OrderBy(work => work.Next.Level)
                .ToList();
            if (open.Count == 0 && nextEnd == 0)
                break;
            var started = standing.Values.Count(building => building.Works);
            foreach (var (id, (type, _)) in open)
            {
                if (started == 2)
                    break;
                if (client.Refusal(BuildOperteType.Build, TestOrders.Building(type, id, uid)) != null)
                    continue;
                started++;
                lastProgress = server.Clock.Now;
            }
            Assert.True(
                server.Clock.Now - lastProgress < PatienceDays * 86400,
                "Nothing can be raised any more: "
                    + string.Join(", ", open.Select(work => $"type {work.Next.Type} to level {work.Next.Level}"))
            );
            server.Clock.Advance(
                started > 0 && nextEnd > server.Clock.Now ? Math.Min(Hour, nextEnd - server.Clock.Now) : Hour
            );

            // Returns the building that already stands on the plot, one level higher, or the first kind that can still
            // be built there.
            (int Type, int Level) Next(PlainRow plot)
            {
                if (standing.TryGetValue(plot.Int("ChunkID"), out var there))
                    return !there.Works && Exists(there.Type, there.Level + 1)
                        ? (there.Type, there.Level + 1)
                        : default;
                var type = plot.List("BuildTypeList")
                    .Select(int.Parse)
                    .FirstOrDefault(type =>
                        standing.Values.Count(other => other.Type == type)
                        < GameTables.Get<InnerCityBuildConfig>().Find("BuildType", type)!.MaxNum
                    );
                return (type, 1);
            }
        }
        var days = (server.Clock.Now - begun) / 86400.0;
        // The land outside of the city isn't part of this test. It would bring the same amount again.
        Assert.InRange(days, 30, 160);
    }

    static bool Exists(int type, int level) =>
        GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.Any(row => row.BuildType == (BuildType)type && row.Level == level);
}
