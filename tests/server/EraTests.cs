/// <summary>Tests of the eras of a world: when they begin, and what they bring to the players.</summary>
public sealed class EraTests
{
    [Fact]
    public async Task Eras_follow_each_other_and_each_brings_its_gift_once()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var week = server.Loop.Ask(() => Eras.Row(0)!.MaxTime);
        // Backdates era 0 so that it ends 5 after the current time. Advancing by 4 stays within
        // it, and advancing by 2 more, 6 in total, passes into era 1.
        server.Loop.Ask(() => Eras.Begin(server.World, era: 0, server.Clock.Now - week + 5));
        server.Clock.Advance(4);
        Assert.Equal((0, 20), server.Loop.Ask(() => (Eras.Now(server.World), Eras.LevelLimit(server.World))));
        server.Clock.Advance(2);
        Assert.Equal((1, 30), server.Loop.Ask(() => (Eras.Now(server.World), Eras.LevelLimit(server.World))));
        Assert.Equal(1, client.Answer<EraStatus>(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA).Era);

        const int firstEra = 1;
        const int laterEra = 2;
        var silver = server.Money("Anna", Purse.Silver);
        // The gift of era 2 is asked for while era 1 runs, and that of era 1 more than once. The
        // answer may list only era 1, and the silver may grow by 200 a single time over all these
        // orders.
        client.Ask(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, laterEra);
        client.Ask(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, firstEra);
        client.Ask(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, firstEra);
        Assert.Equal([firstEra], client.Answer(SC_SUB_Info.SC_SUB_MSG_RECEIVE_REWARD));
        client.Refusal(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, firstEra);
        Assert.Equal(silver + 200, server.Money("Anna", Purse.Silver));

        // Players who are in the game when the ruins open get their first task immediately.
        Assert.False(HasRuinsTask());
        // Era 1 is already running, so advancing by its full length is enough to pass its end.
        // Anna's client stays connected meanwhile.
        server.Clock.Advance(server.Loop.Ask(() => Eras.Row(1)!.MaxTime));
        Assert.True(HasRuinsTask());

        bool HasRuinsTask() =>
            server.Loop.Ask(() => server.Player("Anna").Role.Tasks.Exists(task => task.TaskId == 6001));
    }

    [Fact]
    public async Task Absent_and_new_players_get_the_world_type_of_the_current_era()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        // Settling creates Anna, and disposing of the client at once makes her absent while the
        // server keeps her role.
        TestClient.Settled(server).Dispose();
        // Pairs of an era and the world type expected in it. The loop leaves the world in era 6,
        // which is why Bert, who joins afterwards, must get type 4.
        foreach (var (era, type) in new[] { (2, 0), (3, 1), (4, 2), (6, 4) })
        {
            server.Loop.Ask(() => Eras.Begin(server.World, era, server.Clock.Now));
            Assert.Equal(type, TypeOf("Anna"));
            // Players who can find treasures must not lose that in a later era.
            Assert.True(TreasureHunts.FirstEra(type) <= Math.Max(era, 3));
        }
        using var late = TestClient.Settled(server, "Bert");
        Assert.Equal(4, TypeOf("Bert"));

        int TypeOf(string name) => server.Loop.Ask(() => server.Player(name).Role.WorldType);
    }
}
