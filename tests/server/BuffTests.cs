using Server.Features;
using Server.World;

public class BuffTests
{
    const int Query = 1;
    const int Update = 2;
    const int OnPlayer = 0;
    const int OnCity = 1;
    const int Buffs = 1;
    const int Effects = 2;

    static readonly Landmark town = new(2000, 310, 1, 1, "CityHead1#CityTail1");

    [Fact]
    public async Task A_buff_works_until_its_time_is_over_and_the_player_hears_so()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                StandingTime = 1_700_000_000,
            }
        );
        using var client = TestClient.Settled(server);
        var me = server.Loop.Ask(() => server.World.PlayerNamed("Anna")!);
        server.Loop.Ask(() =>
        {
            server.Rules.GiveBuff(me, me.Uid, "3", 60);
            return true;
        });
        Assert.Equal(
            [Update, me.Uid, OnPlayer, Buffs, 1L, "3"],
            client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER)
        );
        client.Ask(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, me.Uid, OnPlayer, Effects);
        Assert.Equal([Query, me.Uid, OnPlayer, Effects, 1, 3], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER));

        // The player's buff also works in the city.
        client.Ask(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, client.City, OnCity, Buffs);
        Assert.Equal(
            [Query, client.City, OnCity, Buffs, 1L, "3"],
            client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER)
        );

        // It works in an outpost, too, where nobody lives yet.
        var outpost = server.Loop.Ask(() =>
        {
            Cities.Take(server, me, Cities.At(server, town.X, town.Y)!);
            return me.Thing.Table(Cities.Outposts).Rows.Single().Text("city uid");
        });
        client.Ask(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, outpost, OnCity, Buffs);
        Assert.Equal([Query, outpost, OnCity, Buffs, 1L, "3"], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER));

        server.Clock.Advance(59);
        client.Ask(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, me.Uid, OnPlayer, Buffs);
        Assert.Equal([Query, me.Uid, OnPlayer, Buffs, 1L, "3"], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER));
        server.Clock.Advance(1);
        Assert.Equal([Update, me.Uid, OnPlayer, Buffs, 0L], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER));

        // A city's protection also protects the heroes who live there, from their arrival until they leave.
        Assert.Equal(
            (true, false, true),
            server.Loop.Ask(() =>
            {
                const string shelter = "8";
                var army = Armies.Led(me).Single();
                server.Rules.GiveBuff(me, client.City, shelter, 60);
                var before = IsSafer();
                Forts.MoveIn(me, army, server.World.Add(Forts.Kind, static fort => fort["name"] = "Rest"));
                var away = IsSafer();
                Forts.MoveOut(me, army);
                return (before, away, IsSafer());

                bool IsSafer() => (float)Armies.HeroesOf(me, army).First()["DefMul"] > 0;
            })
        );
        server.Clock.Advance(60);

        // As part of a reward, a buff lasts for hours.
        var end = server.Loop.Ask(() =>
        {
            Rewards.Give(me, [Rewards.One("3", 2)]);
            return me.Thing.Table("buff_rec").Rows.Single().Long("end time");
        });
        Assert.Equal(server.Clock.Now + 7200, end);
    }
}
