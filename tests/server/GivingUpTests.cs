/// <summary>Tests that players can give up land, and change their mind for a while.</summary>
public sealed class GivingUpTests
{
    [Fact]
    public async Task Land_that_is_given_up_is_kept_until_the_time_is_over()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        int Held() => server.Loop.Ask(() => anna.Role.GridAmount);
        server.Loop.Ask(() =>
        {
            foreach (var x in new int[] { 10, 11 })
                anna.Role.Fields.Add(
                    new()
                    {
                        X = x,
                        Y = 20,
                        ResourceType = Purse.Crop,
                        Level = 1,
                    }
                );
            server.Rules.UpdateYieldsAndLimits(anna);
        });

        client.Ask(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = 10, Y = 20 });
        client.Ask(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = 11, Y = 20 });
        client.Ask(MapOrders.CS_SUB_MSG_CANCEL_DROP, new MapPoint { X = 11, Y = 20 });
        Assert.Equal(11, client.Answer<GivenUpPlace>(MapAnswers.SC_SUB_MSG_CANCEL_DROP).X);
        // The player keeps the field for ten minutes, in which they can change their mind.
        server.Clock.Advance(10 * Minute - 1);
        Assert.Equal(2, Held());
        server.Clock.Advance(2);
        Assert.Equal(1, Held());
    }
}
