/*
 * Follows the arena through whole days on a local server whose clock starts at noon and moves when
 * a test advances it. A player signs up an army that Arm has filled, Choose fetches the lists and
 * picks an opponent's number, and a challenge with that number starts the fight. In the evening
 * the day is evaluated, which sets grade and prize; some hours after midnight the next day begins.
 * The numbers come from the latest list, so signing up, choosing and fighting must follow in this
 * order. Read and Change reach the role inside the server's loop to check a state or to set it
 * without playing for it.
 */
using Server.Features;
using Server.World;
using static Common.ChatTypeData;

/// <summary>Tests of a day in the arena: who may fight, what it brings, and that each day pays once.</summary>
public sealed class ArenaTests
{
    const int FirstGrade = 1;
    const int SecondGrade = 2;
    const int OwnGrade = AskArenaRanking.OwnGrade;

    /// <summary>
    /// Starting at noon, the tests count their hours from there: 11 hours lead to the evaluation in
    /// the evening, 12 to midnight.
    /// </summary>
    static LocalServer NewServer() => new(new() { FixedTime = TestClock.Noon });

    static T Read<T>(LocalServer server, Func<Role, T> read, string name = "Anna") =>
        server.Loop.Ask(() => read(server.Player(name).Role));

    /// <summary>Returns Anna's state for today and for tomorrow, which says whether she takes part.</summary>
    static (BattleState Today, BattleState Tomorrow) States(LocalServer server) =>
        Read(server, static role => (role.ArenaTodayStatus, role.ArenaTomorrowStatus));

    /// <summary>
    /// The name must belong to the client's player, because Arm takes the army from the named
    /// player and the client sends its id. Arming comes first, so that a filled army enters the
    /// arena.
    /// </summary>
    static void SignUp(LocalServer server, TestClient client, string name = "Anna") =>
        Assert.Null(
            client.Refusal(ArenaOrders.CS_ARENA_USER_REGISTER, new SignUpForArena { Armies = [Arm(server, name)] })
        );

