/// <summary>Tests that clients know who holds the land of a province.</summary>
public class TerritoryTests
{
    [Fact]
    public async Task Clients_learn_who_holds_a_province_and_hear_of_each_change()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        server.Clock.Advance(1);
        // Takes the news of Anna's own settling first, so that the next answer of this kind is
        // about Bert.
        anna.Answer<AreaHolder>(RegionAnswers.SC_SUB_MSG_UPDATE_REGION);
        var versionBefore = Version();

        using var bert = TestClient.Settled(server, "Bert");
        server.Clock.Advance(1);
        var (x, y) = server.HomeOf("Bert");
        var (uid, area) = server.Loop.Ask(() => (server.Player("Bert").Uid, server.Places.AreaAt(x, y).Area));
        var change = anna.Answer<AreaHolder>(RegionAnswers.SC_SUB_MSG_UPDATE_REGION);
        // Bert is in no alliance, so that field is empty.
        Assert.Equal((area, uid, ""), (change.Area, change.Player, change.Alliance));
        // The version must differ after a change, or it couldn't show that the known holders are
        // out of date.
        Assert.NotEqual(versionBefore, Version());

        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, TestClient.Province);
        var holders = anna.Answer<ProvinceHolders>(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION);
        Assert.Equal((TestClient.Province, 0), (holders.Province, holders.Alliances.Count));
        // Players are numbered from 1 in this list, and an area names its holder by that number
        // instead of the uid. Bert is the second player, so his area has Holder 2.
        Assert.Equal([1, 2], holders.Players.Select(static player => player.Number));
        Assert.Equal(uid, holders.Players[1].Uid);
        Assert.Equal((2, area), (holders.AreasOfPlayers[1].Holder, holders.AreasOfPlayers[1].Area));

        // Single expects Anna to have the version of exactly one province.
        long Version() => server.Loop.Ask(() => server.Player("Anna").Role.ProvinceVersions.Single().Version);
    }
}
