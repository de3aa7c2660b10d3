/*
 * Plays through the pub as Anna: letters bring guests, who then talk, play dice, ask for errands
 * or join her. The base class supplies the server, the client, Anna and Ask, and the constructor
 * gives it a world with one famous city and a clock that starts at noon. A test usually builds a
 * tavern, sends a letter or seats a guest directly, and then talks to a seat by its number. Many
 * orders are sent without a look at their refusal, because the guests, money, trust or cards read
 * afterwards show whether they worked. Waiting times pass only when a test advances the clock.
 */
using Server.Features;
using Server.World;

/// <summary>Tests of the guests of the pub: who comes, what they ask for, and how they are won.</summary>
public sealed class PubTests()
    : PlayerTest(
        new()
        {
            Places = new FlatPlaces { Landmarks = [city] },
            FixedTime = TestClock.Noon,
        }
    )
{
    // This must be static, because the arguments of the base constructor are evaluated before
    // instance members can be used.
    static readonly Landmark city = TestWorld.FamousCity(1803, 315);

    // Great heroes.
    const string Zahira = "Hero5002";
    const string Bardolf = "Hero5003";
    const string Kasimir = "Hero6002";

    const CARD_PACK_SOURCE CitySlot = CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE;

    // The letters that bring guests, as ids of the table "PubCardPackConf".
    const int FirstLetter = 1;
    const int CityLetter = 2;
    // Letters 3, 5, 6 and 7 are on offer only while Anna's alliance holds a city, whereas 1, 2 and
    // 4 need just the tavern.
    const int LetterForFootSoldiers = 3;
    const int AllianceLetter = 5;
    const int LetterForRiders = 6;

    /// <summary>Adds a tavern to Anna's city.</summary>
    void BuildTavern() => Ask(() => server.Build(Anna, BuildType.BUILD_TYPE_PUB));

    // Reads the stored dialogue of a guest as a list whose last entry is the newest. There must be
    // a guest at this seat, or the lookup fails.
    List<PubTalk> Conversation(int seat) =>
        PubTalk.Read(Ask(() => Anna.Role.PubGuests.Find(guest => guest.PoolPosition == seat)!.Dialogue));

    /// <summary>Invites new guests. Returns the text key of a refusal, or null.</summary>
    string? SendLetter(CARD_PACK_SOURCE place, int letter) =>
        client.Refusal(PubOrders.C2S_SUB_MSG_REFRESH, new SendPubLetter { Place = place, Letter = letter });

    /// <summary>Says or gives something to a guest. Returns the text key of a refusal, or null.</summary>
    string? Talk(int seat, int topic) =>
        client.Refusal(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = seat, Topic = topic });

    // Guests who have left stay in the list with the state CARD_STATUS_DELETE, so they can still
    // be found by their seat.
    CARD_STATUS StateAt(int seat) => Ask(() => Anna.Role.PubGuests.Find(guest => guest.PoolPosition == seat)!.State);

    [Fact]
    public void The_first_tavern_guests_are_free_and_only_one_of_them_joins()
    {
        // This try without a tavern must not use up the first letter, which is sent again below.
        SendLetter(CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, FirstLetter);
        Assert.Empty(Ask(() => Anna.Role.PubGuests)); // nobody comes without a tavern
        BuildTavern();
        SendLetter(CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, FirstLetter);
        var guests = Ask(() => Anna.Role.PubGuests.Select(static guest => guest.HeroConfigId).ToList());
        // As many different heroes as there are seats means that nobody comes twice.
        Assert.Equal(PubRules.Seats, guests.Distinct().Count());

        // The seat number also serves as the index into guests, which holds the heroes in their
        // stored order.
        Talk(seat: 2, PubRules.Oath);
        Assert.True(Ask(() => Heroes.HasHeroOf(Anna, guests[2])));
        // This guest has left. The others have seen it, so they don't join.
        Talk(seat: 2, PubRules.Greet);
        Talk(seat: 1, PubRules.Oath);
        Assert.False(Ask(() => Heroes.HasHeroOf(Anna, guests[1])));
    }

    [Fact]
    public void Tavern_guests_can_be_replaced_once_a_day_for_free_and_then_for_money()
    {
        BuildTavern();
        List<string> Seated() => Ask(() => Anna.Role.PubGuests.Select(static guest => guest.HeroConfigId).ToList());
        // The same order also carries answers to errands. The type of its content, here
        // ChangeGuests, makes the difference.
        void Change(GuestChangePrice price) =>
            client.Refusal(PubOrders.C2S_SUB_MSG_HANDLE_TASK, new ChangeGuests { Price = price });
        SendLetter(CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, FirstLetter);
        var first = Seated();
        Change(GuestChangePrice.Free);
        Assert.Equal(first, Seated()); // the first guests can't be changed
        // The city letter replaces the first guests with ones that can be changed.
        SendLetter(CitySlot, CityLetter);
        var guestsBefore = Seated();
        Change(GuestChangePrice.Free);
        var after = Seated();
        Assert.Empty(guestsBefore.Intersect(after));
        // The copper is read after the gift, so the difference at the end is exactly the price of
        // one change.
        var copper = Ask(() =>
        {
            Purse.GiveMoney(Anna, Purse.Copper, 1000);
            return Purse.Money(Anna, Purse.Copper).Value;
        });
        // It is still the same day, so a second free change does nothing.
        Change(GuestChangePrice.Free);
        Assert.Equal(after, Seated());
        Change(GuestChangePrice.Copper);
        Assert.NotEqual(after, Seated());
        Assert.Equal(copper - GameTables.Setting("CopperCost"), Ask(() => Purse.Money(Anna, Purse.Copper).Value));
    }

    [Fact]
    public void The_chances_that_a_player_reads_are_those_by_which_guests_come()
    {
        // With 4000 rounds, the share of a guest with a chance of 0.5 has a standard deviation of
        // about 0.008. The tolerance of 0.03 below is nearly four times that.
        const int rounds = 4000;
        BuildTavern();
        Dictionary<string, float> Chances(int letter)
        {
            client.Ask(PubOrders.AskChances, letter);
            return client
                .Answer<GuestChances>(PubAnswers.Chances)
                .Guests.ToDictionary(static guest => guest.Guest, static guest => guest.Chance);
        }

        // Every seat is filled and no guest comes twice, so the chances of all guests add up to
        // the number of seats.
        foreach (var letter in new int[] { FirstLetter, CityLetter })
            Assert.Equal(PubRules.Seats, Chances(letter).Values.Sum(), 0.001);
        // A hero with all stars doesn't come again.
        var chancesBefore = Chances(CityLetter);
        // These three heroes are left without all their stars. Heroes without a star card stay out
        // of the comparison.
        var lacked = chancesBefore.Keys.Where(static id => Heroes.StarCard(id) is not null).TakeLast(3).ToList();
        Ask(() =>
        {
            foreach (var id in chancesBefore.Keys.Except(lacked).Where(static id => Heroes.StarCard(id) is not null))
            {
                if (!Heroes.HasHeroOf(Anna, id))
                    Heroes.Recruit(Anna, id);
                // The cards only lie in the bag, but they already count towards the stars.
                Bag.Add(Anna, Heroes.StarCard(id)!, 6);
            }
        });
        var after = Chances(CityLetter);
        Assert.Equal(lacked.Order(), after.Keys.Where(static id => Heroes.StarCard(id) is not null).Order());
        // Fewer heroes now compete for the same seats, so each remaining one comes more often.
        Assert.All(lacked, id => Assert.True(after[id] > chancesBefore[id]));

        // Choose many times among rare and common guests, of whom only some can come first. The result must match the
        // calculated chances.
        float[] weights = [1, 4, 12];
        // The integer division gives guests 0 to 3 the weight 1, 4 to 7 the weight 4 and 8 to 11
        // the weight 12. Guests 0, 3, 6 and 9 can be first, so each weight has at least one of
        // them.
        List<GuestDraw.Guest> guests =
        [
            .. Enumerable.Range(0, 12).Select(i => new GuestDraw.Guest($"{i}", weights[i / 4], CanBeFirst: i % 3 == 0)),
        ];
        // The fixed seed repeats the same draws in each run, so the test can't fail by chance.
        var random = new Random(7);
        var came = Enumerable
            .Range(0, rounds)
            .SelectMany(_ => GuestDraw.Draw(guests, PubRules.Seats, random.NextSingle))
            .CountBy(static id => id)
            .ToDictionary();
        // A guest who never came is missing from the counts and is compared as 0.
        foreach (var (id, chance) in GuestDraw.Chances(guests, PubRules.Seats))
            Assert.Equal(chance, came.GetValueOrDefault(id) / (double)rounds, 0.03);
    }

    [Fact]
    public void Some_heroes_come_only_to_newer_worlds()
    {
        var later = GameTables.Get<ShowHeroConfig>().Rows.First(static row => row.ShowWorldType > 0);
        Assert.False(Ask(() => Heroes.IsCardUseful(Anna, later["ID"])));
        Assert.True(
            Ask(() =>
            {
                // The era changes in the middle of the request, and the same hero is then judged
                // again.
                Eras.Begin(server.World, WorldTypes.EraOf(later.ShowWorldType), server.Clock.Now);
                return Heroes.IsCardUseful(Anna, later["ID"]);
            })
        );
    }

    [Fact]
    public void A_guest_leaves_after_three_tries_and_remembers_the_player()
    {
        BuildTavern();
        SendLetter(CitySlot, CityLetter);
        var (seat, id) = Ask(() =>
            Anna.Role.PubGuests.Select(static guest => (guest.PoolPosition, guest.HeroConfigId)).First()
        );
        for (var talk = 0; talk < PubRules.ExchangesUntilLeaving; talk++)
            Talk(seat, PubRules.Greet);
        Assert.Equal(CARD_STATUS.CARD_STATUS_DELETE, StateAt(seat));
        // Trust is kept by hero and not with the guest, so it outlasts the visit. The gain varies,
        // hence the range.
        Assert.InRange(Ask(() => Anna.Role.TrustOfHeroes.Find(favour => favour.HeroConfigId == id)!.Favour), 24, 42);
    }

    [Fact]
    public void Playing_dice_costs_money_and_recruits_no_guest()
    {
        const int lowStake = 71;
        const int result = 711;
        // The copper that lowStake costs. The orders carry the number 71, not this amount.
        const int stake = 300;
        BuildTavern();
        // The topics of a guest are numbers separated by semicolons. Splitting them compares whole
        // numbers, so a longer number that contains the one for dice doesn't match.
        int FindPlayer() =>
            Ask(() =>
                Anna
                    .Role.PubGuests.First(static guest => guest.Interaction.Split(';').Contains($"{PubRules.Dice}"))
                    .PoolPosition
            );
        // The parameter hides the constant of the same name: it is the number of a stake, not an
        // amount of copper.
        void Play(int seat, int stake) =>
            client.Refusal(
                PubOrders.C2S_SUB_MSG_HANDLE_RANDOM,
                new PlayWithGuest
                {
                    Seat = seat,
                    Game = PubRules.Dice,
                    Stake = stake,
                }
            );
        long Copper() => Ask(() => Purse.Money(Anna, Purse.Copper).Value);
        SendLetter(CitySlot, CityLetter);
        Ask(() => Purse.GiveMoney(Anna, Purse.Copper, 5000));
        var seat = FindPlayer();
        var copper = Copper();

        Play(seat, lowStake); // The guest hasn't offered a game yet.
        Assert.Equal(copper, Copper());
        Talk(seat, PubRules.Dice);
        Play(seat, result); // This is the number of a result, not of a stake.
        Play(seat, lowStake);
        var won = Conversation(seat)[^1].Won;
        // The guest pays nothing or one, two or five times the stake. With 1500 won, Anna ends
        // 1200 above her earlier copper.
        Assert.Contains(won, new long[] { 0, stake, 2 * stake, 5 * stake });
        Assert.Equal(copper - stake + won, Copper());
        Play(seat, lowStake); // The guest has offered only one game.
        Assert.Equal(copper - stake + won, Copper());

        // A player who talks about something else refuses the game that the guest has offered. This doesn't use up a
        // try.
        Talk(seat, PubRules.Dice);
        Talk(seat, PubRules.Greet);
        // Had the refusal counted, it would have been the third try, and the guest would be gone
        // by now.
        Assert.Equal(CARD_STATUS.CARD_STATUS_NORMAL, StateAt(seat));
        Talk(seat, PubRules.Greet);
        Assert.Equal(CARD_STATUS.CARD_STATUS_DELETE, StateAt(seat));
    }

    [Fact]
    public void A_free_letter_waits_for_its_time_and_others_cost_copper()
    {
        BuildTavern();
        SendLetter(CitySlot, CityLetter);
        // With an empty purse, a letter can succeed only if it is free.
        Ask(() => Purse.PayMoney(Anna, Purse.Copper, Purse.Money(Anna, Purse.Copper).Value));
        Assert.Equal(
            "UIRecruit015", // "Not enough copper."
            SendLetter(CitySlot, CityLetter)
        );
        server.Clock.Advance(4 * Hour);
        Assert.Null(SendLetter(CitySlot, CityLetter));
        // The first letter and the one after four hours were free. The refused one in between
        // isn't counted.
        Assert.Equal(2, Ask(() => Anna.Role.PubLetters.Find(letter => letter.SourceSlot == CitySlot)!.DailyFreeUses));
    }

    [Fact]
    public void A_great_hero_who_likes_the_player_can_be_invited_once_in_fifteen_days()
    {
        Ask(() =>
        {
            Purse.GiveMoney(Anna, Purse.Silver, 1000);
            // A trust of 1 is enough. With 0, the hero is still a stranger.
            Anna.Role.TrustOfHeroes.Add(new() { HeroConfigId = Zahira, Favour = 1 });
            return Anna.Role.TrustOfHeroes.Add(new() { HeroConfigId = Kasimir, Favour = 0 });
        });
        // Zahira also sits in the pub, to show that she leaves her seat when she accepts the
        // invitation.
        Seat(2, Zahira);
        bool Comes(string id)
        {
            client.Refusal(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, id);
            return Ask(() => Heroes.HasHeroOf(Anna, id));
        }
        // Bardolf has no entry for trust at all, and Kasimir has one with 0. Neither failure
        // starts the waiting time, since Zahira can come right afterwards.
        Assert.False(Comes(Bardolf)); // Bardolf is a stranger.
        Assert.False(Comes(Kasimir));
        Assert.True(Comes(Zahira));
        Assert.Equal(CARD_STATUS.CARD_STATUS_DELETE, StateAt(seat: 2));
        // With this much trust, only the waiting time can keep Bardolf away.
        Ask(() => Anna.Role.TrustOfHeroes.Add(new() { HeroConfigId = Bardolf, Favour = 50 }));
        Assert.False(Comes(Bardolf)); // It is too soon after the last invitation.
        server.Clock.Advance(15 * Day + 1);
        Assert.True(Comes(Bardolf));
        // The old form of a hero who has evolved can't be invited any more.
        server.Clock.Advance(15 * Day + 1);
        // The waiting time is over again, so it can't be the reason why the next invitation brings
        // nothing.
        Ask(() => Heroes.Evolve(Anna, Heroes.FindHeroOf(Anna, Zahira)!, "Hero6102"));
        client.Refusal(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, Zahira);
        Assert.Equal(0, Ask(() => Bag.Count(Anna, Heroes.StarCard(Zahira)!)));
    }

    /// <summary>Seats a guest who may ask for an errand.</summary>
    void Seat(int seat, string hero) =>
        Ask(() =>
        {
            // Adds the guest without a letter or a draw, so that the test knows who sits where.
            // The topics have the format that the server stores, with semicolons between them.
            Anna.Role.PubGuests.Add(
                new()
                {
                    PoolPosition = seat,
                    HeroConfigId = hero,
                    Interaction = $"{PubRules.Greet};{PubRules.Errand}",
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            );
        });

    string? AskForErrand(int seat) => Talk(seat, PubRules.Errand);

    [Fact]
    public void An_errand_for_a_guest_can_be_promised_and_is_rewarded_when_done()
    {
        BuildTavern();
        Seat(2, Zahira);

        Answer(INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT); // not asked for yet
        AskForErrand(2);
        Answer(INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE);
        // Neither the answer given too early nor the refusal may leave a promise behind.
        Assert.Equal("", Promised());
        var refused = Conversation(2)[^1].Errand;
        AskForErrand(2);
        Answer(INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT);
        var task = int.Parse(Promised());
        // After a refusal, the guest asks for the same errand again, so a player can't refuse
        // until a better one comes.
        Assert.Equal(refused, task);
        Assert.Equal("PubErrand_Promised", AskForErrand(2));

        client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, task); // not done yet
        Assert.Equal(0, Trust());
        Ask(() =>
        {
            // Marks the task as ready without doing it, because only the reward matters here.
            Anna.Role.Tasks.Find(other => other.TaskId == task)!.State = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        });
        client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, task);
        Assert.InRange(Trust(), 34, 46);
        Assert.Equal(3, Ask(() => Bag.Count(Anna, "HeroCardFragment01")));
        // The promise is cleared along with the reward.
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

        // Zahira may have no entry for trust before the first promise. This counts as no promise,
        // whereas Trust below needs the entry.
        string Promised() =>
            Ask(() => Anna.Role.TrustOfHeroes.Find(favour => favour.HeroConfigId == Zahira)?.Task ?? "");

        int Trust() => Ask(() => Anna.Role.TrustOfHeroes.Find(favour => favour.HeroConfigId == Zahira)!.Favour);
    }

    [Fact]
    public void Two_guests_who_wait_for_an_answer_never_ask_for_the_same_errand()
    {
        BuildTavern();
        Seat(2, Zahira);
        Seat(3, Bardolf);
        // A single round could pass by luck, so the choice is repeated.
        for (var time = 0; time < 20; time++)
        {
            // Otherwise both guests would repeat their first errand.
            Ask(() => Anna.Role.PubGuests.ToList().ForEach(static guest => guest.Dialogue = ""));
            AskForErrand(2);
            AskForErrand(3);
            Assert.NotEqual(ErrandAt(2), ErrandAt(3));
        }

        int ErrandAt(int seat) => Conversation(seat)[^1].Errand;
    }

    [Fact]
    public void Letters_of_region_and_alliance_come_with_a_city_and_go_with_it()
    {
        BuildTavern();
        // Demands exactly five guests, all of them cavalry, so an empty pub doesn't pass.
        bool OnlyRiders() =>
            Ask(() =>
                Anna.Role.PubGuests is { Count: 5 } guests
                && guests.All(static guest =>
                    GameTables.Get<HeroConfig>().Find(guest.HeroConfigId)!.ColSoldierType == SoldierClass.Cavalry
                )
            );
        // Letters that were taken away stay in the list with a state of their own, so they are
        // left out here.
        string Letters() =>
            Ask(() =>
                string.Join(
                    ' ',
                    Anna.Role.PubLetters.Where(static pack => pack.State != CardState.CARD_PACK_STATUS_DELETE)
                        .Select(static pack => pack.PackId)
                        .Order()
                )
            );
        Assert.Equal("1 2 4", Letters());
        Ask(() =>
        {
            server.FoundAlliance("Owls", "Anna");
            Cities.Take(server, Anna, Cities.At(server, city.X, city.Y)!);
        });
        // The list is compared a day after the city is won, and again a day after it is lost.
        server.Clock.Advance(Day);
        Assert.Equal("1 2 3 4 5 6 7", Letters());

        // Paid invitations count, too, so the next free one is only offered on the next day.
        static PubLetter LetterOf(Player player) =>
            player.Role.PubLetters.Find(letter => letter.PackId == LetterForFootSoldiers)!;
        Ask(() => Purse.GiveMoney(Anna, Purse.Copper, 5000));
        // One of these letters is free and two are paid for, so the count of free ones is 1 below.
        for (var i = 0; i < 3; i++)
            Assert.Null(SendLetter(CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE, LetterForFootSoldiers));
        // The waiting time is made to look long over, so only the count of the day can hold back
        // another free letter.
        Ask(() => LetterOf(Anna).CoolDownStart = 0L);
        BuildTavern();
        Assert.Equal(
            (1, CardState.CARD_PACK_STATUS_NORMAL),
            Ask(() => (LetterOf(Anna).DailyFreeUses, LetterOf(Anna).State))
        );
        Assert.Equal(
            "UIRecruit029", // "Letters left today: {0}"
            SendLetter(CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE, LetterForFootSoldiers)
        );

        // The daily limit belongs to each letter: this one still works in the same place after the
        // other is used up.
        SendLetter(CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE, LetterForRiders);
        Assert.True(OnlyRiders());

        // Only the city is taken away, and no time passes. The alliance letter must stop working
        // at once, even before it leaves the list.
        Ask(() => Alliances.Of(Anna)!.Cities.Clear());
        SendLetter(CARD_PACK_SOURCE.CARD_PACK_GUILD_REGION, AllianceLetter);
        Assert.True(OnlyRiders()); // no other guests came
        server.Clock.Advance(Day);
        Assert.Equal("1 2 4", Letters());
    }
}
