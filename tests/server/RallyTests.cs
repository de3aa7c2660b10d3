using Server.World;

/// <summary>Tests of rallies, to which an alliance calls its members.</summary>
public sealed class RallyTests
{
    [Fact]
    public async Task An_officer_calls_all_members_to_a_fort_and_rests_before_the_next_call()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        var (fort, province) = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Bert");
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            // The second fort is larger, so the server would choose it if the order named no fort.
            foreach (var level in new int[] { 1, 2 })
                server.AddFort(owls, x + 6 * level, y, level: level);
            return ((X: x + 6, Y: y), server.Places.AreaAt(x + 6, y).Province);
        });
        Assert.Equal(
            "UIAlliance_NoRight",
            bert.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province)
        );
        Assert.Equal("Fort_Gone", anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province + 1));
        var rally = new AllianceRally
        {
            Province = province,
            X = fort.X,
            Y = fort.Y,
        };
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, rally));
        Assert.Contains(
            $"{fort.X},{fort.Y}",
            bert.ReadNews().Single(static news => news.StartsWith("UIAlliance_Rally"))
        );
        // The tile of the fort tells only members about the rally.
        Assert.True(bert.AskForTile(fort.X, fort.Y).RallyEnds > server.Clock.Now);
        Assert.Equal(0, carl.AskForTile(fort.X, fort.Y).RallyEnds);
        Assert.Equal(
            "AllianceAssemblyCool",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province)
        );
        // A cancelled rally ends for all members, but the waiting time before the next one remains.
        Assert.Equal(
            "UIAlliance_NoRight",
            bert.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province)
        );
        Assert.Equal(
            "UIAlliance_NoRally",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province + 1)
        );
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province));
        Assert.Single(bert.ReadNews(), static news => news.StartsWith("UIAlliance_RallyEnded"));
        Assert.Equal(
            "UIAlliance_NoRally",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province)
        );
        Assert.Equal(
            "AllianceAssemblyCool",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province)
        );
        server.Clock.Advance(6 * Hour);
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province));
        // Members who were away get mails.
        Assert.Equal(
            3,
            server.Loop.Ask(() =>
                Mails.Box(server.Player("Bert")).Count(static mail => mail.Title == "AllianceAssemblyTitle")
            )
        );
        // Without a fort, members have nowhere to meet. The second one is still there after the first order.
        bert.ReadNews();
        anna.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, new MapPoint { X = fort.X, Y = fort.Y });
        Assert.Empty(bert.ReadNews().Where(static news => news.StartsWith("UIAlliance_RallyLost")));
        anna.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, new MapPoint { X = fort.X + 6, Y = fort.Y });
        Assert.Single(bert.ReadNews(), static news => news.StartsWith("UIAlliance_RallyLost"));
    }
}
