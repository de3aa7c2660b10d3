/*
 * Sends armies to fields as a client would, and follows them through march, fight or watch, and
 * way home. Each test starts its own server with a fixed clock, mostly in a world from World where
 * every tile is a crop field of one level. Orders go through a TestClient and return null when
 * accepted, or else the reason for a refusal. Nothing moves until the test advances the clock, so
 * the seconds between two checks decide which stage of a march is seen. Army and State read Anna's
 * only army inside the server's loop, and fail if she leads none or several.
 */
using Server.World;

/// <summary>Tests of an army that marches to a field, fights for it, and comes home.</summary>
public sealed class MarchTests
{
    const MarchType Fight = MarchType.PURPOSE_TYPE_FIGHT;
    const MarchType Defend = MarchType.PURPOSE_TYPE_Defend;
    const MarchType Sweep = MarchType.PURPOSE_TYPE_SWEEP;
    /// <summary>
    /// The empty status means that the army stands in its city. Together with a count of 0 marches,
    /// it shows that a march is over.
    /// </summary>
    const ARMY_DYNAMIC_STATUS AtHome = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
    const ARMY_DYNAMIC_STATUS Marching = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH;
    const ARMY_DYNAMIC_STATUS Returning = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN;
    const ARMY_DYNAMIC_STATUS Defending = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND;
    const ARMY_DYNAMIC_STATUS Fighting = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT;

    /// <summary>Options for a world in which each tile is a field of this level.</summary>
    static ServerOptions World(int level, string? folder = null, long now = TestClock.Start) =>
        new()
        {
            Places = new FlatPlaces { Resource = (Purse.Crop, level) },
            FixedTime = now,
            Folder = folder,
        };

    /// <summary>Returns the id of Anna's army, and the place of its city.</summary>
    static (string Uid, int X, int Y) Army(LocalServer server) =>
        server.Loop.Ask(() =>
            Armies.Led(server.Player("Anna")).Select(army => (army.Uid, army.ReturnX, army.ReturnZ)).Single()
        );

    /// <summary>Returns what Anna's army is doing, and the number of her marches.</summary>
    static (ARMY_DYNAMIC_STATUS Status, int Marches) State(LocalServer server) =>
        server.Loop.Ask(() =>
            (Armies.Led(server.Player("Anna")).Single().MoveStatus, server.Player("Anna").Role.Marches.Count)
        );

