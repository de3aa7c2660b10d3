using Common;
using Server;
using Server.Holdings;
using Server.World;
using TestKit;

/// <summary>Tests of a guarded region of the city, from the first look at it to the first building there.</summary>
public sealed class RegionTests
{
    const int Region = 2;
    const int FreePlot = 18;
    const int Embassy = 7;
    const int Guarded = 1;
    const int Free = 2;

    static City City(LocalServer server) => server.Player("Anna").Own<City>().Single();

    static int State(LocalServer server) =>
        server.Loop.Ask(() => (int)City(server).Regions.Find(region => region.RegionId == Region)!.RegionState);

    static string Army(LocalServer server) => server.Loop.Ask(() => Armies.Led(server.Player("Anna")).Single().Uid);

    /// <summary>Raises the castle to the level at which the guard can be attacked.</summary>
    static void RaiseCastle(LocalServer server, TestClient client, string city)
    {
        const int castle = 1;
        const int storage = 14;
        const int farm = 51;
        foreach (var (type, plot) in new (int, int)[] { (castle, 1), (storage, 3), (farm, 6), (castle, 1) })
        {
            Assert.Null(client.Refusal(BuildOperteType.Build, TestOrders.Building(type, plot, city)));
            server.Clock.Advance(3600);
        }
    }

