/*
 * Follows a region from guarded to free, and the reports that the battle for it leaves behind.
 * Most tests start with BeatGuard, which raises the castle, sends the army and returns the won
 * battle. Winning alone doesn't free the region: Watch must then send the battle's id, after which
 * the server gives the reward and changes the state. The tests drive the server through client
 * orders and look at its state inside Ask. Time passes when a test advances the clock, so each
 * step has to be followed by enough of it.
 */
using Server.World;

/// <summary>Tests of a guarded region of the city, from the first look at it to the first building there.</summary>
public sealed class RegionTests : ServerTest
{
    const int Region = 2;
    const int FreePlot = 18;
    const RegionState Guarded = RegionState.CANUNLOCK;
    const RegionState Free = RegionState.UNLOCKED;

    /// <summary>The guard of the region. The reward for beating it has the same number.</summary>
    const int Guard = 501;

    /// <summary>
    /// Start puts this town into the world so that a test can take it as a second city.
    /// </summary>
    static readonly Landmark town = TestWorld.Town(2000, 310);

    readonly TempFolder folder = new();
    readonly TestClient client;

    /// <summary>
    /// The test framework creates a new instance for each test, so each has its own folder, server
    /// and client. The server must be running before the client can settle on it.
    /// </summary>
    public RegionTests()
    {
        server = Start();
        client = TestClient.Settled(server);
    }

