/// <summary>Tests of the wheel of fortune, which shows players the chances of its prizes.</summary>
public sealed class LotteryTests
{
    [Fact]
    public void The_needle_stops_at_the_place_of_each_field()
    {
        // The first field is at the top, and the others follow clockwise.
        int[] angles = [0, 324, 288, 252, 216, 180, 144, 108, 72, 36];
        foreach (var wheel in GameTables.Get<DrawRollsKindConfig>().Rows)
            Assert.Equal(angles, wheel.Items.Select(GetAngle));

        static int GetAngle(string field) => GameTables.Get<DrawRollsMainConfig>().Find(field)!.Int("Angle");
    }

    [Fact]
    public async Task The_places_of_a_wheel_tell_how_likely_they_are_to_this_player()
    {
        const string ticket = "HeroPacket";
        const string gift = "Hero4010";
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        Dictionary<string, float> Chances() =>
            GameTables
                .Get<DrawRollsKindConfig>()
                .Find("ItemID", ticket)!
                .Items.SelectMany(place =>
                {
                    client.Ask(
                        LotteryOrders.AskChances,
                        new AskWheelChances { Ticket = ticket, Field = int.Parse(place) }
                    );
                    return client.Answer<WheelFieldChances>(SC_ITEM.Chances).Items;
                })
                .ToDictionary(static thing => thing.Item, static thing => thing.Chance);

        // This hero can't be won in the lottery before the player has won him in the hero challenge.
        var chancesBefore = Chances();
        Assert.Equal(1, chancesBefore.Values.Sum(), 0.001);
        Assert.DoesNotContain(gift, chancesBefore.Keys);
        server.Loop.Ask(() => Heroes.Recruit(server.Player("Anna"), gift));
        var after = Chances();
        Assert.Equal(1, after.Values.Sum(), 0.001);
        Assert.True(after[gift] > 0 && after["Hero4002"] < chancesBefore["Hero4002"]);

        // Heroes with all stars can't be won. When all heroes have all stars, something else comes instead.
        GiveAllStars(gift);
        Assert.DoesNotContain(gift, Chances().Keys);
        foreach (var hero in after.Keys)
            GiveAllStars(hero);
        Assert.Empty(Chances());
        server.Loop.Ask(() => Bag.Add(server.Player("Anna"), ticket, 1));
        Assert.Null(client.Refusal(LotteryOrders.CS_CHALLENGE_MSG_LOTTERY_BUY, ticket));
        Assert.Equal(1, server.Loop.Ask(() => Bag.Count(server.Player("Anna"), Substitutes.ForHero)));

        void GiveAllStars(string hero) =>
            server.Loop.Ask(() =>
            {
                const int maxStars = 6;
                var player = server.Player("Anna");
                if (!Heroes.HasHeroOf(player, hero))
                    Heroes.Recruit(player, hero);
                Bag.Add(player, Heroes.StarCard(hero)!, maxStars);
            });
    }
}
