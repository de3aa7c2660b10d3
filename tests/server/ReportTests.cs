using Server.Features;
using Server.World;

/// <summary>Tests of the reports that players get about their battles.</summary>
public sealed class ReportTests
{
    /// <summary>The field for which the armies fight in all battles of these tests.</summary>
    static readonly BattlePrize field = new(
        BattleType.BT_GRID,
        X: 5,
        Y: 6,
        CityType.CONF_CITY_TYPE_BLOCK,
        Level: 1,
        Name: ""
    );

    static ReportList List(TestClient client, ReportSource source, int count)
    {
        client.Ask(
            CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS,
            new AskReports
            {
                Source = source,
                Filter = AttackType.All,
                First = 0,
                Count = count,
            }
        );
        return client.Answer<ReportList>(SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS);
    }

    /// <summary>Asks the server for a report, and returns the id of the battle in its answer.</summary>
    static string Read(TestClient client, ReportSource source, string battle)
    {
        client.Ask(
            CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO,
            new AskBattle { Source = source, Battle = battle }
        );
        return client.Answer<BattleDetail>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO).Battle;
    }

    /// <summary>Marks a report to be kept, or removes that mark. Returns the server's answer.</summary>
    static (SCSubMsgReport, string) Keep(TestClient client, string battle, ReportSource source)
    {
        client.Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, new KeepReport { Battle = battle, Source = source });
        var values = client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT);
        return ((SCSubMsgReport)(int)values[0], (string)values[1]);
    }

    /// <summary>
    /// A report names the place of a battle by a text key, or by a name that a player has chosen, which isn't
    /// translated. Land without a chosen name must therefore have a text key.
    /// </summary>
    [Fact]
    public void Field_names_are_translated_for_each_reader() =>
        Assert.All(GameTables.Get<ResourcesBlockConfig>().Rows, static row =>
            Assert.True(PlayerNames.IsKey(BattlePrize.Field((1, 1), row).Name))
        );

    [Fact]
    public async Task Each_report_tells_the_merit_of_its_own_fight()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        server.Arm("Anna", soldiers: 100, strength: 9000);
        server.Loop.Ask(() =>
        {
            var player = server.Player("Anna");
            var lord = server.Player("Bert");
            var npc = GameTables.Get<NpcArmyConf>().Rows[0];
            // Both opponents are created before the first fight, so each must add its own exploit.
            List<Opponent> armies =
            [
                .. (new int[] { 5, 7 }).Select(merit => new Opponent(
                    BattleSide.Of(lord, Armies.Led(lord).Single()),
                    Battles.WriteArmy(npc),
                    lord,
                    _ => lord.Role.ExploitTotal += merit
                )),
            ];
            Assert.Equal(
                Outcome.Won,
                new Encounter(server, player, Armies.Led(player).Single(), field).Fight(armies, () => field)
            );
            Assert.Contains(
                $"#{ReportRecord.Exploit:D},{ShowAttack.Defend:D},7#",
                BattleReports.SavedBattleOf(lord, BattleReports.Of(lord)[^1].BattleUid)!.Actions
            );
        });
    }

    [Theory]
    [InlineData(0, AttackResult.BATTLE_REPORT_GOES_ON)]
    [InlineData(3, AttackResult.BATTLE_REPORT_NO_OCCUPY)]
    public async Task Only_the_last_drawn_round_reports_that_the_place_was_not_taken(
        int earlierDraws,
        AttackResult told
    )
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var player = server.Player("Anna");
            // Neither side can hurt the other, so the fight ends undecided.
            foreach (var hero in player.Own<Hero>())
            {
                hero.Atk = 0f;
                hero.Def = 90_000f;
                hero.SoldierCount = 100;
            }
            var army = Armies.Led(player).Single();
            StandingArmies.Add(player, army, (field.X, field.Y), MarchType.PURPOSE_TYPE_FIGHT).Draws = earlierDraws;
            var other = new Opponent(
                BattleSide.Of(player, army),
                Battles.WriteArmy(player, army, isDefender: true),
                null,
                static _ => { }
            );
            Assert.Equal(Outcome.Drawn, new Encounter(server, player, army, field).Fight([other], () => field));
            Assert.Equal(told, BattleReports.Of(player).Single().OccupyResult);
        });
    }

    /// <summary>The number of guards whom Anna's army beats on a march.</summary>
    const int Guards = 3;

    /// <summary>
    /// Lets Anna's army beat the guards of Bert's land, one after the other. Returns the id of the last battle.
    /// </summary>
    static string BeatGuards(LocalServer server)
    {
        server.Arm("Anna", soldiers: 100, strength: 9000);
        return server.Loop.Ask(() =>
        {
            var player = server.Player("Anna");
            var guard = GameTables.Get<NpcArmyConf>().Rows[0];
            List<Opponent> guards =
            [
                .. Enumerable.Range(0, Guards).Select(_ => Opponent.Guard(guard, server.Player("Bert"))),
            ];
            var march = new Encounter(server, player, Armies.Led(player).Single(), field);
            var taken = field with { AttackResult = AttackResult.BATTLE_REPORT_IS_OCCUPY };
            Assert.Equal(Outcome.Won, march.Fight(guards, () => taken));
            return BattleReports.Of(player)[^1].BattleUid;
        });
    }

    static EarlierFights AskEarlierFights(TestClient client, string battle)
    {
        client.Ask(
            CSSubMsgReport.CS_SUB_MSG_SET_REPORT_OVERLAY,
            new AskEarlierFights { Source = ReportSource.Personal, Battle = battle }
        );
        return client.Answer<EarlierFights>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_OVERLAY);
    }

    [Fact]
    public async Task The_fights_of_a_march_are_one_report()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var uid = BeatGuards(server);
        // Only the report of the land's owner says that guards fought, and that none of the owner's soldiers did.
        foreach (var (name, isNpc) in new[] { ("Anna", "0"), ("Bert", "1") })
        {
            var report = server.Loop.Ask(() => BattleReports.Of(server.Player(name)).Single());
            Assert.Equal(
                (Guards, AttackResult.BATTLE_REPORT_IS_OCCUPY, isNpc),
                (
                    report.SubItems,
                    report.OccupyResult,
                    report.ReportText.Split(BattleReportText.Separator)[(int)ReportBattleField.IsNpc]
                )
            );
        }

        // The latest of the earlier fights comes first, and each one can be watched.
        var series = AskEarlierFights(anna, uid);
        Assert.Equal((Guards - 1, uid, Guards - 1), (series.Count, series.LastBattle, series.Reports.Count));
        var second = series.Reports[0].Battle;
        var first = series.Reports[1].Battle;
        Assert.True(int.Parse(second.AsSpan(1)) > int.Parse(first.AsSpan(1)));
        Assert.Equal(first, Read(anna, ReportSource.Personal, first));

        // Only reading the whole report removes its mark as new.
        Assert.Equal(1, CountUnread());
        Read(anna, ReportSource.Personal, uid);
        Assert.Equal(0, CountUnread());

        int CountUnread() => server.Loop.Ask(() => server.Player("Anna").Role.BattleReportUnreadNums);
    }

    [Fact]
    public async Task Allies_see_each_others_reports_except_for_challenges_and_can_keep_them()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        var uid = BeatGuards(server);
        Assert.Equal(
            "UIBattleReport_Unknown",
            carl.Refusal(
                CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT,
                new KeepReport { Battle = uid, Source = ReportSource.Alliance }
            )
        );
        server.Loop.Ask(() => server.FoundAlliance("Oaks", "Anna", "Carl"));
        Assert.Equal((SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT, uid), Keep(carl, uid, ReportSource.Alliance));
        server.Loop.Ask(() => ReportChallenge(server.Player("Anna")));
        // The latest report of Anna's that Carl sees isn't the one about the challenge. It has the mark of a kept one.
        var ofAnna = List(carl, ReportSource.Alliance, count: 1).AllianceReports.Single().Report;
        Assert.Equal((uid, true), (ofAnna.Battle, ofAnna.IsKept));

        void ReportChallenge(Player player)
        {
            var guard = GameTables.Get<NpcArmyConf>().Rows[0];
            var army = Armies.Led(player).Single();
            BattleReports.AddReport(
                player,
                isAttacker: true,
                new(
                    "B999999",
                    Seed: 1,
                    BattlePrize.Challenge(army, new(Guard: 1, ChallengeType.CHALLENGE_FORMATION_NEW, Stage: 0)),
                    BattleSide.Of(player, army),
                    BattleSide.Of(guard),
                    Battles.Fight(Battles.WriteArmy(player, army), Battles.WriteArmy(guard), seed: 1)
                ),
                server.Clock.Now + 1
            );
        }
    }

    [Fact]
    public async Task Old_reports_are_deleted_with_their_battles_unless_somebody_keeps_them()
    {
        const int maxReports = 50;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        server.Loop.Ask(() => server.FoundAlliance("Oaks", "Anna", "Carl"));
        var uid = BeatGuards(server);
        var first = AskEarlierFights(anna, uid).Reports[^1].Battle;
        Keep(carl, uid, ReportSource.Alliance);
        for (var i = 0; i < maxReports; i++)
            BeatGuards(server);
        Assert.Equal(
            (maxReports, maxReports * Guards),
            server.Loop.Ask(() =>
                (BattleReports.Of(server.Player("Anna")).Count, server.Player("Anna").Own<SavedBattle>().Count())
            )
        );
        Assert.Equal(
            "UIBattleReport_Unknown",
            anna.Refusal(
                CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO,
                new AskBattle { Source = ReportSource.Personal, Battle = uid }
            )
        );
        Assert.Equal(uid, List(carl, ReportSource.Kept, maxReports).Reports.Single().Battle);
        Assert.Equal(first, Read(carl, ReportSource.Kept, first));

        // A player who removes the mark from a kept report can set it again, until they have left the list.
        foreach (
            var answer in new SCSubMsgReport[]
            {
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT,
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT,
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT,
            }
        )
            Assert.Equal((answer, uid), Keep(carl, uid, ReportSource.Kept));
        Assert.Empty(List(carl, ReportSource.Kept, maxReports).Reports);
        server.Loop.Ask(() => BattleReports.PrepareKept(server.Player("Carl")));
        Assert.Equal(0, server.Loop.Ask(() => server.Player("Carl").Own<SavedBattle>().Count()));
    }
}