    /// <summary>
    /// Uses the same folder and the same starting time on each call. A second call after the first
    /// server is disposed therefore opens the saved world, with the clock set back to the start.
    /// </summary>
    LocalServer Start() =>
        new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = TestClock.Start,
                Folder = folder.Path,
            }
        );

    /// <summary>
    /// The client goes before the server it talks to, and the folder goes last because the server
    /// keeps its world there. After a restart, this disposes the second server.
    /// </summary>
    public override async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
        folder.Dispose();
    }

    Player Anna => server.Player("Anna");
    /// <summary>
    /// Throws unless Anna owns exactly one City. The test that gives her more looks them up by uid
    /// instead.
    /// </summary>
    City City => Anna.Own<City>().Single();

    static RegionState StateIn(City city) => city.Regions.Find(static region => region.RegionId == Region)!.RegionState;

    static BuildType BuildingIn(City city) =>
        city.Buildings.Find(static building => building.ChunkId == FreePlot)!.BuildingType;

    /// <summary>Raises the castle to the level at which the guard can be attacked.</summary>
    void RaiseCastle()
    {
        const int castlePlot = 1;
        const int storehousePlot = 3;
        const int farmPlot = 6;
        // The order counts: the castle is built, then the storehouse and the farm, and then the
        // castle is raised once more. Each order must be accepted, and the hour after it lets the
        // work finish before the next one. In all, the clock moves four hours.
        foreach (
            var (type, plot) in new[]
            {
                (BuildType.BUILD_TYPE_CASTLE, castlePlot),
                (BuildType.BUILD_TYPE_STORAGE, storehousePlot),
                (BuildType.BUILD_TYPE_FARMLAND, farmPlot),
                (BuildType.BUILD_TYPE_CASTLE, castlePlot),
            }
        )
        {
            Assert.Null(client.Refusal(BuildOperteType.Build, TestOrders.Building(type, plot, client.City)));
            server.Clock.Advance(Hour);
        }
    }

    /// <summary>Sends an army to the guard. Returns the text key of a refusal, or null.</summary>
    string? AttackGuard(string army) =>
        client.Refusal(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, TestOrders.AttackRegion(Region, army, client.City));

    /// <summary>Beats the guard with the first army. Returns the battle, which the player hasn't watched yet.</summary>
    FightToWatch BeatGuard()
    {
        RaiseCastle();
        Assert.Null(AttackGuard(server.ArmyOf("Anna")));
        // The army has to arrive and fight within this time, or there is no battle to fetch yet.
        server.Clock.Advance(6);
        return client.Answer<FightToWatch>(S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO);
    }

    /// <summary>
    /// Only sends the order. A test that depends on the reward or the free region must first read
    /// one of the server's answers to it.
    /// </summary>
    void Watch(FightToWatch fight) => client.Ask(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, fight.Battle);

    [Fact]
    public void The_guard_can_be_attacked_by_one_army_when_the_castle_is_high_enough()
    {
        var army = server.ArmyOf("Anna");
        Assert.Equal("UIUnLockRegion_Castle", AttackGuard(army));
        RaiseCastle();
        Assert.Equal(Guarded, Ask(() => StateIn(City)));
        // Anna leads no army with this id. It is tried before the real attack, while no other
        // attack can be the reason for the refusal.
        Assert.Equal("UIUnLockRegion_ArmyBusy", AttackGuard("A999"));
        Assert.Null(AttackGuard(army));
        Assert.Equal("UIUnLockRegion_Underway", AttackGuard(army));
    }

    [Fact]
    public void A_region_is_free_and_rewarded_after_the_player_has_seen_the_battle()
    {
        var fight = BeatGuard();
        Assert.Equal($"{Guard}", fight.Opponent);
        Assert.Equal(Guarded, Ask(() => StateIn(City)));
        // A battle that is won but not yet watched still counts as underway, so the guard can't be
        // beaten twice for one region.
        Assert.Equal("UIUnLockRegion_Underway", AttackGuard(server.ArmyOf("Anna")));
        // Read just before watching, and the clock stands still from here on, so the difference is
        // the reward alone.
        var copperBefore = server.Money("Anna", Purse.Copper);
        Watch(fight);
        var gain = client.Answer<PrestigeGain>(ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE);
        Assert.Equal(
            (ExpSouce.PRESTIGE_UNLOCK_GRID, Guard, 50, client.City),
            (gain.Source, gain.YOrPlace, gain.Amount, gain.City)
        );
        Assert.Equal([Guard], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID));
        Assert.Equal(Free, Ask(() => StateIn(City)));
        Assert.Equal(
            copperBefore + Rewards.Of(Guard).Single(static drop => drop.Id == "Copper").Count,
            server.Money("Anna", Purse.Copper)
        );
    }

    [Fact]
    public async Task A_free_region_and_its_reward_outlive_a_restart()
    {
        Watch(BeatGuard());
        // Waiting for the award makes sure that the server has handled the order before it is
        // stopped.
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID);
        await server.DisposeAsync();
        server = Start();
        // The new clock begins at the start again, while the saved world is at least four hours
        // older from raising the castle. Six hours put the clock past all that was saved.
        server.Clock.Advance(6 * Hour);
        Ask(() =>
        {
            Assert.Equal((Free, BuildType.BUILD_TYPE_EMBASSY), (StateIn(City), BuildingIn(City)));
            // Nothing of the attack may be left over: an army still listed here or marked as busy
            // with the region couldn't be sent out again.
            Assert.Empty(City.RegionArmies);
            Assert.False(Armies.Led(Anna).Single().IsOnUnlock);
            Assert.Equal(5, Bag.Count(Anna, "Exp1002"));
        });
    }

    /// <summary>
    /// If the land were guarded again, players could give up a city and found it anew, to be rewarded for the same
    /// guards without end.
    /// </summary>
    [Fact]
    public void Land_that_was_won_is_free_in_the_next_city_too()
    {
        Watch(BeatGuard());
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID);
        Ask(() =>
        {
            Cities.Take(server, Anna, Cities.At(server, town.X, town.Y)!);
            var branch = Cities.TurnIntoBranch(server, Anna, Anna.Role.ExtraCities.Single());
            // The town lies on other land, so the victory in the first city doesn't free its
            // region.
            Assert.Equal(Guarded, StateIn(Anna.City(branch.CityUid)!));
            // Once the branch is the main city, the first city is the only other one. It is turned
            // into an outpost and then into a branch again, which gives it a new uid to look up
            // but leaves it on the land that was won.
            Cities.MakeMain(Anna, branch);
            Cities.TurnIntoOutpost(server, Anna, Cities.Of(Anna).Single(city => city != branch));
            var again = Cities.TurnIntoBranch(server, Anna, Anna.Role.ExtraCities.Single());
            Assert.Equal(Guarded, StateIn(Anna.City(branch.CityUid)!));
            Assert.Equal(
                (Free, BuildType.BUILD_TYPE_EMBASSY),
                (StateIn(Anna.City(again.CityUid)!), BuildingIn(Anna.City(again.CityUid)!))
            );
        });
    }

    [Fact]
    public void The_report_of_the_fight_has_its_recording_and_the_guards_name()
    {
        var fight = BeatGuard();
        Watch(fight);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID);
        Assert.Equal(1, CountUnread());
        var ownBattle = new AskBattle { Source = ReportSource.Personal, Battle = fight.Battle };
        client.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, ownBattle);
        var detail = client.Answer<BattleDetail>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO);
        // CountUnread runs after the detail has arrived, so this also checks that reading the
        // report took the count from 1 to 0.
        Assert.Equal((fight.Battle, 0), (detail.Battle, CountUnread()));
        // The number in the battle's id is the seed with which clients calculate the same battle.
        var seed = uint.Parse(fight.Battle.AsSpan(1));
        var recording = detail.Recording;
        // The seed is the id without its first letter, so an id of B12 gives 12. Fighting again
        // with the recorded armies must give the recorded text exactly.
        Assert.Equal(recording.Result, Battles.Fight(recording.Attacker, recording.Defender, seed).Text);
        // Readers must see the guard's name in their own language, so the shared report contains its text key.
        using var talker = new TestChat(server, client);
        // The message carries only the battle's id after its prefix. The defender's name expected
        // below must therefore be added by the server.
        talker.Write(ChatTypeData.CHATROOMTYPE_REGION, $"\u0003BattleHead_{{\"BattleUID\":\"{fight.Battle}\"}}");
        Assert.Contains("\"Defend\":\"_CityGuard1\"", talker.NextMessage());

        int CountUnread() => Ask(() => Anna.Role.BattleReportUnreadNums);
    }

    [Fact]
    public void The_player_can_mark_reports_as_read_and_as_kept()
    {
        var fight = BeatGuard();
        client.Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL);
        client.Answer(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_ALL_READ);
        var keep = new KeepReport { Battle = fight.Battle, Source = ReportSource.Personal };
        // The same order is sent twice and works as a switch: the first marks the report as kept,
        // the second removes the mark.
        foreach (
            var answer in new SCSubMsgReport[]
            {
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT,
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT,
            }
        )
        {
            client.Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, keep);
            Assert.Equal([fight.Battle], client.Answer(answer));
        }
        Assert.Equal(
            "UIBattleReport_Unknown",
            client.Refusal(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, keep with { Battle = "R0" })
        );
    }

    [Fact]
    public void Others_can_only_read_a_shared_report_unless_they_are_in_the_same_alliance()
    {
        var fight = BeatGuard();
        using var bert = TestClient.Settled(server, "Bert");
        var shared = new AskBattle
        {
            Source = ReportSource.Chat,
            Battle = fight.Battle,
            Owner = Ask(() => Anna.Uid),
        };
        // Naming the owner isn't enough: until the battle is shared, Bert is refused whether he
        // asks for it as his own or as one from the chat.
        foreach (var source in new ReportSource[] { ReportSource.Personal, ReportSource.Chat })
            Assert.Equal(
                "UIBattleReport_Unknown",
                bert.Refusal(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared with { Source = source })
            );
        Ask(() => Anna.Own<SavedBattle>().Single().Shared = true);
        bert.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared);
        var answer = bert.Answer<SharedBattle>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT);
        Assert.Equal(fight.Battle, answer.Report.Battle);

        // Bert sees nothing before the alliance exists and the report afterwards, though the
        // battle was fought earlier. What counts is who is a member when the list is requested.
        Assert.Empty(ReportsOfAlliance());
        Ask(() => server.FoundAlliance("Oaks", "Anna", "Bert"));
        var report = ReportsOfAlliance().Single();
        Assert.Equal((fight.Battle, "Anna"), (report.Report.Battle, report.Member));

        List<AllianceReport> ReportsOfAlliance()
        {
            bert.Ask(
                CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS,
                new AskReports
                {
                    Source = ReportSource.Alliance,
                    Filter = AttackType.All,
                    First = 0,
                    Count = 50,
                }
            );
            return bert.Answer<ReportList>(SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS).AllianceReports;
        }
    }

    /// <summary>The mines are behind the guards, and a city can't grow without them.</summary>
    [Fact]
    public void The_first_army_can_beat_each_guard_of_the_city()
    {
        // Takes the army as Anna gets it on settling, without added soldiers, and computes the
        // battles directly instead of marching.
        var army = Ask(() => Battles.WriteArmy(Anna, Armies.Led(Anna).Single()));
        foreach (var guard in GameTables.Get<AreaUnlockArmyConfig>().Rows)
        {
            var defender = Battles.WriteArmy(GameTables.Get<NpcArmyConf>().Find(guard["ArmyID"])!);
            // The seed can change how a battle goes, so one victory proves little. The army has to
            // win with each of ten seeds.
            for (uint seed = 1; seed <= 10; seed++)
                Assert.True(Battles.Fight(army, defender, seed).Won, $"guard {guard["ArmyID"]} wins, seed {seed}");
        }
    }

    [Fact]
    public void A_beaten_army_comes_home_and_may_try_again()
    {
        RaiseCastle();
        // The second round is the real check: its attack is accepted only if the defeat left
        // neither the army busy nor the region under attack. Unlike a victory, a defeat needs no
        // watching first.
        for (var time = 0; time < 2; time++)
        {
            // Five soldiers are too few to win. They are set anew in each round because the battle
            // before has cost some.
            Assert.Null(AttackGuard(server.Arm("Anna", soldiers: 5)));
            server.Clock.Advance(10);
            Assert.Equal(FightResultType.Failure, Ask(() => Anna.Role.Reports[^1].Result));
            Assert.Equal(Guarded, Ask(() => StateIn(City)));
        }
    }
}
