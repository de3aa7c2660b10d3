/*
 * Runs small stories on a local server to check where a fort may be built, who may attack it,
 * which of its armies count as ready, and who hears of its fall. Most tests set up alliances,
 * forts and armies directly inside server.Loop.Ask, then act as players through TestClient orders
 * and move the clock so that marches and messages can happen. What follows is read from the world,
 * again through Loop.Ask, or from the messages that the clients received.
 */
using Server.Features;
using Server.World;

/// <summary>Tests of how forts are built, and of how they fall.</summary>
public sealed class FortTests
{
    const CityType Kind = CityType.CONF_CITY_TYPE_FORT;

    /// <summary>
    /// Single throws unless the player leads exactly one army, so these tests must not give anyone
    /// a second one. It reads the world, so call it inside Loop.Ask.
    /// </summary>
    static Army Army(LocalServer server, string name) => Armies.Led(server.Player(name)).Single();

    /// <summary>Sends the player's army to a place. Returns the text key of a refusal, or null.</summary>
    static string? Send(LocalServer server, TestClient client, string name, MarchType purpose, (int X, int Y) to) =>
        client.March(server.ArmyOf(name), purpose, to.X, to.Y);

    [Fact]
    public async Task No_fort_stands_on_a_field()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = ((int)ResType.RESOURCE_TYPE_WOOD, Level: 3) },
                FixedTime = TestClock.Start,
            }
        );
        using var anna = TestClient.Settled(server);
        var place = server.Loop.Ask(() =>
        {
            server.FoundAlliance("Owls", "Anna").Orders = 23;
            // The offset keeps the three by three tiles of the fort clear of the army's own place,
            // so the ground is the only thing left to refuse.
            return (X: Army(server, "Anna").ReturnX + 5, Y: Army(server, "Anna").ReturnZ + 5);
        });
        server.Clock.Advance(1);
        Assert.Equal(
            "AllianceBuildPanel27", // "Build on open ground, not on a field."
            anna.Refusal(FortOrders.CS_SUB_MSG_BUILD_FORT, TestOrders.Fort("Rest", place.X, place.Y))
        );
    }

    [Fact]
    public async Task Only_an_enemy_breaks_a_fort_and_whoever_leaves_the_alliance_leaves_it_too()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        var place = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Carl");
            server.FoundAlliance("Foxes", "Bert");
            var x = Army(server, "Anna").ReturnX + 5;
            var y = Army(server, "Anna").ReturnZ + 5;
            var fort = server.AddFort(owls, x, y);
            // Carl's army has to live in the fort, or his leaving the alliance would have nothing
            // to send home.
            Forts.MoveIn(server.Player("Carl"), Army(server, "Carl"), fort);
            // Wear the walls down, so that the next attack breaks them.
            Forts.DamageWalls(fort, Forts.MaxWallHealth(fort) - 1, TestClock.Start);
            return (X: x, Y: y);
        });
        // The Foxes haven't declared the Owls their enemy yet. The same march is accepted further
        // down, once Bert has done so and nothing else about the fort has changed in his favour.
        Assert.Equal(MarchRefusals.NoEnemy, Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, place));
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_ENEMY }
            )
        );

        // Carl leaves while the fort still stands, so his army's return to its main city can't be
        // put down to the fort's fall.
        Assert.Null(carl.Refusal(AllianceOrders.CS_GUILD_QUIT));
        server.Clock.Advance(1);
        Assert.Equal(server.Player("Carl").Role.MainCityUID, server.Loop.Ask(() => Army(server, "Carl").CityUID));

        // An attack ends the attacker's own protection after a defeat.
        server.Loop.Ask(() =>
            Cities.SetTruce(Cities.MainOf(server.Player("Bert"))!, AvoidWarState.AVOID_WAR_AUTO, TestClock.Start + Hour)
        );
        Assert.Null(Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, place));
        // The clock hasn't moved since the order, so it is the order itself that ends the
        // protection, not the arrival or the fight.
        Assert.False(server.Loop.Ask(() => Cities.IsProtected(server.Player("Bert"), server.Clock.Now)));
        server.PassTime(6 * Minute, step: 2 * Minute);
        Assert.Null(server.Loop.Ask(() => Forts.At(server.World, place.X, place.Y)));
        Assert.Single(server.Loop.Ask(() => server.Player("Bert").Role.Reports));
        // The defenders' leader is warned with the place and kind of the target. AddFort got no
        // kind in this test, so the check also relies on its default being an ordinary fort.
        var alarm = anna.Answer<AttackAlarm>(SCMsg.NOTICE_COM_GUILD_NOTCE);
        Assert.Equal((place.X, place.Y, Kind), (alarm.X, alarm.Y, alarm.Kind));
    }

    [Fact]
    public async Task Armies_of_protected_members_are_not_ready_for_an_attack_that_somebody_else_orders()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        // Only the coordinates leave the loop: the outer fort is a place, while the inner one is
        // the fort itself.
        var fort = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Bert");
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            var fort = server.AddFort(owls, x + 6, y + 6, kind: CityType.CONF_CITY_TYPE_WAR_FORT);
            Forts.MoveIn(server.Player("Bert"), Army(server, "Bert"), fort);
            Cities.Protect(server.Player("Bert"), Cities.MainOf(server.Player("Bert"))!, server.Clock.Now);
            return Forts.PlaceOf(fort);
        });
        // Only this question leaves Bert's army out: somebody else asks, and the target is the
        // city of an outsider. The army counts when its protected owner asks, or when the target
        // is a member's home or a spot three tiles from the fort.
        Assert.Equal(0, CountReady(anna, server.HomeOf("Carl")));
        Assert.Equal(1, CountReady(bert, server.HomeOf("Carl")));
        Assert.Equal(1, CountReady(anna, server.HomeOf("Anna")));
        Assert.Equal(1, CountReady(anna, (fort.X, fort.Y + 3)));

        static int CountReady(TestClient client, (int X, int Y) target)
        {
            // Single also demands that the war fort is listed in each case, even when none of its
            // armies is ready.
            client.Ask(C2SWarFortSubMsg.C2SWF_QUERY_ALL_WAR_FORT_INFO, new MapPoint { X = target.X, Y = target.Y });
            var list = client.Answer<MarchingFortList>(S2CWarFortSubMsg.S2CWF_QUERY_ALL_WAR_FORT_INFO);
            return list.Forts.Single().ReadyArmies;
        }
    }

    [Fact]
    public async Task The_map_tells_when_an_army_no_longer_builds_there()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna");
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            // Level 0 with work that ends in two hours is a fort still being built. The clock
            // moves by only 2 in this test, so the work can't finish and take the builder away by
            // itself.
            server.AddFort(owls, x + 6, y + 6, level: 0).WorkEnds = TestClock.Start + 2 * Hour;
            // The army is put to work directly instead of marching there, so that the count of
            // builders depends on this entry alone.
            StandingArmies.Add(
                server.Player("Anna"),
                Army(server, "Anna"),
                (x + 6, y + 6),
                MarchType.PURPOSE_TYPE_BUILD_FORT
            );
            return (x, y);
        });
        server.Clock.Advance(1);
        // The area reaches nine tiles from Anna's home and so covers the fort, which is six tiles
        // away on both axes.
        Assert.Equal(1, anna.AskForMap(x, y, x + 9, y + 9).AllianceBuildings.Single().Builders);
        server.Loop.Ask(() => StandingArmies.Remove(server.Player("Anna"), Army(server, "Anna")));
        server.Clock.Advance(1);
        // The map isn't asked for again here: the change must arrive by itself after the army has
        // stopped building.
        Assert.Equal(0, anna.NextMap().AllianceBuildings.Single().Builders);
    }

    [Fact]
    public async Task A_fort_that_falls_is_told_to_all_who_built_it()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var place = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna");
            // The fort of the Owls stands near Bert's home, not Anna's, which keeps his march
            // short enough for the five minutes below.
            var (x, y) = Cities.HomeOf(server.Player("Bert"))!.Value;
            server.FoundAlliance("Foxes", "Bert");
            var fort = server.AddFort(owls, x + 6, y + 6);
            Forts.DamageWalls(fort, Forts.MaxWallHealth(fort) - 1, TestClock.Start);
            return Forts.PlaceOf(fort);
        });
        // Anna calls a rally in the fort's own province. Without it, there would be no rally for
        // the fort's fall to end.
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY,
                server.Loop.Ask(() => server.Places.AreaAt(place.X, place.Y).Province)
            )
        );
        server.Arm("Bert", soldiers: 500);
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_ENEMY }
            )
        );
        Assert.Null(Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, place));
        server.PassTime(5 * Minute, step: 1);
        Assert.Empty(server.Loop.Ask(() => server.World.All<Fort>().ToList()));
        // The news is read once and kept, because two checks look through the same messages.
        var news = anna.ReadNews();
        Assert.Contains($"AllianceLogType053#Bert,Rest,{place.X},{place.Y}", news);
        // Members have nowhere to meet any more, so the rally is over, too.
        Assert.Single(news, static text => text.StartsWith("UIAlliance_RallyLost"));
        // Anna gets a report although her army never moved into the fort.
        Assert.Single(server.Loop.Ask(() => server.Player("Anna").Role.Reports.ToList()));
        // The types come in the order of the names: the Owls' latest entry tells of the loss, the
        // Foxes' of the success. Any later entry in either log would break this check.
        Assert.Equal(
            [AllianceLogEvent.FortLost, AllianceLogEvent.FortPulledDown],
            server.Loop.Ask(() =>
                (new string[] { "Owls", "Foxes" })
                    .Select(name => Alliances.Named(server.World, name)!.Log[^1].Type)
                    .ToList()
            )
        );
    }
}
