using Server.Features;
using Server.World;

public class BuffTests
{
    const S2C_BUFF_SUBMSG Query = S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER;
    const S2C_BUFF_SUBMSG Update = S2C_BUFF_SUBMSG.ON_UPDATE_BUFF;
    const EFFECT_OBJECT_TYPE OnPlayer = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER;
    const EFFECT_OBJECT_TYPE OnCity = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_CITY;
    const QUERYTYPE Buffs = QUERYTYPE.BUFF;
    const QUERYTYPE Effects = QUERYTYPE.EFFECT;

    static void Ask(TestClient client, string target, EFFECT_OBJECT_TYPE kind, QUERYTYPE form) =>
        client.Ask(
            C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER,
            new BuffQuestion
            {
                Target = target,
                Kind = kind,
                Form = form,
            }
        );

    /// <summary>Checks the target and the contents of the next list of buffs.</summary>
    static void AssertListed(TestClient client, Answer answer, string target, params List<string> buffs)
    {
        var list = client.Answer<BuffList>(answer);
        Assert.Equal(target, list.Target);
        Assert.Equal(buffs, list.Buffs);
    }

    static readonly Landmark town = new(2000, 310, 1, 1, "CityHead1#CityTail1");

    [Fact]
    public async Task A_buff_works_until_its_time_is_over_and_the_player_hears_so()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var me = server.Loop.Ask(() => server.Player("Anna"));
        server.Loop.Ask(() => server.Rules.GiveBuff(me, me.Uid, "3", 60));
        AssertListed(client, Update, me.Uid, "3");
        Ask(client, me.Uid, OnPlayer, Effects);
        Assert.Equal([3], client.Answer<BuffList>(Query).Effects);

        // The player's buff also works in the city.
        Ask(client, client.City, OnCity, Buffs);
        AssertListed(client, Query, client.City, "3");

        // The player's buff also works in an outpost, where nobody lives yet.
        var outpost = server.Loop.Ask(() =>
        {
            Cities.Take(server, me, Cities.At(server, town.X, town.Y)!);
            return me.Role.ExtraCities.Single().CityUid;
        });
        Ask(client, outpost, OnCity, Buffs);
        AssertListed(client, Query, outpost, "3");

        server.Clock.Advance(59);
        Ask(client, me.Uid, OnPlayer, Buffs);
        AssertListed(client, Query, me.Uid, "3");
        server.Clock.Advance(1);
        AssertListed(client, Update, me.Uid);

        // A city's protection also protects the heroes who live there, from their arrival until they leave.
        Assert.Equal(
            (true, false, true),
            server.Loop.Ask(() =>
            {
                const string shelter = "8";
                var army = Armies.Led(me).Single();
                server.Rules.GiveBuff(me, client.City, shelter, 60);
                var before = IsSafer();
                Forts.MoveIn(me, army, server.World.Add<Fort>(static fort => fort.Name = "Rest"));
                var away = IsSafer();
                Forts.MoveOut(me, army);
                return (before, away, IsSafer());

                bool IsSafer() => Armies.HeroesOf(me, army).First().DefMul > 0;
            })
        );
        server.Clock.Advance(60);

        // As part of a reward, a buff lasts for hours.
        var end = server.Loop.Ask(() =>
        {
            Rewards.Give(me, [Rewards.One("3", 2)]);
            return me.Role.Buffs.Single().EndTime;
        });
        Assert.Equal(server.Clock.Now + 7200, end);
    }
}
