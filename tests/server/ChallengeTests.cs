using Server.Features;
using Server.World;

/// <summary>An army tries itself against the camps of the day.</summary>
public sealed class FormationChallengeTests
{
    const int Challenge = ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE, Attack = 1, Kind = 4;

    static Player Anna(LocalServer server) => server.World.PlayerNamed("Anna")!;
    static Row State(LocalServer server) => Anna(server).Thing.Table("challenge_rec_new").Rows.Single();

    [Fact]
    public async Task An_army_beats_what_it_can_comes_home_whole_and_is_rewarded()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        var army = server.Loop.Ask(() =>
        {
            // So strong that even the last camp falls, whatever the day's soldiers are.
            foreach (var hero in Anna(server).Own(Schema.HeroOwner)) (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (3000f, 3000f, 90);
            Armies.Recount(Anna(server), Armies.Led(Anna(server)).Single());
            return Armies.Led(Anna(server)).Single().Uid;
        });
        var copper = server.Loop.Ask(() => Purse.Money(Anna(server), Purse.Copper).Long("value"));
        Assert.Null(client.Refusal(Challenge, Attack, Kind, army, client.City));
        Assert.Equal("UIChallenge003", client.Refusal(Challenge, Attack, Kind, army, client.City));
        for (var i = 0; i < 2; i++) server.Clock.Advance(6);
        server.Loop.Ask(() =>
        {
            var (anna, state) = (Anna(server), State(server));
            Assert.Equal((0, 1, 0, 1), (state.Int("state"), state.Int("count"), state.Int("armies"), state.Int("cleared")));
            Assert.Equal((270, 0), (Armies.Of(anna, army)!.Int("TotalCount"), Armies.Of(anna, army)!.Int("MoveStatus")));
            Assert.Equal(copper + 300 + 600 + 900 + 1500, Purse.Money(anna, Purse.Copper).Long("value"));
            Assert.Equal(6, anna.Thing.Table("ReportPersonallyRec").Rows.Count);
            Assert.Single(anna.Thing.Table("ReportPersonallyRec").Rows.Select(static report => report.Int("flow id")).Distinct());
            return 0;
        });
        Assert.Equal("UIChallenge002", client.Refusal(Challenge, Attack, Kind, army, client.City));
        server.Clock.Advance(86_400);
        Assert.Equal((2, 8, 0), server.Loop.Ask(() => (State(server).Int("difficulty"), State(server).Int("armies"), State(server).Int("count"))));
    }
}
