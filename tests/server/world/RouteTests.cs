/*
 * Checks which areas a route may lead through and how long a march takes. Routes are searched on a
 * shared Realm with a function that says for each area whether it can be entered, so a test can
 * close land at will. March times come from a MarchTimes whose climate and ground effects are
 * fixed by the test data.
 */
namespace ServerTests.World;

/// <summary>Tests of the routes of marches, and of the time that they take.</summary>
public sealed class RouteTests
{
    static readonly Realm realm = new();

    [Fact]
    public void A_closed_bridge_is_passed_by_nobody_and_attacked_from_both_banks()
    {
        var bridge = realm.Crossings.First(crossing =>
            crossing.Kind == AreaKind.Bridge && realm.Routes.Beside(crossing.Joins[0]).Length > 2
        );
        (int X, int Y) over = (bridge.X, bridge.Y);
        (int X, int Y) near = realm.CentreOf(bridge.Joins[0]);
        (int X, int Y) far = realm.CentreOf(bridge.Joins[1]);
        // All other land is closed, so the only route leads over the bridge.
        Assert.Equal(
            [near, over, far],
            realm.Routes.Find(near, far, area => area == bridge.Area ? AreaAccess.Enter : AreaAccess.Closed)
        );
        // With everything closed the far bank is out of reach, yet the bridge itself can still be
        // the goal. A closed area stops marches through it, not marches to it.
        Assert.Empty(realm.Routes.Find(near, far, static _ => AreaAccess.Closed));
        Assert.Equal([near, over], realm.Routes.Find(near, over, static _ => AreaAccess.Closed));
        Assert.Equal([far, over], realm.Routes.Find(far, over, static _ => AreaAccess.Closed));
        // A goal outside the map gives an empty route even though all land is open.
        Assert.Empty(realm.Routes.Find(near, (AreaGrid.MapSize, -1), static _ => AreaAccess.Enter));
    }

    /// <summary>Climate, ground and sea change the speed by ten-thousandths: -5000 halves it.</summary>
    [Theory]
    [InlineData(80, 0, 0, Ground.Grass, 0, 19)]
    [InlineData(85, 0, 0, Ground.Grass, 0, 17)]
    [InlineData(100, -5000, -3000, Ground.Hill, 2000, 38)]
    [InlineData(100, -5000, -3000, Ground.River, 2000, 25)]
    [InlineData(0, 0, 0, Ground.Grass, 0, 0)]
    public void March_time_depends_on_climate_ground_and_sea(
        float speed,
        int climate,
        int ground,
        Ground covers,
        int atSea,
        long seconds
    )
    {
        // Climate and ground have the same effect whatever is asked for. The last function is true
        // for province 1 only, and the timed march uses province 2.
        var times = new MarchTimes(_ => climate, _ => ground, static province => province == 1);
        // From (0, 0) to (3, 4) the distance is 5. A speed of 0 must give 0 seconds.
        Assert.Equal(
            seconds,
            MarchTimes.SecondsBetween(default, new(3, 4), times.Speed(speed, Climate.Polar, covers, 2, atSea))
        );
        // Province 1 must be faster than province 2 where the climate slows marches. Without a
        // climate effect there is no difference to compare.
        if (climate != 0)
            Assert.True(
                times.Speed(speed, Climate.Polar, covers, 1, atSea)
                    > times.Speed(speed, Climate.Polar, covers, 2, atSea)
            );
    }
}