    /// <summary>Lets a player fight an NPC in the arena.</summary>
    static void FightNpc(TestClient client)
    {
        // The player must have signed up before this, since Choose takes the first army on the
        // player's arena list and fails if that list is empty.
        var (enemy, own) = Choose(client, ArenaOpponentKind.Npc);
        Assert.Null(
            client.Refusal(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = enemy, Army = own })
        );
    }

    static void Change(LocalServer server, Action<Role> change) =>
        server.Loop.Ask(() => change(server.Player("Anna").Role));

    /// <summary>Fills the first army, sets the strength of its heroes, and returns its id.</summary>
    static string Arm(LocalServer server, string name = "Anna", float strength = 3000) =>
        server.Loop.Ask(() =>
        {
            var army = Armies.Led(server.Player(name)).Single();
            foreach (var hero in Armies.HeroesOf(server.Player(name), army))
            {
                hero.Atk = strength;
                hero.Def = strength;
                hero.SoldierCount = hero.SoldierCountMax;
            }
            // The army keeps totals of its own, so they must be counted again after the heroes'
            // soldiers have changed.
            Armies.UpdateTotals(server.Player(name), army);
            return army.Uid;
        });

    /// <summary>Returns the ids of the first opponent of this kind and of the player's first army.</summary>
    static (int Enemy, int Own) Choose(TestClient client, ArenaOpponentKind kind)
    {
        client.Ask(ArenaOrders.CS_ARENA_USER_JOIN);
        var lists = client.Answer<ArenaLists>(SC_ARENA_USER.SC_ARENA_USER_JOIN);
        // These are numbers from the arena's lists, not army ids, and the opponent's number is of
        // use until the list is renewed, as after a victory.
        return (lists.Opponents.Find(enemy => enemy.Kind == kind)!.Id, lists.Armies[0].Id);
    }

    /// <summary>Lets Anna beat Bert in the arena, and returns the ids of both armies and the result.</summary>
    static (int Enemy, int Own, ArenaResult Result) BeatBert(LocalServer server, TestClient anna, TestClient bert)
    {
        // A strength of 90 against 3000 makes Anna's victory sure. Bert signs up before Anna
        // fetches her lists, otherwise he couldn't be among the opponents.
        SignUp(bert, Arm(server, "Bert", strength: 90));
        SignUp(anna, Arm(server));
        var (enemy, own) = Choose(anna, ArenaOpponentKind.Player);
        anna.Ask(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = enemy, Army = own });
        return (enemy, own, anna.Answer<ArenaResult>(SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO));

        // This hides the SignUp of the class, which would fill the army with the default strength
        // of 3000 and so undo Bert's weakness.
        static void SignUp(TestClient client, string army)
        {
            client.Ask(ArenaOrders.CS_ARENA_USER_REGISTER, new SignUpForArena { Armies = [army] });
            Assert.Equal([0, 0], client.Answer(SC_ARENA_USER.SC_ARENA_USER_REGISTER));
        }
    }

    /// <summary>Returns the only arena report of a player.</summary>
    static ArenaReport ReportOf(TestClient client)
    {
        client.Ask(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, new AskArenaReports { Count = 10 });
        return Assert.Single(
            client.Answer<ArenaReportList>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST).Reports
        );
    }

    [Fact]
    public async Task A_victory_in_the_arena_brings_points_and_costs_the_loser_nothing()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var (enemy, own, result) = BeatBert(server, anna, bert);
        Assert.Equal((ArenaOpponentKind.Player, 0), (result.Kind, result.Soldiers));
        Assert.Equal(
            (1, 1, result.Points),
            Read(server, static role => (role.ArenaTodayVictory, role.ArenaTodayChallengeCount, role.ArenaScore))
        );
        // The beaten player can be met again.
        Assert.Equal(
            (0, BattleState.SignedUp),
            Read(server, static role => (role.ArenaTodayChallengeCount, role.ArenaTodayStatus), "Bert")
        );
        var report = ReportOf(bert);
        Assert.Equal((ShowAttack.Defend, FightResultType.Failure), (report.Kind, report.Result));
        // The opponents listed before the fight are gone.
        Assert.Equal(
            "Arena_Gone",
            anna.Refusal(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = enemy, Army = own })
        );
    }

    [Fact]
    public async Task Others_can_only_read_an_arena_report_after_its_owner_has_shared_it()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        BeatBert(server, anna, bert);
        var report = ReportOf(bert);
        var question = new AskArenaFight
        {
            Source = ArenaReportSource.Chat,
            FightId = report.FightId,
            Owner = server.Loop.Ask(() => server.Player("Bert").Uid),
        };
        // Anna fought in this battle herself, but the question names Bert as the owner of the
        // report, and he hasn't shared it yet.
        Assert.Equal("UIBattleReport_Unknown", anna.Refusal(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO, question));

        using var talker = new TestChat(server, bert);
        // Posting the battle's id in this chat format is what shares the report; nothing else
        // changes between the two questions.
        talker.Write(CHATROOMTYPE_REGION, $"\u0003BattleHead_{{\"BattleUID\":\"{report.FightId}\"}}");
        // Waiting for the message makes sure that the server has handled it before Anna asks
        // again.
        Assert.Contains("\"ChatContentFrom\":1", talker.NextMessage());
        anna.Ask(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO, question);
        Assert.Equal(
            question.Owner,
            anna.Answer<ArenaReportDetail>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_INFO).Owner
        );
    }

    /// <summary>The server deletes old reports to make room for new ones, so a client's list can be outdated.</summary>
    [Fact]
    public async Task A_player_who_asks_for_a_deleted_report_gets_the_list_again()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        BeatBert(server, anna, bert);
        // No report has the id B0, so it stands for one that was on the client's list but has been
        // deleted.
        anna.Ask(
            ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO,
            new AskArenaFight
            {
                Source = ArenaReportSource.Personal,
                FightId = "B0",
                Owner = "",
            }
        );
        // One order has two answers, the reason and the current list, so it is sent with Ask and
        // both are read afterwards.
        Assert.Equal("UIBattleReport_Unknown", anna.NextRefusal());
        Assert.Single(anna.Answer<ArenaReportList>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST).Reports);
    }

    [Fact]
    public async Task An_opponent_who_left_the_arena_is_replaced_at_once()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        SignUp(server, anna);
        SignUp(server, bert, "Bert");
        var (enemy, own) = Choose(anna, ArenaOpponentKind.Player);
        // When the hero at the leader's position goes, the army is disbanded, which takes Bert's
        // army out of the arena while Anna still holds its number.
        server.Loop.Ask(() =>
            Armies.Leave(server.Player("Bert"), Armies.Led(server.Player("Bert")).Single(), ArmyRules.Leader)
        );
        anna.Ask(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = enemy, Army = own });
        Assert.Equal("Arena_Gone", anna.NextRefusal());
        var enemies = anna.Answer<ArenaLists>(SC_ARENA_USER.SC_ARENA_USER_JOIN).Opponents;
        Assert.DoesNotContain(enemies, static other => other.Kind == ArenaOpponentKind.Player);
        // No other opponent may get the same number, because the player may still have the old one selected.
        Assert.DoesNotContain(enemies, other => other.Id == enemy);
        // The player's own army must disappear from the list, too, once it is disbanded.
        server.Loop.Ask(() =>
            Armies.Leave(server.Player("Anna"), Armies.Led(server.Player("Anna")).Single(), ArmyRules.Leader)
        );
        anna.Ask(ArenaOrders.CS_ARENA_USER_JOIN);
        Assert.Empty(anna.Answer<ArenaLists>(SC_ARENA_USER.SC_ARENA_USER_JOIN).Armies);
    }

    [Fact]
    public async Task A_beaten_opponent_returns_only_after_all_others()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        SignUp(server, anna);
        // Bert has no army left, so nobody can beat him.
        using var bert = TestClient.Settled(server, "Bert");
        SignUp(server, bert, "Bert");
        server.Loop.Ask(() =>
            Armies.Leave(server.Player("Bert"), Armies.Led(server.Player("Bert")).Single(), ArmyRules.Leader)
        );
        List<string> opponents = [];
        var npcs = server.Loop.Ask(() => Arena.NpcsOf(FirstGrade).Count());
        // There is one fight more than there are NPCs: with 5 of them, the first 5 fights must
        // meet 5 different ones, and the sixth can only bring one of them back.
        for (var fight = 0; fight < npcs + 1; fight++)
        {
            var (enemy, own) = Choose(anna, ArenaOpponentKind.Npc);
            opponents.Add(
                server.Loop.Ask(() =>
                {
                    // The client knows the opponent just by number, so the offer is looked up here
                    // to learn who it is. That must happen before the fight, which discards the
                    // offers. The number must also outlast a refill, or Find would return null.
                    Arena.Refill(server.Player("Anna"));
                    return server.Player("Anna").Role.ArenaOffers.Find(offer => offer.Id == enemy)!.Whom;
                })
            );
            anna.Ask(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = enemy, Army = own });
            anna.Answer(SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO);
        }
        Assert.Equal(npcs, opponents[..npcs].Distinct().Count());
        Assert.Contains(opponents[npcs], opponents[..npcs]);
    }

    [Fact]
    public async Task A_day_is_judged_once_and_pays_one_prize()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        SignUp(server, anna);
        Assert.Equal(
            "Arena_SignedUp",
            anna.Refusal(ArenaOrders.CS_ARENA_USER_REGISTER, new SignUpForArena { Armies = [Arm(server)] })
        );
        Assert.Equal("Arena_NoPrize", anna.Refusal(ArenaOrders.CS_ARENA_GET_REWARD));
        FightNpc(anna);
        // 150 points are enough for the second grade, so the evaluation must move her up, while
        // the prize still follows the first grade.
        Change(server, static role => role.ArenaScore = 150);

        server.Clock.Advance(11 * Hour + 60); // the day is being evaluated
        // It is shortly after 23:00. The grade has already changed, but the prize can't be
        // collected until the evaluation is over, half an hour later.
        Assert.Equal(BattleState.Finished, States(server).Today);
        Assert.Equal(SecondGrade, Read(server, static role => role.ArenaRegion));
        Assert.Equal("Arena_Settling", anna.Refusal(ArenaOrders.CS_ARENA_GET_REWARD));
        Assert.Equal(
            "Arena_Closed",
            anna.Refusal(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = 0, Army = 0 })
        );
        server.Clock.Advance(Hour / 2);
        var silverBefore = server.Money("Anna", Purse.Silver);
        Assert.Null(anna.Refusal(ArenaOrders.CS_ARENA_GET_REWARD));
        Assert.Equal(silverBefore + 10, server.Money("Anna", Purse.Silver)); // the prize of the grade she fought in
        Assert.Equal("Arena_NoPrize", anna.Refusal(ArenaOrders.CS_ARENA_GET_REWARD));

        // It is after midnight, but the arena's new day hasn't begun. Players who sign up now take part in the new
        // day's fights.
        server.Clock.Advance(Hour);
        SignUp(server, anna);
        Assert.Equal((BattleState.Finished, BattleState.SignedUp), States(server));
        // This leads to about 3:30, past the start of the arena's new day: tomorrow's state
        // becomes today's, and the one victory moves to yesterday.
        server.Clock.Advance(3 * Hour);
        Assert.Equal((BattleState.SignedUp, BattleState.None), States(server));
        Assert.Equal((0, 1), Read(server, static role => (role.ArenaTodayVictory, role.ArenaWonYesterday)));
    }

    [Fact]
    public async Task Days_are_judged_even_if_the_server_was_off_in_the_evening()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        SignUp(server, anna);
        FightNpc(anna);
        // The clock jumps over the evening and the next days, as if the server had been off.
        server.Clock.Advance(3 * Day);
        var prize = Read(server, static role => role.ArenaPrize);
        Assert.Equal(BattleState.None, States(server).Today);
        // Three days have passed, but she fought on one of them, so one daily prize is due.
        Assert.Equal(Arena.RulesOf(FirstGrade)!.DailyPrize, prize);
        // There were no fights yesterday or the day before.
        Assert.Equal((0, 0), Read(server, static role => (role.ArenaWonYesterday, role.ArenaWonBefore)));
        SignUp(server, anna);
        FightNpc(anna);
        server.Clock.Advance(Day);
        // The old prize comes by mail when a new one takes its place.
        Assert.Single(
            server.Loop.Ask(() =>
                Mails.Box(server.Player("Anna")).Where(static mail => mail.Title == "Letter_Arena").ToList()
            )
        );
        // This time the clock only jumps over the evening, as if the server had been back before the new day.
        Change(server, static role => role.ArenaPrize = 0);
        // With the waiting prize set to zero, whatever is found below must come from the coming
        // evaluation.
        SignUp(server, anna);
        FightNpc(anna);
        // From noon this leads to 0:30, after the evening's evaluation but before the new day, so
        // the state is Finished and not None.
        server.Clock.Advance(12 * Hour + Hour / 2);
        Assert.Equal(
            (BattleState.Finished, prize),
            (States(server).Today, Read(server, static role => role.ArenaPrize))
        );
        Assert.Null(anna.Refusal(ArenaOrders.CS_ARENA_GET_REWARD));
    }

    [Fact]
    public async Task Only_players_who_fought_but_won_too_little_lose_a_grade()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        void PlayDay(bool fights)
        {
            SignUp(server, anna);
            // Setting the counter stands for a fight that was lost: it counts as taking part but
            // brings neither a victory nor points.
            if (fights)
                Change(server, static role => role.ArenaTodayChallengeCount = 1);
            // A day from noon to noon covers both the evening's evaluation and the start of the
            // next day.
            server.Clock.Advance(Day);
        }
        Change(server, static role => (role.ArenaRegion, role.ArenaScore) = (SecondGrade, 300));
        PlayDay(fights: false);
        Assert.Equal((SecondGrade, 300), Read(server, static role => (role.ArenaRegion, role.ArenaScore)));
        PlayDay(fights: true);
        // She drops one grade, and her 300 points are cut to 99, which fits the lower grade.
        Assert.Equal((FirstGrade, 99), Read(server, static role => (role.ArenaRegion, role.ArenaScore)));
        // The first era has two grades only, so a good result can't lead higher.
        Change(server, static role =>
            (role.ArenaRegion, role.ArenaScore, role.ArenaTodayScore) = (SecondGrade, 5000, 500)
        );
        PlayDay(fights: true);
        Assert.Equal(SecondGrade, Read(server, static role => role.ArenaRegion));
    }

    [Fact]
    public async Task Cards_bring_lost_soldiers_back_a_few_times_for_points()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        SignUp(server, anna);
        var (card, own) = Choose(anna, ArenaOpponentKind.SoldierCard);
        // Positions count from 1, so the sum runs over 1 to MaxHeroes. A full army has 900
        // soldiers here.
        int Soldiers() =>
            server.Loop.Ask(() =>
                Enumerable.Range(1, ArmyRules.MaxHeroes).Sum(server.Player("Anna").Role.ArenaArmies[0].GetSoldiers)
            );
        // Only the first position is emptied; it holds 300 soldiers, so 600 remain.
        void Lose() => server.Loop.Ask(() => server.Player("Anna").Role.ArenaArmies[0].Soldiers1 = 0);
        Assert.Equal(
            "Arena_Full",
            anna.Refusal(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = card, Army = own })
        );
        Lose();
        Assert.Equal(
            "Arena_FewPoints",
            anna.Refusal(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = card, Army = own })
        );
        Change(server, static role => role.ArenaScorePoint = 100);
        for (var i = 0; i < 3; i++)
        {
            Lose();
            // The card is played like an opponent and keeps its number, so it can be used again
            // without a new list.
            anna.Ask(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = card, Army = own });
            // For a card, Points is the price and Soldiers the number who come back.
            var refill = new ArenaResult
            {
                Kind = ArenaOpponentKind.SoldierCard,
                Soldiers = 300,
                Points = 10,
            };
            Assert.Equal(refill, anna.Answer<ArenaResult>(SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO));
            Assert.Equal(900, Soldiers());
        }
        Lose();
        Assert.Equal(
            "BattleArenaPanel020", // "No more soldiers can join today."
            anna.Refusal(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = card, Army = own })
        );
        // Three cards at 10 points leave 70 of 100. The refused fourth one costs nothing and
        // brings nobody, so the army stays at 600.
        Assert.Equal((70, 600), (Read(server, static role => role.ArenaScorePoint), Soldiers()));
    }

    [Fact]
    public async Task Ranks_are_counted_from_the_player_and_end_at_both_ends()
    {
        await using var server = NewServer();
        // In the player's own grade, First is the distance of the first row from the player, so
        // rows before her have negative numbers. Rank is her own place, or -1 if she never signed
        // up.
        using var anna = TestClient.Settled(server);
        (int First, int Rank, int Rows) ListRanks(int grade, int first, int count)
        {
            anna.Ask(
                ArenaOrders.CS_ARENA_USER_RANK,
                new AskArenaRanking
                {
                    Grade = grade,
                    First = first,
                    Count = count,
                }
            );
            var ranking = anna.Answer<ArenaRanking>(SC_ARENA_USER.SC_ARENA_USER_RANK);
            return (ranking.First, ranking.Rank, ranking.Rows.Count);
        }
        var others = server.Loop.Ask(() => Arena.NpcsOf(FirstGrade).Count());
        // Anna has no points yet, so she stands behind the NPCs: with 12 of them she would be
        // 13th.
        var last = others + 1;
        // Players who never signed up see the list from its beginning.
        Assert.Equal((0, -1, others), ListRanks(OwnGrade, first: -20, count: 40));
        SignUp(server, anna);
        // The list can't begin before the best player, so the first row is moved from -20 to
        // -others. With 12 NPCs, that is -12 and 13 rows, Anna's included.
        Assert.Equal((-others, last, last), ListRanks(OwnGrade, first: -20, count: 40));
        Assert.Equal((-2, last, 2), ListRanks(OwnGrade, first: -2, count: 2));
        Assert.Equal((0, last, 10), ListRanks(SecondGrade, first: 0, count: 10));
        // The largest numbers must not overflow when they are added up: the list is just empty.
        // The first row's number is replaced by 0 because the test leaves it open.
        Assert.Equal((0, last, 0), ListRanks(OwnGrade, first: int.MaxValue, count: int.MaxValue) with { First = 0 });
    }
}