    [Fact]
    public async Task A_march_survives_a_restart_and_wins_the_field()
    {
        using var folder = new TempFolder();
        // These values leave the first block because the second server needs the moment of arrival
        // for its clock, and the checks need the field.
        long arrival;
        (int X, int Y) field;
        // The block ends the first server before the second one opens the same folder. What the
        // second one knows about the march can only come from there.
        await using (var server = new LocalServer(World(1, folder.Path)))
        {
            using var client = TestClient.Settled(server);
            var (army, x, y) = Army(server);
            // The straight way is 10 tiles long, because 6 * 6 + 8 * 8 = 100.
            field = (x + 6, y + 8);
            // The client's waypoints are ignored, because the server calculates the route itself.
            var order = TestOrders.March(army, Fight, field.X, field.Y);
            // The second of these points lies 90 tiles away. If the server used it, the route
            // below would have more than two stops and a much later arrival.
            order.Route.InsertRange(0, [new() { X = x, Y = y }, new() { X = x + 90, Y = y }]);
            Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));
            Assert.Equal((Marching, 1), State(server));
            // The same order is refused now, because the army is already on its way.
            Assert.Equal(ArmyRules.Busy, client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));

            client.Ask(
                MarchOrders.AskRoute,
                new AskRoute { Army = army, Player = server.Loop.Ask(() => server.Player("Anna").Uid) }
            );
            var way = client.Answer(MarchAnswers.Route);
            arrival = (long)way[^1];
            const int stops = 2;
            // The answer has the army, the number of stops, and then x, y and time for each stop.
            // The last time is left out here, because the test only knows its range.
            Assert.Equal([army, stops, x, y, TestClock.Start, field.X, field.Y], way[..^1]);
            Assert.InRange(arrival, TestClock.Start + 1, TestClock.Start + 120);
        }
        // The new clock starts at the moment of arrival, as if the server had been down during the
        // march.
        await using (var server = new LocalServer(World(1, folder.Path, arrival)))
        {
            server.Clock.Advance(1);
            Assert.Equal((Fighting, 1), State(server));
            // A fight takes a few seconds, and the army turns back when it is over.
            server.Clock.Advance(3);
            Assert.Equal((Returning, 1), State(server));
            // The way home takes no longer than the way out, so the same time is enough.
            server.Clock.Advance(arrival - TestClock.Start);
            Assert.Equal((AtHome, 0), State(server));
            server.Loop.Ask(() =>
            {
                var anna = server.Player("Anna");
                var held = anna.Role.Fields.Single();
                Assert.Equal((field.X, field.Y, 1), (held.X, held.Y, anna.Role.GridAmount));
                // Any other type would hide the field from the player's list of land.
                Assert.Equal(0, held.CityType);
                // A field of level 1 adds 100 to the income of crops from land.
                Assert.Equal(100, Purse.Stock(anna, Purse.Crop).LandIncrement);
                var report = anna.Role.Reports.Single();
                Assert.Equal(
                    (FightResultType.Win, BattleReportText.Fields),
                    (report.Result, report.ReportText.Split(BattleReportText.Separator).Length)
                );
                // The report shows the same experience that the hero received.
                var chief = anna.Own<Hero>().First(static hero => Heroes.TotalExperience(hero) > 0);
                Assert.Contains(
                    $"#{ReportRecord.HeroExperience:D},0,{Heroes.TotalExperience(chief)},{chief.Level}#",
                    anna.Own<SavedBattle>().Single().Actions
                );
                // The report also shows the prestige that the player earned for land of the first level.
                const int prestige = 5;
                Assert.Equal(prestige, anna.Role.Prestige);
                Assert.EndsWith($"#{ReportRecord.Experience:D},{prestige},0", anna.Own<SavedBattle>().Single().Actions);
            });
        }
    }

    /// <summary>
    /// A new hero often marches along without soldiers. Counting that hero as wounded would keep the whole army at home
    /// after a victory.
    /// </summary>
    [Fact]
    public async Task A_hero_without_soldiers_is_not_wounded_in_a_won_fight()
    {
        await using var server = new LocalServer(World(1));
        using var client = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        // Only the last hero loses his soldiers. The others keep theirs, so the fight can still be
        // won.
        server.Loop.Ask(() =>
            Armies.HeroesOf(server.Player("Anna"), Armies.Led(server.Player("Anna")).Single()).Last().SoldierCount = 0
        );
        Assert.Null(client.March(army, Fight, x + 5, y));
        // The army must be home again after this, because the second march below would otherwise
        // be refused as busy.
        server.PassTime(3 * Minute, step: Minute);
        // Holding the field proves the victory. Without it, a refusal of the next march could
        // simply come from a defeat.
        Assert.Equal(1, server.Loop.Ask(() => server.Player("Anna").Role.Fields.Count));
        Assert.Null(client.March(army, Fight, x + 6, y));
    }

    /// <summary>Idle clients repeat fights for the server, and can claim any result.</summary>
    [Fact]
    public async Task A_made_up_result_of_a_fight_takes_one_line_of_the_log()
    {
        // Collects the errors that the server reports, so that the test can look at them instead
        // of failing when the server is disposed.
        var faults = new List<Exception>();
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, 1) },
                FixedTime = TestClock.Start,
                Fault = faults.Add,
            }
        );
        using var client = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        // The client has to report that it is idle before the fight takes place, since the server
        // then sends it the fight to repeat.
        client.Ask(CS_BATTLE.CS_BATTLE_FREE, Battles.Version);
        Assert.Null(client.March(army, Fight, x + 5, y));
        server.PassTime(3 * Minute, step: Minute);
        var question = client.Answer(SC_BATTLE.SC_BATTLE_COMPUTE_REQUEST)[0];
        // The claimed result contains a line break and text that looks like another line of the
        // log.
        client.Ask(CS_BATTLE.CS_BATTLE_COMPUTE_RESULT, 1, question, "x\n12:00:00 login: anna");
        // A wrong result must not count as a forbidden message. It leads to exactly one reported
        // error, whose message has no line break.
        client.AssertAccepted();
        Assert.DoesNotContain('\n', Assert.Single(faults).Message);
    }

    [Fact]
    public async Task A_lost_fight_costs_the_army_and_its_heroes_rest()
    {
        // Fields of level 5 have guards that a new army can't beat. The test of the guards shows
        // that it already loses at level 4.
        await using var server = new LocalServer(World(5));
        using var client = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        var order = TestOrders.March(army, Fight, x + 5, y);
        // The reserves are counted before the march, because the wounded are found by the
        // difference.
        var reservesBefore = server.Loop.Ask(Waiting);
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));
        server.PassTime(3 * Minute, step: Minute);
        Assert.Equal((AtHome, 0), State(server));
        Assert.Equal(
            (0, 0, FightResultType.Failure),
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Role.Fields.Count,
                    Armies.Led(server.Player("Anna")).Single().TotalCount,
                    server.Player("Anna").Role.Reports.Single().Result
                )
            )
        );
        // Of the army's 300 soldiers, the wounded have already joined the city's reserves.
        Assert.InRange(server.Loop.Ask(Waiting) - reservesBefore, 80, 90);
        // With fresh soldiers, the only obstacle left is the rest that the heroes need. An empty
        // army could be refused for another reason.
        Refill();
        Assert.Equal(MarchRefusals.Wounded, client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));
        // Ten minutes are enough for the heroes to recover, and the same order is then accepted.
        server.Clock.Advance(10 * Minute);
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));

        long Waiting() =>
            Reserves.CountAll(server.Player("Anna").City(Armies.Led(server.Player("Anna")).Single().CityUID)!);
        void Refill() =>
            server.Loop.Ask(() =>
            {
                var army = Armies.Led(server.Player("Anna")).Single();
                foreach (var hero in Armies.HeroesOf(server.Player("Anna"), army))
                    hero.SoldierCount = 100;
                // The army keeps its own total, which doesn't follow when the soldiers of its
                // heroes are changed directly.
                Armies.UpdateTotals(server.Player("Anna"), army);
            });
    }

    [Fact]
    public async Task Called_back_an_army_needs_as_long_as_it_was_gone()
    {
        await using var server = new LocalServer(World(1));
        using var client = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        // The field must be far enough away that the army is still marching after 10 seconds.
        Assert.Null(client.March(army, Fight, x + 15, y));
        server.Clock.Advance(10);
        Assert.Null(client.CallHome(army));
        Assert.Equal((Returning, 1), State(server));
        // After 7 of the 10 seconds, the army must still be on its way. The 5 seconds below bring
        // the sum to 12, so it has arrived.
        server.Clock.Advance(7);
        Assert.Equal((Returning, 1), State(server));
        server.Clock.Advance(5);
        Assert.Equal((AtHome, 0), State(server));
    }

    [Fact]
    public async Task Only_free_land_near_the_players_own_can_be_attacked_until_the_army_has_no_stamina()
    {
        await using var server = new LocalServer(World(1));
        using var anna = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        // The city covers the tiles around its centre too, so this tile already belongs to Anna.
        Assert.Equal(MarchRefusals.AlreadyOurs, Order(x + 1, y + 1));
        // Land 25 tiles away is out of reach, while other tests here march 15 tiles from the city.
        Assert.Equal(MarchRefusals.TooFar, Order(x + 25, y));
        // Stamina is spent when the army sets out, and calling it back doesn't return it. Five
        // departures leave too little for a sixth.
        for (var i = 0; i < 5; i++)
        {
            Assert.Null(Order(x + 5, y));
            Assert.Null(anna.CallHome(army));
            // The army was called back at once, so two seconds bring it home, and the next order
            // doesn't find it busy.
            server.Clock.Advance(2);
        }
        Assert.Equal(MarchRefusals.Tired, Order(x + 5, y));
        // A hero recovers one point of stamina in three minutes.
        server.Clock.Advance(20 * 180 + 60);
        Assert.Null(Order(x + 5, y));

        string? Order(int toX, int toY) => anna.March(army, Fight, toX, toY);
    }

    /// <summary>A new player must always find a fight that can be won, and one that can't be won yet.</summary>
    [Fact]
    public async Task Guards_grow_with_the_level_of_their_field()
    {
        await using var server = new LocalServer(World(1));
        using var client = TestClient.Settled(server);
        // The rows of crop fields follow each other by level, so level 1 is row 101 and level 10
        // is row 110.
        const int firstCropField = 101;
        // The fights are calculated directly, without marches. The army is written anew for each
        // level, so losses don't carry over, and the fixed seed gives the same result in each run.
        // A positive number is the margin of a victory, a negative one that of a defeat.
        var left = server.Loop.Ask(() =>
            Enumerable
                .Range(1, 10)
                .Select(level =>
                    Battles.Fight(
                        Battles.WriteArmy(server.Player("Anna"), Armies.Led(server.Player("Anna")).Single()),
                        Battles.WriteArmy(
                            Fields.GuardOf(GameTables.Get<ResourcesBlockConfig>().Find(firstCropField + level - 1)!)!
                        ),
                        seed: 7
                    )
                )
                .Select(battle => battle.LivingAttackers - battle.LivingDefenders)
                .ToList()
        );
        // The margins may stay equal from one level to the next, but must not grow.
        Assert.Equal(left.OrderDescending(), left);
        // Index 0 is level 1, which has to be won clearly, and index 3 is level 4, which has to be
        // lost. A failure prints all margins.
        Assert.True(left[0] > 150 && left[3] < 0, string.Join(' ', left));
    }

    [Fact]
    public async Task Others_see_a_march_that_passes_or_comes_for_their_land_but_not_its_way_home()
    {
        await using var server = new LocalServer(World(1));
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl", province: 6002);
        var (army, x, y) = Army(server);
        var annasId = server.Loop.Ask(() =>
        {
            // Carl gets the target of the march. He never asks for a part of the map, so he can
            // only see the army because it comes for his land.
            Fields.Take(server, server.Player("Carl"), x + 4, y + 4);
            return server.Player("Anna").Uid;
        });
        // Bert owns nothing on the way. He sees the army because his screen shows the land that it
        // crosses.
        Assert.Null(
            bert.Refusal(
                MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP,
                new MapScreen
                {
                    Width = 6500,
                    Height = 6500,
                    X = x + 10,
                    Y = y,
                }
            )
        );
        Assert.Null(anna.March(army, Fight, x + 4, y + 4));
        // The lists of foreign marches are renewed when the clock moves, so each change in this
        // test needs such a step before it can be checked.
        server.Clock.Advance(1);
        Assert.Equal((MarchSides.Stranger, MarchSides.Enemy), (Relation("Bert"), Relation("Carl")));
        // An enemy's army shows as an enemy's, even if it only passes by.
        server.Loop.Ask(() =>
        {
            var foxes = server.FoundAlliance("Foxes", "Anna");
            server
                .FoundAlliance("Owls", "Bert")
                .Relations.Add(new() { Alliance = foxes.Uid, Kind = eGuideRelation.GUILD_RELATION_ENEMY });
        });
        server.Clock.Advance(1);
        Assert.Equal(MarchSides.Enemy, Relation("Bert"));
        // Other players also see when the march changes its look on the way.
        const int riders = 301;
        const STYLE_TYPE ofMarches = STYLE_TYPE.STYLE_TYPE_MARCHFLAG;
        // Anna has to own a look before she can choose it, so she gets it without paying.
        server.Loop.Ask(() => server.Player("Anna").Role.Looks.Add(new() { StyleId = riders, Level = 1 }));
        Assert.Null(anna.Refusal(StyleOrders.CS_SUB_MSG_CHANGE_STYLE, new UseLook { Kind = ofMarches, Look = riders }));
        server.Clock.Advance(1);
        Assert.Equal(riders, server.Loop.Ask(() => server.Player("Bert").Role.OtherMarches.Single().MarchStyle));
        // Carl may ask for the route of an army that isn't his, because he can see its march.
        carl.Ask(MarchOrders.AskRoute, new AskRoute { Army = army, Player = annasId });
        Assert.Equal(army, carl.Answer(MarchAnswers.Route)[0]);

        Assert.Null(anna.CallHome(army));
        server.Clock.Advance(1);
        // The army still exists and is on its way home, but it has left both lists.
        Assert.Equal((null, null), (Relation("Bert"), Relation("Carl")));

        // Returns null if this player doesn't see the army at all, which differs from seeing it as
        // a stranger's.
        MarchSides? Relation(string name) =>
            server.Loop.Ask(() => server.Player(name).Role.OtherMarches.Find(march => march.ArmyUid == army)?.Relation);
    }

    [Fact]
    public async Task An_army_on_watch_fights_for_its_field_before_the_guard_does()
    {
        await using var server = new LocalServer(World(1));
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var (army, x, y) = Army(server);
        var field = (X: x + 5, Y: y + 5);
        // An army can only watch over land that its player already holds, so this is refused until
        // Anna has the field.
        Assert.Equal(MarchRefusals.Foreign, Order(anna, "Anna", Defend));
        server.Loop.Ask(() => Fields.Take(server, server.Player("Anna"), field.X, field.Y));
        Assert.Null(Order(anna, "Anna", Defend));
        server.Clock.Advance(Minute);
        // The march ends on arrival, so the count is 0 although the army is away from home.
        Assert.Equal((Defending, 0), State(server));
        Assert.Equal(MarchRefusals.Foreign, Order(bert, "Bert", Sweep));
        // The army is strengthened at its post, after which its soldiers are counted. Counting
        // earlier would hide the losses in the fight.
        server.Arm("Anna", soldiers: 500);
        var all = server.Loop.Ask(() => Soldiers("Anna"));
        Assert.Null(Order(bert, "Bert", Fight));
        // Anna's losses below prove that her army fought. If the guard had met Bert first and
        // beaten him, her number of soldiers would be unchanged.
        server.PassTime(2 * Minute, step: Minute);

        // With so many soldiers Anna is certain to win, but not without losses.
        Assert.Equal(
            (1, "Anna", 0, true),
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Role.StandingArmies.Count,
                    Fields.HolderOf(server.World, field.X, field.Y)!.Name,
                    Soldiers("Bert"),
                    Soldiers("Anna") < all
                )
            )
        );

        int Soldiers(string name) => Armies.Led(server.Player(name)).Single().TotalCount;
        // Looks up the army of the named player, who must be the one that the client belongs to.
        string? Order(TestClient client, string name, MarchType purpose)
        {
            var uid = server.ArmyOf(name);
            return client.March(uid, purpose, field.X, field.Y);
        }
    }

    [Fact]
    public async Task Conquered_land_has_a_cooldown_that_friends_cannot_use_to_stop_an_attack()
    {
        const int cooldown = 120;
        await using var server = new LocalServer(World(1));
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        var (_, x, y) = Army(server);
        var field = (X: x + 15, Y: y);
        // All three need enough soldiers to win, since the field changes hands between them.
        foreach (var name in new string[] { "Anna", "Bert", "Carl" })
            server.Arm(name, soldiers: 500);
        // No alliance is founded here. Bert plays the friend who takes the field first to protect
        // it, and his speed lets him overtake Carl, who sets out before him.
        server.Loop.Ask(() => Armies.Led(server.Player("Bert")).Single().Speed = 2000f);
        Assert.Null(Attack(anna, "Anna"));
        // This covers Anna's conquest, her army's way home, and the protection that her own
        // victory gave the field.
        server.PassTime(400);
        Assert.Equal("Anna", Holder());

        // The friend's army is faster than the enemy's.
        Assert.Null(Attack(carl, "Carl"));
        Assert.Null(Attack(bert, "Bert"));
        server.PassTime(12, step: 1);
        // Bert has arrived and Carl hasn't. The protection stops a new attack by Anna, and also
        // keeps Bert from giving the land up.
        Assert.Equal(("Bert", MarchRefusals.JustWon, false), (Holder(), Attack(anna, "Anna"), GivesUp(bert, "Bert")));
        // Bert won at some point in the last 12 seconds. After this minute, between 48 and 60 of
        // his 120 seconds remain, which is why the upper limit below is 60. Protection that began
        // anew with Carl's victory could last longer.
        server.PassTime(Minute, step: 1);
        Assert.Equal(("Carl", MarchRefusals.JustWon), (Holder(), Attack(anna, "Anna")));
        // The field's protection began when Anna's friend won it, and the next conquest didn't extend it.
        Assert.InRange(
            anna.AskForTile(field.X, field.Y).TruceEnds,
            server.Clock.Now + 1,
            server.Clock.Now + cooldown - 60
        );
        // At most 60 seconds were left, so the protection is certainly over.
        server.PassTime(cooldown);
        // The field gets no new protection when a friend takes it soon after the end of the old one.
        server.Loop.Ask(() => Fields.Take(server, server.Player("Bert"), field.X, field.Y));
        // The attack is ordered first, while the field is still Bert's in full. Both orders work,
        // so his conquest brought no new protection.
        Assert.Equal((null, true), (Attack(anna, "Anna"), GivesUp(bert, "Bert")));

        string Holder() => server.Loop.Ask(() => Fields.HolderOf(server.World, field.X, field.Y)!.Name);
        string? Attack(TestClient client, string name)
        {
            var army = server.ArmyOf(name);
            return client.March(army, Fight, field.X, field.Y);
        }
        // Ignores the answer to the order and looks at the field itself, where a time above 0
        // means that it will be given up. The named player must hold the field.
        bool GivesUp(TestClient client, string name)
        {
            client.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = field.X, Y = field.Y });
            return server.Loop.Ask(() => Fields.RowOf(server.Player(name), field.X, field.Y)!.AbandonTime > 0);
        }
    }

    [Fact]
    public async Task Sweeping_the_own_land_brings_experience_and_haste_costs_soldiers()
    {
        await using var server = new LocalServer(World(1));
        using var client = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        // Like a watch, sweeping is only allowed on the player's own land.
        Assert.Equal(MarchRefusals.Foreign, client.March(army, Sweep, x + 5, y));
        server.Loop.Ask(() => Fields.Take(server, server.Player("Anna"), x + 5, y));
        Assert.Null(client.March(army, Sweep, x + 5, y));
        // On the way out, the army can't be brought home at once. Haste is only possible on the
        // way back.
        Assert.Equal("UIFormationMsg16", client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army)); // "This army is on the march."
        Assert.False(CannotBeCalledHome());
        // The minute brings the army to the field, where it is still busy sweeping. During that
        // time it can't be called home.
        server.Clock.Advance(Minute);
        Assert.True(CannotBeCalledHome());
        Assert.Equal(ArmyRules.Busy, client.CallHome(army));
        // The sweep is over after a few seconds, and the way home begins.
        server.Clock.Advance(3);
        Assert.Equal((Returning, 1), State(server));
        Assert.False(CannotBeCalledHome());
        // Counted after the sweep, so that its losses don't mix with those of the haste.
        var after = Soldiers();
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));
        Assert.Equal((AtHome, 0), State(server));
        // Haste costs about a tenth of the soldiers. Of 300, between 255 and 285 would remain.
        Assert.InRange(Soldiers(), after * 0.85, after * 0.95);
        // The sweep leaves the field in Anna's hands. A hero's gain may show as experience or as a
        // new level, so either is enough.
        Assert.Equal(
            (1, true),
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Role.Fields.Count,
                    server.Player("Anna").Own<Hero>().Any(hero => hero.Exp > 0 || hero.Level > 1)
                )
            )
        );

        int Soldiers() => server.Loop.Ask(() => Armies.Led(server.Player("Anna")).Single().TotalCount);
        // The value 1 means that the army can't be called home, contrary to what the name of the
        // property suggests.
        bool CannotBeCalledHome() => server.Loop.Ask(() => Armies.Led(server.Player("Anna")).Single().CanWithdraw == 1);
    }
}
