using Server.Features;
using Server.World;

/// <summary>Tests of the guests of the pub: who comes, what they ask for, and how they are won.</summary>
public sealed class PubTests
{
    const CARD_PACK_SOURCE CitySlot = CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE;

    // The letters that bring guests, as ids of the table "PubCardPackConf".
    const int FirstLetter = 1;
    const int CityLetter = 2;
    const int LetterForFootSoldiers = 3;
    const int AllianceLetter = 5;
    const int LetterForRiders = 6;

    static LocalServer NewServer() => new(new() { FixedTime = TestClock.Noon });

    static void Build(LocalServer server) =>
        server.Loop.Ask(() => server.Build(server.Player("Anna"), BuildType.BUILD_TYPE_PUB));

    static T Ask<T>(LocalServer server, Func<Player, T> question) =>
        server.Loop.Ask(() => question(server.Player("Anna")));

    static void Ask(LocalServer server, Action<Player> change) => server.Loop.Ask(() => change(server.Player("Anna")));

    static List<PubTalk> Conversation(LocalServer server, int seat) =>
        PubTalk.Read(Ask(server, player => player.Role.PubGuests.Find(guest => guest.PoolPosition == seat)!.Dialogue));

    /// <summary>Invites new guests. Returns the text key of a refusal, or null.</summary>
    static string? SendLetter(TestClient client, CARD_PACK_SOURCE place, int letter) =>
        client.Refusal(PubOrders.C2S_SUB_MSG_REFRESH, new SendPubLetter { Place = place, Letter = letter });

    static CARD_STATUS StateAt(LocalServer server, int seat) =>
        Ask(server, player => player.Role.PubGuests.Find(guest => guest.PoolPosition == seat)!.State);

