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
    const long Start = 1_700_000_000;

    static Player Anna(LocalServer server) => server.World.PlayerNamed("Anna")!;

    static Thing City(LocalServer server) => Anna(server).Own(Schema.CityOwner).Single();

    static int State(LocalServer server) =>
        server.Loop.Ask(() => City(server).Table("UnlockAreaRec").RowBy("region id", Region)!.Int("region state"));

    static string Army(LocalServer server) => server.Loop.Ask(() => Armies.Led(Anna(server)).Single().Uid);

    /// <summary>Raises the castle to the level at which the guard can be attacked.</summary>
    static void RaiseCastle(LocalServer server, TestClient client, string city)
    {
        const int castle = 1;
        const int storage = 14;
        const int farm = 51;
        foreach (var (type, plot) in ((int, int)[])[(castle, 1), (storage, 3), (farm, 6), (castle, 1)])
        {
            Assert.Null(client.Refusal(BuildOperteType.Build, TestOrders.Building(type, plot, city)));
            server.Clock.Advance(3600);
        }
    }

    [Fact]
    public async Task The_first_army_beats_the_guard_and_the_land_stays_free()
    {
        var folder = Directory.CreateTempSubdirectory("ordovan").FullName;
        await using (var server = new LocalServer(new() { StandingTime = Start, Folder = folder }))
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
                Anna(server).Thing.Table("player_capital_rec").RowBy("currency type", 1)!.Long("value")
            );
            client.Ask(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, TestOrders.AttackRegion(Region, Army(server), city));
            Assert.Equal([1], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_AREA_UNLOCK));
            Assert.Equal(
                "UIUnLockRegion_Underway",
                client.Refusal(
                    CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                    TestOrders.AttackRegion(Region, Army(server), city)
                )
            );
            server.Clock.Advance(6);
            var fight = client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_INNER_FIGHT);
            Assert.Equal(new WideText("501"), fight[4]);
            // The region only becomes free after the player has seen the battle.
            Assert.Equal(Guarded, State(server));
            Assert.Equal(
                "UIUnLockRegion_Underway",
                client.Refusal(
                    CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                    TestOrders.AttackRegion(Region, Army(server), city)
                )
            );
            client.Ask(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, fight[1]);
            var gain = client.Answer<PrestigeGain>(ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE);
            Assert.Equal(
                (ExpSouce.PRESTIGE_UNLOCK_GRID, 501, 50, city),
                (gain.Source, gain.YOrPlace, gain.Amount, gain.City)
            );
            Assert.Equal([501], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID));
            Assert.Equal(Free, State(server));
            Assert.Equal(1, Unread(server));
            client.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, 0, fight[1]);
            var story = client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT);
            Assert.Equal(fight[1], story[5]);
            var seed = uint.Parse(((string)fight[1]).AsSpan(1));
            Assert.Equal(story[4], Battles.Fight((string)story[2], (string)story[3], seed).Text);
            AssertMarks(server, client, (string)fight[1]);
            // Readers must see the guard's name in their own language, so the shared report contains its text key.
            using var talker = new TestTalker(server, client);
            talker.Say(ChatTypeData.CHATROOMTYPE_REGION, $"\u0003BattleHead_{{\"BattleUID\":\"{fight[1]}\"}}");
            Assert.Contains("\"Defend\":\"_CityGuard1\"", talker.Hears());
            Assert.Equal(
                copper + Rewards.Of(501).Single(static drop => drop.Id == "Copper").Count,
                server.Loop.Ask(() =>
                    Anna(server).Thing.Table("player_capital_rec").RowBy("currency type", 1)!.Long("value")
                )
            );
        }
        await using (var server = new LocalServer(new() { StandingTime = Start + 20_000, Folder = folder }))
        {
            Assert.Equal(Free, State(server));
            server.Loop.Ask(() =>
            {
                Assert.Equal(
                    Embassy,
                    City(server).Table("BuildingIndexRec").RowBy("chunk id", FreePlot)!.Int("building type")
                );
                Assert.Empty(City(server).Table("UnlockLineRec").Rows);
                Assert.Equal(
                    (0, 5),
                    (Armies.Led(Anna(server)).Single().Int("IsOnUnlock"), Bag.Count(Anna(server), "Exp1002"))
                );
            });
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Otherwise players could give up a city and found it again, to be rewarded for the same guards without end.
    /// </summary>
    [Fact]
    public async Task Land_that_was_won_is_free_in_the_next_city_too()
    {
        var town = new Landmark(2000, 310, 1, 1, "CityHead1#CityTail1");
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                StandingTime = Start,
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
            var anna = Anna(server);
            Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
            var branch = Cities.TurnIntoBranch(server, anna, anna.Thing.Table(Cities.Outposts).Rows.Single());
            Assert.Equal(Guarded, StateIn(branch));
            Cities.MakeMain(anna, branch);
            Cities.TurnIntoOutpost(server, anna, Cities.Of(anna).Single(city => city != branch));
            var again = Cities.TurnIntoBranch(server, anna, anna.Thing.Table(Cities.Outposts).Rows.Single());
            Assert.Equal((Free, Guarded), (StateIn(again), StateIn(branch)));
            Assert.Equal(
                Embassy,
                anna.City(again.Text("city uid"))!
                    .Table("BuildingIndexRec")
                    .RowBy("chunk id", FreePlot)!
                    .Int("building type")
            );

            int StateIn(Row city) =>
                anna.City(city.Text("city uid"))!
                    .Table("UnlockAreaRec")
                    .RowBy("region id", Region)!
                    .Int("region state");
        });
    }

    static int Unread(LocalServer server) => server.Loop.Ask(() => Anna(server).Thing.Int("BattleReportUnreadNums"));

    /// <summary>
    /// Checks that a report is new until it is read, can be kept, and can be read by others after it was shared.
    /// </summary>
    static void AssertMarks(LocalServer server, TestClient client, string uid)
    {
        const int shared = 3;
        Assert.Equal(0, Unread(server));
        client.Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL);
        Assert.Equal([5], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT));
        foreach (var answer in (int[])[3, 4])
        {
            client.Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, uid, 0);
            Assert.Equal([answer, uid], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT));
        }
        Assert.Equal("UIBattleReport_Unknown", client.Refusal(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, "R0", 0));
        using var bert = TestClient.Settled(server, "Bert");
        Assert.Equal(
            "UIBattleReport_Unknown",
            bert.Refusal(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, 0, uid)
        );
        var anna = server.Loop.Ask(() => Anna(server).Uid);
        Assert.Equal(
            "UIBattleReport_Unknown",
            bert.Refusal(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared, uid, anna)
        );
        server.Loop.Ask(() => Anna(server).Own("battle").Single()["shared"] = 1);
        bert.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared, uid, anna);
        var report = bert.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT);
        Assert.Equal((6, uid, 17), (report[0], report[2], report.Count));

        // Members of the same alliance can see the report without having it shared.
        const int alliance = 1;
        const int all = 0;
        object[] Listed()
        {
            bert.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS, alliance, all, 0, 50);
            return [.. bert.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT)];
        }
        Assert.Equal([1, alliance, all, 0], Listed());
        server.Loop.Ask(() =>
        {
            foreach (var player in server.World.Players)
                player.Thing["GuildName"] = "Oaks";
        });
        Assert.Equal((1, uid, new WideText("Anna")), (Listed()[3], Listed()[5], Listed()[^1]));
    }

    /// <summary>The mines are behind the guards, and a city can't grow without them.</summary>
    [Fact]
    public async Task The_first_army_can_beat_each_guard_of_the_city()
    {
        await using var server = new LocalServer(new() { StandingTime = Start });
        using var client = TestClient.Settled(server);
        var army = server.Loop.Ask(() => Battles.ArmyOf(Anna(server), Armies.Led(Anna(server)).Single()));
        foreach (var guard in GameTables.Get("AreaUnlockArmy").Rows)
        {
            var defender = Battles.ArmyOf(GameTables.Get("npc_army_conf").Find("ID", guard["ArmyID"])!);
            for (uint seed = 1; seed <= 10; seed++)
                Assert.True(Battles.Fight(army, defender, seed).Won, $"guard {guard["ArmyID"]} wins, seed {seed}");
        }
    }

    [Fact]
    public async Task A_beaten_army_comes_home_and_may_try_again()
    {
        await using var server = new LocalServer(new() { StandingTime = Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        RaiseCastle(server, client, city);
        server.Loop.Ask(() =>
        {
            foreach (var hero in Anna(server).Own(Schema.HeroOwner))
                hero["SoldierCount"] = 5;
        });
        for (var time = 0; time < 2; time++)
        {
            client.Ask(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, TestOrders.AttackRegion(Region, Army(server), city));
            Assert.Equal([1], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_AREA_UNLOCK));
            server.Clock.Advance(10);
            Assert.Equal(
                2,
                server.Loop.Ask(() => Anna(server).Thing.Table("ReportPersonallyRec").Rows[^1].Int("result"))
            );
            Assert.Equal(Guarded, State(server));
        }
    }
}
