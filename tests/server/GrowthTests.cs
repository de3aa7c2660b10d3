using Server.World;

/// <summary>
/// Tests the balance of the tables: with their prices, requirements, stores and income, a new city must be able to
/// reach the last level of everything.
/// </summary>
public sealed class GrowthTests
{
    const int PatienceDays = 20;
    const int GuardsFallAtCastle = 5;
    const int Crews = 2;

    /// <param name="WorkEnds">The time at which the building is finished, or 0 if nobody works on it.</param>
    readonly record struct Standing(BuildType Type, int Level, long WorkEnds);

    readonly record struct Work(int Plot, BuildType Type, int Level);

    [Fact]
    public async Task A_city_grows_to_the_top_on_its_own_income()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var lastProgress = server.Clock.Now;
        while (true)
        {
            server.Loop.Ask(() => FreeRegions(server.Player("Anna").Own<City>().Single()));
            var buildings = server.Loop.Ask(() => BuildingsOf(server.Player("Anna").Own<City>().Single()));
            var works = CityLand.Plots().Select(plot => NextOn(plot, buildings)).OfType<Work>().ToList();
            var ends = buildings.Values.Select(static building => building.WorkEnds).Where(static end => end > 0);
            var nextEnd = ends.DefaultIfEmpty().Min();
            if (works.Count == 0 && nextEnd == 0)
                break;
            var busyCrews = ends.Count();
            foreach (var work in works.OrderBy(static work => work.Level))
            {
                if (busyCrews == Crews)
                    break;
                var order = TestOrders.Building(work.Type, work.Plot, client.City);
                if (client.Refusal(BuildOperteType.Build, order) is not null)
                    continue;
                busyCrews++;
                lastProgress = server.Clock.Now;
            }
            Assert.True(
                server.Clock.Now - lastProgress < PatienceDays * Day,
                "Nothing can be raised any more: " + string.Join(", ", works)
            );
            server.Clock.Advance(nextEnd > server.Clock.Now ? Math.Min(Hour, nextEnd - server.Clock.Now) : Hour);
        }
        // The land outside of the city isn't part of this test. It would bring the same amount again.
        Assert.InRange((server.Clock.Now - TestClock.Start) / (double)Day, 30, 160);
    }

    /// <summary>Frees the other regions of a city, once a player with its castle has an army that can do it.</summary>
    static void FreeRegions(City city)
    {
        var castle = city.Buildings.Find(building => building.BuildingType == BuildType.BUILD_TYPE_CASTLE)!;
        if (castle.Level >= GuardsFallAtCastle)
            foreach (var region in city.Regions)
                region.RegionState = RegionState.UNLOCKED;
    }

    /// <summary>Returns the buildings of a city by their plots.</summary>
    static Dictionary<int, Standing> BuildingsOf(City city) =>
        city.Buildings.ToDictionary(
            static building => building.ChunkId,
            static building => new Standing(building.BuildingType, building.Level, building.EndTime)
        );

    /// <summary>
    /// Returns the next level of the building on a plot, or the first kind of building that can still be built there.
    /// Returns null if there is nothing to do.
    /// </summary>
    static Work? NextOn(InnerCityChunkConfig plot, Dictionary<int, Standing> buildings)
    {
        if (buildings.TryGetValue(plot.ChunkID, out var there))
            return there.WorkEnds == 0 && Exists(there.Type, there.Level + 1)
                ? new(plot.ChunkID, there.Type, there.Level + 1)
                : null;
        var type = plot.BuildTypeList.FirstOrDefault(type =>
            buildings.Values.Count(other => other.Type == type)
            < GameTables.Get<InnerCityBuildConfig>().Find("BuildType", (int)type)!.MaxNum
        );
        return type == BuildType.BUILD_TYPE_BASE ? null : new(plot.ChunkID, type, 1);
    }

    static bool Exists(BuildType type, int level) =>
        GameTables.Get<InnerCityLevelupConfig>().Rows.Any(row => row.BuildType == type && row.Level == level);
}
