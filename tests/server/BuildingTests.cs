/*
 * Sends building orders as Anna's client and checks levels, crews, stores and presents on the
 * server. The helpers At, CountBusyCrews and Crop read the server's state through Ask, while
 * refusals and confirmations are read from the client's messages. Time passes only through
 * server.Clock.Advance, so prices and refunds can be compared exactly, and constructions end when
 * a test wants them to.
 */
using Server.World;

/// <summary>
/// Tests of buildings and what they bring, with the orders of a client. The clock stands still until a test moves it.
/// </summary>
public sealed class BuildingTests : PlayerTest
{
    const BuildType Castle = BuildType.BUILD_TYPE_CASTLE;
    const BuildType Camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;
    const BuildType TaxOffice = BuildType.BUILD_TYPE_TAXATION;
    const BuildType Storehouse = BuildType.BUILD_TYPE_STORAGE;
    const int CastlePlot = 1;
    const int CampPlot = 4;
    const int TaxOfficePlot = 5;
    const int FarmPlot = 6;
    const int LockedPlot = 18;

    /// <summary>
    /// Must differ from 0, which is the level of a new building while its first construction lasts.
    /// </summary>
    const int NoBuilding = -1;

    /// <summary>
    /// Returns the level of the building on a plot, or <see cref="NoBuilding"/>, and whether it is being worked on.
    /// </summary>
    (int Level, bool IsWorkedOn) At(int plot) =>
        Ask(() =>
            City.Buildings.Find(building => building.ChunkId == plot) is { } building
                ? (building.Level, building.EndTime > 0)
                : (NoBuilding, false)
        );

    int CountBusyCrews() => Ask(() => City.BusyCrews.Count);

    /// <summary>
    /// Reads the server's objects without Ask, so use it only inside a call of Ask, as the helpers
    /// do. Single throws if Anna has more than one city.
    /// </summary>
    City City => Anna.Own<City>().Single();

    long Crop => Ask(() => Purse.Resource(Anna, Purse.Crop));

    [Fact]
    public void Two_crews_raise_buildings_and_a_third_work_waits()
    {
        var city = client.City;
        client.Ask(CitySyncOrders.Whole, city);
        var cropBefore = Crop;

        client.Ask(BuildOperteType.Build, TestOrders.Building(Camp, CampPlot, city));
        Assert.Equal([CampPlot, (int)Camp], client.Answer(SCBuildConstuct.Begun));
        client.Ask(BuildOperteType.Build, TestOrders.Building(Castle, CastlePlot, city));
        client.Ask(BuildOperteType.Build, TestOrders.Building(TaxOffice, TaxOfficePlot, city));
        // The refusal belongs to the third order, since the checks below find the first two under
        // way.
        Assert.Equal("UIBuildQueueBusy", client.NextRefusal());
        // A new building stands at level 0 during the work, while a raised one keeps its old level
        // until the end.
        Assert.Equal((0, true), At(CampPlot));
        Assert.Equal((1, true), At(CastlePlot));
        Assert.True(Crop < cropBefore);

        server.Clock.Advance(10 * Minute);
        Assert.Equal((1, false), At(CampPlot));
        Assert.Equal((2, false), At(CastlePlot));
        Assert.Equal(0, CountBusyCrews());
    }

    [Theory]
    [InlineData(Castle, FarmPlot, BuildingRules.NeedsBuilding)] // a field is no place for a castle
    [InlineData(Castle, CastlePlot, null)]
    [InlineData(Camp, LockedPlot, BuildingRules.NeedsBuilding)] // the region is still locked
    [InlineData(Storehouse, 999, BuildingRules.NeedsBuilding)] // there is no such plot
    public void Only_what_a_plot_allows_is_built(BuildType type, int plot, string? refusal)
    {
        var city = client.City;
        client.Ask(BuildOperteType.Build, TestOrders.Building(type, plot, city));
        // No refusal in the case means that the order must succeed. It is then finished at once,
        // without moving the clock.
        if (refusal != null)
            Assert.Equal(refusal, client.NextRefusal());
        else
        {
            client.Ask(BuildOperteType.CS_BUILD_QUICK, TestOrders.FinishForFree(type, plot, city));
            Assert.Equal([plot], client.Answer(SCBuildConstuct.Hurried));
            Assert.Equal((2, false), At(plot));
            // The level of the main city is kept apart from the building, and must follow the
            // castle.
            Assert.Equal(2, Ask(() => Anna.Role.MainCityLevel));
        }
    }

