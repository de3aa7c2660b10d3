/*
 * Gives buffs to a player or a city, or lets a reward or the land bring them, and checks what the
 * client is told and what the buffs do. Each test starts its own server with a fixed clock, so the
 * end of a buff can be tested to the second. Changes of the world run through server.Loop.Ask,
 * while the lists of buffs are read from the client's messages with Ask and AssertListed.
 */
using Server.World;

/// <summary>Tests of how long buffs last, and of the players, cities and heroes for whom they work.</summary>
public class BuffTests
{
    /// <summary>
    /// Asked marks the answer to a question, Changed the message that comes without one when a buff
    /// begins or ends.
    /// </summary>
    const S2C_BUFF_SUBMSG Asked = S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER;
    const S2C_BUFF_SUBMSG Changed = S2C_BUFF_SUBMSG.ON_UPDATE_BUFF;
    const EFFECT_OBJECT_TYPE OnPlayer = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER;
    const EFFECT_OBJECT_TYPE OnCity = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_CITY;
    const QUERYTYPE Buffs = QUERYTYPE.BUFF;
    const QUERYTYPE Effects = QUERYTYPE.EFFECT;

    // Ids of the table "Buffer". The effect of each has the same number.
    const string Harvest = "1";
    const string Ore = "3";
    const string Shelter = "8";

    /// <summary>
    /// Only sends the question, so the caller must read the answer itself.
    /// </summary>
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
        // The buffs are compared in order, and a call that names none expects an empty list.
        var list = client.Answer<BuffList>(answer);
        Assert.Equal(target, list.Target);
        Assert.Equal(buffs, list.Buffs);
    }

    static readonly Landmark town = TestWorld.Town(2000, 310);

    [Fact]
    public async Task A_players_buff_works_everywhere_until_its_time_is_over()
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
        server.Loop.Ask(() => server.Rules.GiveBuff(me, me.Uid, Ore, seconds: Minute));
        AssertListed(client, Changed, me.Uid, Ore);
        Ask(client, me.Uid, OnPlayer, Effects);
        Assert.Equal([int.Parse(Ore)], client.Answer<BuffList>(Asked).Effects);

        // The player's buff must also be listed for their cities, including a new outpost.
        var outpost = server.Loop.Ask(() =>
        {
            // The outpost is taken after the buff was given, so its list can't have been settled
            // at the start of the buff.
            Cities.Take(server, me, Cities.At(server, town.X, town.Y)!);
            return me.Role.ExtraCities.Single().CityUid;
        });
        foreach (var city in new string[] { client.City, outpost })
        {
            Ask(client, city, OnCity, Buffs);
            AssertListed(client, Asked, city, Ore);
        }

        // One second before its end the buff is still listed, and exactly at its end it is gone.
        // The empty list then arrives without a question.
        server.Clock.Advance(Minute - 1);
        Ask(client, me.Uid, OnPlayer, Buffs);
        AssertListed(client, Asked, me.Uid, Ore);
        server.Clock.Advance(1);
        AssertListed(client, Changed, me.Uid);
    }

    [Fact]
    public async Task A_citys_protection_also_protects_the_heroes_while_they_live_there()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var me = server.Player("Anna");
            var army = Armies.Led(me).Single();
            server.Rules.GiveBuff(me, client.City, Shelter, seconds: Minute);
            Assert.True(IsSafer());
            // The buff stays on the city the whole time. Only the army's home changes, so the
            // bonus must go in the fort and come back once the army has moved out.
            Forts.MoveIn(me, army, server.World.Add<Fort>(static fort => fort.Name = "Rest"));
            Assert.False(IsSafer());
            Forts.MoveOut(me, army);
            Assert.True(IsSafer());

            bool IsSafer() => Armies.HeroesOf(me, army).First().DefMul > 0;
        });
    }

    [Fact]
    public async Task A_buff_from_a_reward_lasts_for_hours()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var end = server.Loop.Ask(() =>
        {
            // The amount 2 must bring one buff of two hours, not two buffs, as Single would throw
            // then.
            Rewards.Give(server.Player("Anna"), [Rewards.One(Ore, 2)]);
            return server.Player("Anna").Role.Buffs.Single().EndTime;
        });
        Assert.Equal(server.Clock.Now + 2 * Hour, end);
    }

    [Fact]
    public async Task A_city_gets_the_bonus_of_its_climate_and_ground()
    {
        var plainYield = await CropYield(new());
        // The bonus is a tenth, rounded down: a plain yield of 105 would become 105 + 10 = 115.
        Assert.Equal(
            plainYield + plainYield / 10,
            await CropYield(new() { Land = (Climate.Subtropical, Ground.Grass) }, Harvest)
        );

        // Each call starts a server of its own, because the land is part of the options with which
        // a server starts.
        static async Task<long> CropYield(FlatPlaces places, params string[] expectedBuffs)
        {
            await using var server = new LocalServer(new() { FixedTime = TestClock.Start, Places = places });
            using var client = TestClient.Settled(server);
            Ask(client, client.City, OnCity, Buffs);
            AssertListed(client, Asked, client.City, [.. expectedBuffs]);
            return server.Loop.Ask(() => Purse.Stock(server.Player("Anna"), Purse.Crop).Increment);
        }
    }
}
