using Server.Features;
using Server.World;

/// <summary>Guests of the tavern are won for what they cost, and never for what the client says.</summary>
public sealed class PubTests
{
    const int Interact = 0, Draw = 1, Tavern = 6, CitySlot = 1, CityPack = 2;
    const int Oath = 1, Greet = 2;

    static LocalServer Serve() => new(new() { StandingTime = 1_700_000_000 });

    static void Build(LocalServer server) => server.Loop.Ask(() =>
    {
        var player = server.World.PlayerNamed("Anna")!;
        var buildings = player.Own(Schema.CityOwner).Single().Table("BuildingIndexRec");
        if (buildings.RowBy("building type", Tavern) is null) buildings.Add(("chunk id", 3), ("area id", 1), ("building type", Tavern), ("level", 1));
        server.Events.Tell(player, GameEvent.Built, Tavern);
        return true;
    });

    static T Ask<T>(LocalServer server, Func<Player, T> question) => server.Loop.Ask(() => question(server.World.PlayerNamed("Anna")!));

    [Fact]
    public async Task The_first_guests_come_free_and_one_of_them_joins_who_asks()
    {
        await using var server = Serve();
        using var client = TestClient.Settled(server);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, 0, 1);
        Assert.Empty(Ask(server, static player => player.Thing.Table("PubRecruitRec").Rows));     // without a tavern nobody comes
        Build(server);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, 0, 1);
        var guests = Ask(server, static player => player.Thing.Table("PubRecruitRec").Rows.Select(static guest => guest.Text("hero config id")).ToList());
        Assert.Equal(5, guests.Distinct().Count());

        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, 2, Oath);
        Assert.True(Ask(server, player => Heroes.Serves(player, guests[2])));
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, 2, Greet);                     // he is gone
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, 1, Oath);                      // and the others have seen it
        Assert.False(Ask(server, player => Heroes.Serves(player, guests[1])));
    }

    [Fact]
    public async Task A_guest_leaves_after_three_tries_and_remembers_the_player()
    {
        await using var server = Serve();
        using var client = TestClient.Settled(server);
        Build(server);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, CitySlot, CityPack);
        var (place, id) = Ask(server, static player => player.Thing.Table("PubRecruitRec").Rows.Select(static guest => (guest.Int("pool position"), guest.Text("hero config id"))).First());
        for (var i = 0; i < 3; i++) client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, place, Greet);
        Assert.Equal(2, Ask(server, player => player.Thing.Table("PubRecruitRec").RowBy("pool position", place)!.Int("state")));
        Assert.InRange(Ask(server, player => player.Thing.Table("PubFavorRec").RowBy("hero config id", id)!.Int("favour")), 24, 42);
    }

    [Fact]
    public async Task Dice_are_played_for_money_and_win_nobody()
    {
        const int play = 4, dice = 7, low = 71, stake = 300;
        await using var server = Serve();
        using var client = TestClient.Settled(server);
        Build(server);
        int Place() => Ask(server, static player => player.Thing.Table("PubRecruitRec").Rows.First(static guest => guest.Text("interaction").Split(';').Contains("7")).Int("pool position"));
        string Said(int place) => Ask(server, player => player.Thing.Table("PubRecruitRec").RowBy("pool position", place)!.Text("dialogue"));
        long Copper() => Ask(server, static player => Purse.Money(player, Purse.Copper).Long("value"));
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, CitySlot, CityPack);
        Ask(server, static player => { Purse.GiveMoney(player, Purse.Copper, 5000); return true; });
        var (place, copper) = (Place(), Copper());

        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, play, place, dice, low);                 // nobody has offered it
        Assert.Equal(copper, Copper());
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, place, dice);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, play, place, dice, 711);                 // an end is no stake
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, play, place, dice, low);
        var won = long.Parse(Said(place).Split(':')[^1]);
        Assert.Contains(won, (long[])[0, stake, 2 * stake, 5 * stake]);
        Assert.Equal(copper - stake + won, Copper());
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, play, place, dice, low);                 // once an offer
        Assert.Equal(copper - stake + won, Copper());

        // Whoever speaks of something else has refused the next game, and that counts for nothing.
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, place, dice);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, place, Greet);
        Assert.Equal(1, Ask(server, player => player.Thing.Table("PubRecruitRec").RowBy("pool position", place)!.Int("state")));
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, place, Greet);
        Assert.Equal(2, Ask(server, player => player.Thing.Table("PubRecruitRec").RowBy("pool position", place)!.Int("state")));
    }

    [Fact]
    public async Task A_free_letter_waits_for_its_time_and_others_cost_copper()
    {
        await using var server = Serve();
        using var client = TestClient.Settled(server);
        Build(server);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, CitySlot, CityPack);
        Ask(server, static player => Purse.PayMoney(player, Purse.Copper, Purse.Money(player, Purse.Copper).Long("value")));
        Assert.Equal("UIRecruit015", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, CitySlot, CityPack));
        server.Clock.Advance(4 * 3600);
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, CitySlot, CityPack));
        Assert.Equal(2, Ask(server, static player => player.Thing.Table("pub_cardpack_refresh_rec").RowBy("source slot", CitySlot)!.Int("daily free uses")));
    }

    [Fact]
    public async Task A_great_hero_who_likes_the_player_can_be_invited_once_in_fifteen_days()
    {
        const int invite = 6;
        await using var server = Serve();
        using var client = TestClient.Settled(server);
        Ask(server, static player =>
        {
            Purse.GiveMoney(player, Purse.Silver, 1000);
            return player.Thing.Table("PubFavorRec").Add(("hero config id", "Hero5002"), ("favour", 5));
        });
        bool Comes(string id)
        {
            client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, invite, id);
            return Ask(server, player => Heroes.Serves(player, id));
        }
        Assert.False(Comes("Hero5003"));                                                          // a stranger
        Assert.True(Comes("Hero5002"));
        Ask(server, static player => player.Thing.Table("PubFavorRec").Add(("hero config id", "Hero5003"), ("favour", 5)));
        Assert.False(Comes("Hero5003"));                                                          // too soon
        server.Clock.Advance(15 * 86400 + 1);
        Assert.True(Comes("Hero5003"));
    }
}
