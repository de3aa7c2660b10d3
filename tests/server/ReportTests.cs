using Common;
using Server.Features;
using Server.World;

/// <summary>Tests of the reports that players get about their battles.</summary>
public sealed class ReportTests
{
    const int List = 1;
    const int Detail = 2;
    const int Keep = 4;
    const int Series = 5;
    const int Mine = 0;
    const int Alliance = 1;
    const int Kept = 2;

    static Player Named(LocalServer server, string name) => server.World.PlayerNamed(name)!;

    static IReadOnlyList<object> Ask(TestClient client, params object[] what)
    {
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, what);
        return client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT);
    }

    /// <summary>
    /// The same field can hold a name that a player gave, which isn't translated. So the land's name must be a text
    /// key.
    /// </summary>
    [Fact]
    public void Field_names_are_translated_for_each_reader() =>
        Assert.All(GameTables.Get("ResourcesBlock").Rows, static field =>
            Assert.True(PlayerNames.IsKey(BattlePrize.Field((1, 1), field).Name))
        );

    [Fact]
    public async Task Each_report_tells_the_merit_of_its_own_fight()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        server.Loop.Ask(() =>
        {
            var player = Named(server, "Anna");
            var lord = Named(server, "Bert");
            var npc = GameTables.Get("npc_army_conf").Rows[0];
            foreach (var hero in player.Own(Schema.HeroOwner))
                (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (9000f, 9000f, 100);
            // Both opponents are created before the first fight, so each must count its own merits.
            List<Opponent> armies =
            [
                .. ((int[])[5, 7]).Select(merit => new Opponent(
                    BattleSide.Of(lord, Armies.Led(lord).Single()),
                    Battles.ArmyOf(npc),
                    lord,
                    _ => lord.Thing["ExploitTotal"] = lord.Thing.Long("ExploitTotal") + merit
                )),
            ];
            var prize = new BattlePrize(1, 5, 6, 255, 1, "");
            Assert.Equal(
                Outcome.Won,
                new Encounter(server, player, Armies.Led(player).Single(), prize).Fight(armies, () => prize)
            );
            Assert.Contains(
                "#28,1,7#",
                BattleReports.StoryOf(lord, BattleReports.Of(lord)[^1].Text("battle uid"))!.Text("actions")
            );
            return true;
        });
    }

    [Theory]
    [InlineData(0, BattlePrize.GoesOn)]
    [InlineData(3, 0)]
    public async Task Only_the_last_drawn_round_reports_that_the_place_was_not_taken(int before, int told)
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var anna = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var player = Named(server, "Anna");
            var prize = new BattlePrize(1, 5, 6, 255, 1, "");
            // Nobody can hurt the other side, so the fight ends undecided.
            foreach (var hero in player.Own(Schema.HeroOwner))
                (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (0f, 90_000f, 100);
            var army = Armies.Led(player).Single();
            Garrisons.Add(player, army, (5, 6), Garrisons.Fights, Server.Holdings.March.Fight)["draws"] = before;
            var other = new Opponent(
                BattleSide.Of(player, army),
                Battles.ArmyOf(player, army, isDefender: true),
                null,
                static _ => { }
            );
            Assert.Equal(Outcome.Drawn, new Encounter(server, player, army, prize).Fight([other], () => prize));
            Assert.Equal(told, BattleReports.Of(player).Single().Int("occupy result"));
            return true;
        });
    }

    [Fact]
    public async Task The_fights_of_a_march_are_one_report_that_friends_can_keep()
    {
        const int guards = 3;
        const int itemLength = 12;
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        string March() =>
            server.Loop.Ask(() =>
            {
                var player = Named(server, "Anna");
                var npc = GameTables.Get("npc_army_conf").Rows[0];
                foreach (var hero in player.Own(Schema.HeroOwner))
                    (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (9000f, 9000f, 100);
                var others = Enumerable
                    .Repeat(0, guards)
                    .Select(_ => Opponent.Guard(npc, Named(server, "Bert")))
                    .ToList();
                var prize = new BattlePrize(1, 5, 6, 255, 1, "");
                Assert.Equal(
                    Outcome.Won,
                    new Encounter(server, player, Armies.Led(player).Single(), prize).Fight(others, () =>
                        prize with
                        {
                            Taken = 1,
                        }
                    )
                );
                foreach (var name in (string[])["Anna", "Bert"])
                {
                    var report = BattleReports.Of(Named(server, name))[^1];
                    // Only the report of the land's owner says that guards fought, and that none of the owner's
                    // soldiers did.
                    const int guarded = 33;
                    Assert.Equal(
                        (guards, 1, name == "Bert" ? "1" : "0"),
                        (
                            report.Int("sub items"),
                            report.Int("occupy result"),
                            report.Text("report text").Split('|')[guarded]
                        )
                    );
                }
                return BattleReports.Of(player)[^1].Text("battle uid");
            });

        var uid = March();
        var series = Ask(anna, Series, Mine, uid);
        Assert.Equal([7, guards - 1, uid], series.Take(3));
        Assert.Equal(3 + (guards - 1) * itemLength, series.Count);
        // The latest fight comes first, and each one can be watched.
        var second = (string)series[4];
        var first = (string)series[4 + itemLength];
        Assert.True(int.Parse(second.AsSpan(1)) > int.Parse(first.AsSpan(1)));
        Assert.Equal(first, Ask(anna, Detail, Mine, first)[5]);
        // Reading the report also removes its mark as new.
        int Unread() => server.Loop.Ask(() => Named(server, "Anna").Thing.Int("BattleReportUnreadNums"));
        Assert.Equal(1, Unread());
        Ask(anna, Detail, Mine, uid);
        Assert.Equal(0, Unread());

        using var carl = TestClient.Settled(server, "Carl");
        Assert.Equal(
            "UIBattleReport_Unknown",
            carl.Refusal(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, uid, Alliance)
        );
        server.Loop.Ask(() =>
            Named(server, "Carl").Thing["GuildName"] = Named(server, "Anna").Thing["GuildName"] = "Oaks"
        );
        Assert.Equal([3, uid], Ask(carl, Keep, uid, Alliance));
        // Reports about Anna's challenges are not shown to Carl.
        server.Loop.Ask(() =>
        {
            var player = Named(server, "Anna");
            var npc = GameTables.Get("npc_army_conf").Rows[0];
            var army = Armies.Led(player).Single();
            BattleReports.Tell(
                player,
                true,
                "B999999",
                1,
                server.Clock.Now + 1,
                BattlePrize.Drill(army, 1, 4),
                BattleSide.Of(player, army),
                BattleSide.Of(npc),
                Battles.Fight(Battles.ArmyOf(player, army), Battles.ArmyOf(npc), 1)
            );
            return true;
        });
        // In Carl's list of the alliance's reports, the star shows that he has kept this one.
        const int collected = 4 + 7;
        Assert.Equal((uid, 1), (Ask(carl, List, Alliance, 0, 0, 1)[5], Ask(carl, List, Alliance, 0, 0, 1)[collected]));

        // Old reports are deleted after many others, together with their battles.
        const int most = 50;
        for (var i = 0; i < most; i++)
            March();
        Assert.Equal(
            (most, most * guards),
            server.Loop.Ask(() =>
                (BattleReports.Of(Named(server, "Anna")).Count, Named(server, "Anna").Own(BattleReports.Battle).Count())
            )
        );
        Assert.Equal(
            "UIBattleReport_Unknown",
            anna.Refusal(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, Mine, uid)
        );
        Assert.Equal((1, uid), (Ask(carl, List, Kept, 0, 0, most)[3], Ask(carl, List, Kept, 0, 0, most)[5]));
        Assert.Equal(first, Ask(carl, Detail, Kept, first)[5]);
        // A report that is no longer kept can be kept again until the player has left the list.
        foreach (var answer in (int[])[4, 3, 4])
            Assert.Equal([answer, uid], Ask(carl, Keep, uid, Kept));
        Assert.Equal(0, Ask(carl, List, Kept, 0, 0, most)[3]);
        server.Loop.Ask(() =>
        {
            BattleReports.PrepareKept(Named(server, "Carl"));
            return true;
        });
        Assert.Equal(0, server.Loop.Ask(() => Named(server, "Carl").Own(BattleReports.Battle).Count()));
    }
}