    [Fact]
    public async Task The_first_army_beats_the_guard_and_the_land_stays_free()
    {
        var folder = Directory.CreateTempSubdirectory("ordovan").FullName;
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder }))
        {
            using var client = TestClient.Settled(server);
            var city = client.City;
            client.Ask(CitySyncOrders.Whole, city);
            Assert.Equal(
                "UIUnLockRegion_Castle",
                client.Refusal(
                    CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                    TestOrders.AttackRegion(Region, Army(server), city)
                )
            );
            RaiseCastle(server, client, city);
            Assert.Equal(Guarded, State(server));
            Assert.Equal(
                "UIUnLockRegion_ArmyBusy",
                client.Refusal(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, TestOrders.AttackRegion(Region, "A999", city))
            );

            var copper = server.Loop.Ask(() =>
                server.Player("Anna").Role.Currencies.Find(currency => currency.CurrencyType == 1)!.Value
            );
            client.Ask(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, TestOrders.AttackRegion(Region, Army(server), city));
            client.Answer(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_ARMY_BEGIN_SUC);
            Assert.Equal(
                "UIUnLockRegion_Underway",
                client.Refusal(
                    CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                    TestOrders.AttackRegion(Region, Army(server), city)
                )
            );
            server.Clock.Advance(6);
            var fight = client.Answer<FightToWatch>(S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO);
            Assert.Equal("501", fight.Opponent);
            // The region only becomes free after the player has seen the battle.
            Assert.Equal(Guarded, State(server));
            Assert.Equal(
                "UIUnLockRegion_Underway",
                client.Refusal(
                    CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                    TestOrders.AttackRegion(Region, Army(server), city)
                )
            );
            client.Ask(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, fight.Battle);
            var gain = client.Answer<PrestigeGain>(ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE);
            Assert.Equal(
                (ExpSouce.PRESTIGE_UNLOCK_GRID, 501, 50, city),
                (gain.Source, gain.YOrPlace, gain.Amount, gain.City)
            );
            Assert.Equal([501], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID));
            Assert.Equal(Free, State(server));
            Assert.Equal(1, Unread(server));
            var ownBattle = new AskBattle { Source = ReportSource.Personal, Battle = fight.Battle };
            client.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, ownBattle);
            var detail = client.Answer<BattleDetail>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO);
            Assert.Equal(fight.Battle, detail.Battle);
            // The number in the battle's id is the seed with which clients calculate the same battle.
            var seed = uint.Parse(fight.Battle.AsSpan(1));
            var recording = detail.Recording;
            Assert.Equal(recording.Result, Battles.Fight(recording.Attacker, recording.Defender, seed).Text);
            AssertMarks(server, client, fight.Battle);
            // Readers must see the guard's name in their own language, so the shared report contains its text key.
            using var talker = new TestTalker(server, client);
            talker.Say(ChatTypeData.CHATROOMTYPE_REGION, $"\u0003BattleHead_{{\"BattleUID\":\"{fight.Battle}\"}}");
            Assert.Contains("\"Defend\":\"_CityGuard1\"", talker.NextLine());
            Assert.Equal(
                copper + Rewards.Of(501).Single(static drop => drop.Id == "Copper").Count,
                server.Loop.Ask(() =>
                    server.Player("Anna").Role.Currencies.Find(currency => currency.CurrencyType == 1)!.Value
                )
            );
        }
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start + 20_000, Folder = folder }))
        {
            Assert.Equal(Free, State(server));
            server.Loop.Ask(() =>
            {
                Assert.Equal(
                    Embassy,
                    (int)City(server).Buildings.Find(building => building.ChunkId == FreePlot)!.BuildingType
                );
                Assert.Empty(City(server).RegionArmies);
                Assert.Equal(
                    (false, 5),
                    (Armies.Led(server.Player("Anna")).Single().IsOnUnlock, Bag.Count(server.Player("Anna"), "Exp1002"))
                );
            });
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// If the land were guarded again, players could give up a city and found it anew, to be rewarded for the same
    /// guards without end.
    /// </summary>
    [Fact]
    public async Task Land_that_was_won_is_free_in_the_next_city_too()
    {
        var town = new Landmark(2000, 310, 1, 1, "CityHead1#CityTail1");
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        RaiseCastle(server, client, client.City);
        Assert.Null(
            client.Refusal(
                CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                TestOrders.AttackRegion(Region, Army(server), client.City)
            )
        );
        server.Clock.Advance(10);
        server.Clock.Advance(60);
        Assert.Equal(Free, State(server));
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
            var branch = Cities.TurnIntoBranch(server, anna, anna.Role.ExtraCities.Single());
            Assert.Equal(Guarded, StateIn(branch));
            Cities.MakeMain(anna, branch);
            Cities.TurnIntoOutpost(server, anna, Cities.Of(anna).Single(city => city != branch));
            var again = Cities.TurnIntoBranch(server, anna, anna.Role.ExtraCities.Single());
            Assert.Equal((Free, Guarded), (StateIn(again), StateIn(branch)));
            Assert.Equal(
                Embassy,
                (int)anna.City(again.CityUid)!.Buildings.Find(building => building.ChunkId == FreePlot)!.BuildingType
            );

            int StateIn(CityRow city) =>
                (int)anna.City(city.CityUid)!.Regions.Find(region => region.RegionId == Region)!.RegionState;
        });
    }

    static int Unread(LocalServer server) => server.Loop.Ask(() => server.Player("Anna").Role.BattleReportUnreadNums);

    /// <summary>
    /// Checks the marks of a report: whether the player has read it, wants to keep it, and has shared it with others.
    /// </summary>
    static void AssertMarks(LocalServer server, TestClient client, string uid)
    {
        Assert.Equal(0, Unread(server));
        client.Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL);
        client.Answer(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_ALL_READ);
        foreach (
            var answer in new SCSubMsgReport[]
            {
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT,
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT,
            }
        )
        {
            client.Ask(
                CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT,
                new KeepReport { Battle = uid, Source = (ReportSource)0 }
            );
            Assert.Equal([uid], client.Answer(answer));
        }
        Assert.Equal(
            "UIBattleReport_Unknown",
            client.Refusal(
                CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT,
                new KeepReport { Battle = "R0", Source = (ReportSource)0 }
            )
        );
        using var bert = TestClient.Settled(server, "Bert");
        Assert.Equal(
            "UIBattleReport_Unknown",
            bert.Refusal(
                CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO,
                new AskBattle { Source = ReportSource.Personal, Battle = uid }
            )
        );
        var shared = new AskBattle
        {
            Source = ReportSource.Chat,
            Battle = uid,
            Sharer = server.Loop.Ask(() => server.Player("Anna").Uid),
        };
        Assert.Equal(
            "UIBattleReport_Unknown",
            bert.Refusal(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared)
        );
        server.Loop.Ask(() => server.Player("Anna").Own<SavedBattle>().Single().Shared = true);
        bert.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared);
        Assert.Equal(uid, bert.Answer<SharedBattle>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT).Report.Battle);

        // Members of the same alliance can see the report without having it shared.
        Assert.Empty(ReportsOfAlliance());
        server.Loop.Ask(() =>
        {
            foreach (var player in server.World.Players)
                player.Role.GuildName = "Oaks";
        });
        var report = ReportsOfAlliance().Single();
        Assert.Equal((uid, "Anna"), (report.Report.Battle, report.Member));

        List<AllianceReport> ReportsOfAlliance()
        {
            bert.Ask(
                CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS,
                new AskReports
                {
                    Source = ReportSource.Alliance,
                    Filter = ReportFilter.All,
                    First = 0,
                    Count = 50,
                }
            );
            return bert.Answer<ReportList>(SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS).AllianceReports;
        }
    }

    /// <summary>The mines are behind the guards, and a city can't grow without them.</summary>
    [Fact]
    public async Task The_first_army_can_beat_each_guard_of_the_city()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var army = server.Loop.Ask(() =>
            Battles.ArmyOf(server.Player("Anna"), Armies.Led(server.Player("Anna")).Single())
        );
        foreach (var guard in GameTables.Get<AreaUnlockArmyConfig>().Rows)
        {
            var defender = Battles.ArmyOf(GameTables.Get<NpcArmyConf>().Find(guard["ArmyID"])!);
            for (uint seed = 1; seed <= 10; seed++)
                Assert.True(Battles.Fight(army, defender, seed).Won, $"guard {guard["ArmyID"]} wins, seed {seed}");
        }
    }

    [Fact]
    public async Task A_beaten_army_comes_home_and_may_try_again()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        RaiseCastle(server, client, city);
        server.Loop.Ask(() =>
        {
            foreach (var hero in server.Player("Anna").Own<Hero>())
                hero.SoldierCount = 5;
        });
        for (var time = 0; time < 2; time++)
        {
            client.Ask(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, TestOrders.AttackRegion(Region, Army(server), city));
            client.Answer(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_ARMY_BEGIN_SUC);
            server.Clock.Advance(10);
            Assert.Equal(2, server.Loop.Ask(() => (int)server.Player("Anna").Role.Reports[^1].Result));
            Assert.Equal(Guarded, State(server));
        }
    }
}