    [Fact]
    public void A_construction_given_up_leaves_its_plot_and_half_the_price()
    {
        var city = client.City;
        var cropBefore = Crop;
        Assert.Null(client.Refusal(BuildOperteType.Build, TestOrders.Building(Camp, CampPlot, city)));
        var paid = cropBefore - Crop;
        Assert.True(paid > 0);
        Assert.Null(client.Refusal(BuildOperteType.Cancel, TestOrders.Building(Camp, CampPlot, city)));
        // The refund is rounded down: of a price of 101, 50 come back and 51 are lost.
        Assert.Equal(cropBefore - paid + paid / 2, Crop);
        Assert.Equal((NoBuilding, false), At(CampPlot));
        Assert.Equal(0, CountBusyCrews());
    }

    [Fact]
    public void Fields_produce_until_the_stores_are_full()
    {
        var cropBefore = Crop;
        server.Clock.Advance(Minute);
        server.Clock.Advance(10 * Minute);
        // The 11 minutes bring 50 to 55 crop, which is almost 5 a minute. The two steps of the
        // clock must add up.
        Assert.InRange(Crop, cropBefore + 50, cropBefore + 55);
        server.Clock.Advance(100 * Hour);
        // At that rate, 100 hours would bring almost 30,000, so the stock must have stopped at the
        // limit of the stores.
        Assert.Equal(6000, Crop);
    }

    /// <summary>
    /// No building in the open region of a city may need something that the city can't produce itself.
    /// </summary>
    [Fact]
    public void The_open_region_grows_to_level_ten_on_its_own_income()
    {
        const int openRegion = 1;
        const int advisorsHallPlot = 22; // this hall has only one level
        const int topLevel = 10;
        const int maxHours = 365 * 24;
        var city = client.City;
        var plots = CityLand.Plots().Where(row => row.AreaID == openRegion && row.ChunkID != advisorsHallPlot).ToList();
        var hours = 0;
        for (; hours < maxHours && plots.Exists(plot => At(plot.ChunkID).Level < topLevel); hours++)
        {
            // The lowest buildings come first, because crews and resources don't suffice for all
            // plots, and refused orders are simply tried again an hour later. KindOn depends only
            // on the plot, so each round names the same building: plot 7 with three kinds gets the
            // one at index 1.
            foreach (var plot in plots.OrderBy(plot => At(plot.ChunkID).Level))
                client.Ask(BuildOperteType.Build, TestOrders.Building(KindOn(plot), plot.ChunkID, city));
            // Waiting for this answer makes sure that the server has dealt with the orders before
            // the clock moves on.
            client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
            client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME);
            server.Clock.Advance(Hour);
        }
        // After 8760 hours without success, the message lists each plot with its level, which
        // shows where growth got stuck.
        Assert.True(
            hours < maxHours,
            "The city can't grow any more: "
                + string.Join(", ", plots.Select(plot => $"{plot.ChunkID}:{At(plot.ChunkID).Level}"))
        );

        // On plots that allow several kinds of fields, build these kinds in turn.
        static BuildType KindOn(InnerCityChunkConfig plot) =>
            plot.BuildTypeList.ElementAt(plot.ChunkID % plot.BuildTypeList.Count());
    }

    [Fact]
    public void A_risen_castle_brings_each_present_once()
    {
        var city = client.City;
        int Cards(string id) => Ask(() => Bag.Count(Anna, id));
        // Sets the level directly, so the present can't come from a finished construction, only
        // from the request.
        void Rise(int level) =>
            Ask(() => City.Buildings.Find(building => building.ChunkId == CastlePlot)!.Level = level);
        void AskForReward() =>
            client.Refusal(BuildOperteType.CS_BUILD_UPDATE_REWARD, TestOrders.Building(Castle, CastlePlot, city));

        AskForReward();
        Assert.Equal(0, Cards("SpeedUp5m"));
        Rise(4);
        AskForReward();
        // The second request must add nothing to the cards counted below.
        AskForReward();
        Assert.Equal((3, 2), (Cards("SpeedUp5m"), Cards("SpeedUp15m")));
    }
}