    [Fact]
    public async Task The_first_tavern_guests_are_free_and_only_one_of_them_joins()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, FirstLetter);
        Assert.Empty(Ask(server, static player => player.Role.PubGuests)); // nobody comes without a tavern
        Build(server);
        SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, FirstLetter);
        var guests = Ask(server, static player =>
            player.Role.PubGuests.Select(static guest => guest.HeroConfigId).ToList()
        );
        Assert.Equal(5, guests.Distinct().Count());

        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = 2, Topic = PubRules.Oath });
        Assert.True(Ask(server, player => Heroes.HasHeroOf(player, guests[2])));
        // This guest has left. The others have seen it, so they don't join.
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = 2, Topic = PubRules.Greet });
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = 1, Topic = PubRules.Oath });
        Assert.False(Ask(server, player => Heroes.HasHeroOf(player, guests[1])));
    }

    [Fact]
    public async Task Tavern_guests_can_be_replaced_once_a_day_for_free_and_then_for_money()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        List<string> Seated() =>
            Ask(server, static player => player.Role.PubGuests.Select(static guest => guest.HeroConfigId).ToList());
        void Change(GuestChangePrice price) =>
            client.Refusal(PubOrders.C2S_SUB_MSG_HANDLE_TASK, new ChangeGuests { Price = price });
        SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, FirstLetter);
        var first = Seated();
        Change(GuestChangePrice.Free);
        Assert.Equal(first, Seated()); // the first guests can't be changed
        SendLetter(client, CitySlot, CityLetter);
        var guestsBefore = Seated();
        Change(GuestChangePrice.Free);
        var after = Seated();
        Assert.Empty(guestsBefore.Intersect(after));
        var copper = Ask(server, static player =>
        {
            Purse.GiveMoney(player, Purse.Copper, 1000);
            return Purse.Money(player, Purse.Copper).Value;
        });
        Change(GuestChangePrice.Free);
        Assert.Equal(after, Seated());
        Change(GuestChangePrice.Copper);
        Assert.NotEqual(after, Seated());
        Assert.Equal(
            copper - GameTables.Setting("CopperCost"),
            Ask(server, static player => Purse.Money(player, Purse.Copper).Value)
        );
    }

    [Fact]
    public async Task The_chances_that_a_player_reads_are_those_by_which_guests_come()
    {
        const int rounds = 4000;
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        Dictionary<string, float> Chances(int letter)
        {
            client.Ask(PubOrders.AskChances, letter);
            return client
                .Answer<GuestChances>(PubAnswers.Chances)
                .Guests.ToDictionary(static guest => guest.Guest, static guest => guest.Chance);
        }

        foreach (var letter in new int[] { FirstLetter, CityLetter })
            Assert.Equal(PubRules.Seats, Chances(letter).Values.Sum(), 0.001);
        // A hero with all stars doesn't come again.
        var chancesBefore = Chances(CityLetter);
        var lacked = chancesBefore.Keys.Where(static id => Heroes.StarCard(id) is not null).TakeLast(3).ToList();
        Ask(server, player =>
        {
            foreach (var id in chancesBefore.Keys.Except(lacked).Where(static id => Heroes.StarCard(id) is not null))
            {
                if (!Heroes.HasHeroOf(player, id))
                    Heroes.Recruit(player, id);
                Bag.Add(player, Heroes.StarCard(id)!, 6);
            }
        });
        var after = Chances(CityLetter);
        Assert.Equal(lacked.Order(), after.Keys.Where(static id => Heroes.StarCard(id) is not null).Order());
        Assert.All(lacked, id => Assert.True(after[id] > chancesBefore[id]));

        // Choose many times among rare and common guests, of whom only some can come first. The result must match the
        // calculated chances.
        List<GuestDraw.Guest> guests =
        [
            .. Enumerable
                .Range(0, 12)
                .Select(static i => new GuestDraw.Guest(
                    $"{i}",
                    i < 4 ? 1
                        : i < 8 ? 4
                        : 12,
                    CanBeFirst: i % 3 == 0
                )),
        ];
        var random = new Random(7);
        var came = Enumerable
            .Range(0, rounds)
            .SelectMany(_ => GuestDraw.Draw(guests, PubRules.Seats, random.NextSingle))
            .CountBy(static id => id)
            .ToDictionary();
        foreach (var (id, chance) in GuestDraw.Chances(guests, PubRules.Seats))
            Assert.Equal(chance, came.GetValueOrDefault(id) / (double)rounds, 0.03);
    }

    [Fact]
    public async Task Some_heroes_come_only_to_newer_worlds()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        var later = GameTables.Get<ShowHeroConfig>().Rows.First(static row => row.ShowWorldType > 0);
        Assert.False(Ask(server, player => Heroes.IsCardUseful(player, later["ID"])));
        Assert.True(Ask(server, player =>
            {
                Eras.Begin(server.World, WorldTypes.EraOf(later.ShowWorldType), server.Clock.Now);
                return Heroes.IsCardUseful(player, later["ID"]);
            }));
    }

    [Fact]
    public async Task A_guest_leaves_after_three_tries_and_remembers_the_player()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        SendLetter(client, CitySlot, CityLetter);
        var (place, id) = Ask(server, static player =>
            player.Role.PubGuests.Select(static guest => (guest.PoolPosition, guest.HeroConfigId)).First()
        );
        for (var talk = 0; talk < PubRules.ExchangesUntilLeaving; talk++)
            client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = place, Topic = PubRules.Greet });
        Assert.Equal(CARD_STATUS.CARD_STATUS_DELETE, StateAt(server, place));
        Assert.InRange(
            Ask(server, player => player.Role.TrustOfHeroes.Find(favour => favour.HeroConfigId == id)!.Favour),
            24,
            42
        );
    }

    [Fact]
    public async Task Playing_dice_costs_money_and_recruits_no_guest()
    {
        const int lowStake = 71;
        const int result = 711;
        const int stake = 300;
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        int Place() =>
            Ask(server, static player =>
                player
                    .Role.PubGuests.First(static guest => guest.Interaction.Split(';').Contains($"{PubRules.Dice}"))
                    .PoolPosition
            );
        void Play(int place, int stake) =>
            client.Refusal(
                PubOrders.C2S_SUB_MSG_HANDLE_RANDOM,
                new PlayWithGuest
                {
                    Seat = place,
                    Game = PubRules.Dice,
                    Stake = stake,
                }
            );
        long Copper() => Ask(server, static player => Purse.Money(player, Purse.Copper).Value);
        SendLetter(client, CitySlot, CityLetter);
        Ask(server, static player => Purse.GiveMoney(player, Purse.Copper, 5000));
        var place = Place();
        var copper = Copper();

        Play(place, lowStake); // nobody has offered a game
        Assert.Equal(copper, Copper());
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = place, Topic = PubRules.Dice });
        Play(place, result); // not a stake
        Play(place, lowStake);
        var won = Conversation(server, place)[^1].Won;
        Assert.Contains(won, new long[] { 0, stake, 2 * stake, 5 * stake });
        Assert.Equal(copper - stake + won, Copper());
        Play(place, lowStake); // one game per offer
        Assert.Equal(copper - stake + won, Copper());

        // A player who talks about something else refuses the game that the guest has offered. This doesn't use up a
        // try.
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = place, Topic = PubRules.Dice });
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = place, Topic = PubRules.Greet });
        Assert.Equal(CARD_STATUS.CARD_STATUS_NORMAL, StateAt(server, place));
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = place, Topic = PubRules.Greet });
        Assert.Equal(CARD_STATUS.CARD_STATUS_DELETE, StateAt(server, place));
    }

    [Fact]
    public async Task A_free_letter_waits_for_its_time_and_others_cost_copper()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        SendLetter(client, CitySlot, CityLetter);
        Ask(server, static player => Purse.PayMoney(player, Purse.Copper, Purse.Money(player, Purse.Copper).Value));
        Assert.Equal(
            "UIRecruit015", // "Not enough copper."
            SendLetter(client, CitySlot, CityLetter)
        );
        server.Clock.Advance(4 * Hour);
        Assert.Null(SendLetter(client, CitySlot, CityLetter));
        Assert.Equal(
            2,
            Ask(server, static player =>
                player.Role.PubLetters.Find(letter => letter.SourceSlot == CitySlot)!.DailyFreeUses
            )
        );
    }

    [Fact]
    public async Task A_great_hero_who_likes_the_player_can_be_invited_once_in_fifteen_days()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Ask(server, static player =>
        {
            Purse.GiveMoney(player, Purse.Silver, 1000);
            // A trust of 1 is enough. With 0, the hero is still a stranger.
            player.Role.TrustOfHeroes.Add(new() { HeroConfigId = "Hero5002", Favour = 1 });
            return player.Role.TrustOfHeroes.Add(new() { HeroConfigId = "Hero6002", Favour = 0 });
        });
        Ask(server, static player => player.Role.PubGuests.Add(
                new()
                {
                    PoolPosition = 2,
                    HeroConfigId = "Hero5002",
                    Interaction = $"{PubRules.Greet}",
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            ));
        bool Comes(string id)
        {
            client.Refusal(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, id);
            return Ask(server, player => Heroes.HasHeroOf(player, id));
        }
        Assert.False(Comes("Hero5003")); // a stranger
        Assert.False(Comes("Hero6002"));
        Assert.True(Comes("Hero5002"));
        Assert.Equal(CARD_STATUS.CARD_STATUS_DELETE, StateAt(server, seat: 2));
        Ask(server, static player => player.Role.TrustOfHeroes.Add(new() { HeroConfigId = "Hero5003", Favour = 50 }));
        Assert.False(Comes("Hero5003")); // too soon
        server.Clock.Advance(15 * Day + 1);
        Assert.True(Comes("Hero5003"));
        // The old form of a hero who has evolved can't be invited any more.
        server.Clock.Advance(15 * Day + 1);
        Ask(server, static player => Heroes.Evolve(player, Heroes.FindHeroOf(player, "Hero5002")!, "Hero6102"));
        client.Refusal(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, "Hero5002");
        Assert.Equal(0, Ask(server, static player => Bag.Count(player, Heroes.StarCard("Hero5002")!)));
    }

    /// <summary>Seats a guest who may ask for an errand.</summary>
    static void Seat(LocalServer server, int seat, string hero) => Ask(server, player =>
        {
            player.Role.PubGuests.Add(
                new()
                {
                    PoolPosition = seat,
                    HeroConfigId = hero,
                    Interaction = $"{PubRules.Greet};{PubRules.Errand}",
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            );
        });

    static string? AskForErrand(TestClient client, int seat) =>
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = seat, Topic = PubRules.Errand });

    [Fact]
    public async Task An_errand_for_a_guest_can_be_promised_and_is_rewarded_when_done()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        Seat(server, 2, "Hero5002");

        Answer(INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT); // not asked for yet
        AskForErrand(client, 2);
        Answer(INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE);
        Assert.Equal("", Promised());
        AskForErrand(client, 2);
        Answer(INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT);
        var task = int.Parse(Promised());
        Assert.Equal("PubErrand_Promised", AskForErrand(client, 2));

        client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, task); // not done yet
        Assert.Equal(0, Trust());
        Ask(server, player =>
        {
            player.Role.Tasks.Find(other => other.TaskId == task)!.State = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        });
        client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, task);
        Assert.InRange(Trust(), 34, 46);
        Assert.Equal(3, Ask(server, static player => Bag.Count(player, "HeroCardFragment01")));
        Assert.Equal("", Promised());

        void Answer(INTERACT_STATE answer) =>
            client.Refusal(
                PubOrders.C2S_SUB_MSG_HANDLE_TASK,
                new AnswerErrand
                {
                    Seat = 2,
                    Topic = PubRules.Errand,
                    Answer = answer,
                }
            );

        string Promised() =>
            Ask(server, static player =>
                player.Role.TrustOfHeroes.Find(favour => favour.HeroConfigId == "Hero5002")?.Task ?? ""
            );

        int Trust() =>
            Ask(server, static player =>
                player.Role.TrustOfHeroes.Find(favour => favour.HeroConfigId == "Hero5002")!.Favour
            );
    }

    [Fact]
    public async Task Two_guests_who_wait_for_an_answer_never_ask_for_the_same_errand()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        Build(server);
        Seat(server, 2, "Hero5002");
        Seat(server, 3, "Hero5003");
        for (var time = 0; time < 20; time++)
        {
            AskForErrand(client, 2);
            AskForErrand(client, 3);
            Assert.NotEqual(ErrandAt(2), ErrandAt(3));
        }

        int ErrandAt(int seat) => Conversation(server, seat)[^1].Errand;
    }

    [Fact]
    public async Task Letters_of_region_and_alliance_come_with_a_city_and_go_with_it()
    {
        var city = TestWorld.FamousCity(1803, 315);
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [city] },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        Build(server);
        bool OnlyRiders() =>
            Ask(server, static player =>
                player.Role.PubGuests is { Count: 5 } guests
                && guests.All(static guest =>
                    GameTables.Get<HeroConfig>().Find(guest.HeroConfigId)!.ColSoldierType == SoldierClass.Cavalry
                )
            );
        string Letters() =>
            Ask(server, static player =>
                string.Join(
                    ' ',
                    player
                        .Role.PubLetters.Where(static pack => pack.State != CardState.CARD_PACK_STATUS_DELETE)
                        .Select(static pack => pack.PackId)
                        .Order()
                )
            );
        Assert.Equal("1 2 4", Letters());
        Ask(server, player =>
        {
            Alliances.Found(player, "Owls", "OWL", server.Clock.Now);
            Cities.Take(server, player, Cities.At(server, city.X, city.Y)!);
        });
        server.Clock.Advance(Day);
        Assert.Equal("1 2 3 4 5 6 7", Letters());

        // Paid invitations count, too, so the next free one is only offered on the next day.
        static PubLetter LetterOf(Player player) =>
            player.Role.PubLetters.Find(letter => letter.PackId == LetterForFootSoldiers)!;
        Ask(server, static player => Purse.GiveMoney(player, Purse.Copper, 5000));
        for (var i = 0; i < 3; i++)
            Assert.Null(SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE, LetterForFootSoldiers));
        Ask(server, static player => LetterOf(player).CoolDownStart = 0L);
        Build(server);
        Assert.Equal(
            (1, CardState.CARD_PACK_STATUS_NORMAL),
            Ask(server, static player => (LetterOf(player).DailyFreeUses, LetterOf(player).State))
        );
        Assert.Equal(
            "UIRecruit029", // "Letters left today: {0}"
            SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE, LetterForFootSoldiers)
        );

        SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE, LetterForRiders);
        Assert.True(OnlyRiders());

        Ask(server, static player => Alliances.Of(player)!.Cities.Clear());
        SendLetter(client, CARD_PACK_SOURCE.CARD_PACK_GUILD_REGION, AllianceLetter);
        Assert.True(OnlyRiders()); // no other guests came
        server.Clock.Advance(Day);
        Assert.Equal("1 2 4", Letters());
    }
}
