/*
 * Checks what becomes of an army when its reason to stay, its target or its fight disappears,
 * using Anna and Bert on a flat map with a fixed clock. The tests of guards share one path:
 * FoundOwls makes the two players allies with a field, and CheckGuardGoesHome sends Anna's army
 * there, runs the given change and expects it to turn back. The other tests play through a truce,
 * an alarm, an enmity or a recall step by step. Until moves the clock in single steps until an
 * army has the expected status, so tests need not know how long a march takes.
 */
using Server.World;

/// <summary>Tests that armies leave places where they may no longer be, and that no fight lasts forever.</summary>
public sealed class StayTests : ServerTest
{
    readonly TestClient anna;
    readonly TestClient bert;
    /// <summary>
    /// Where Anna's army returns to, read once at the start. It keeps the old tile when a test
    /// moves her city.
    /// </summary>
    readonly (int X, int Y) home;

    public StayTests()
    {
        server = new(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1) },
                FixedTime = TestClock.Start,
            }
        );
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        home = HomeOf("Anna");
    }

    public override async Task DisposeAsync()
    {
        anna.Dispose();
        bert.Dispose();
        await server.DisposeAsync();
    }

    /// <summary>
    /// Reads live state of the server, so callers wrap it in Ask.
    /// </summary>
    Army ArmyOf(string name) => Armies.Led(server.Player(name)).First();

    (int X, int Y) HomeOf(string name) => Ask(() => (ArmyOf(name).ReturnX, ArmyOf(name).ReturnZ));

    ARMY_DYNAMIC_STATUS Status(string name) => Ask(() => ArmyOf(name).MoveStatus);

    string? Send(TestClient client, string name, MarchType purpose, (int X, int Y) to) =>
        client.March(server.ArmyOf(name), purpose, to.X, to.Y);

    void Until(string name, ARMY_DYNAMIC_STATUS status)
    {
        // Looks before it moves the clock, so a status that is already reached costs no time.
        // After 600 steps it gives up, and the assertion below shows the status the army was stuck
        // in.
        for (var i = 0; i < 600 && Status(name) != status; i++)
            server.Clock.Advance(1);
        Assert.Equal(status, Status(name));
    }

    /// <summary>Sends Anna's army to guard a place, and checks that a change there sends it home.</summary>
    void CheckGuardGoesHome((int X, int Y) place, Action change)
    {
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_Defend, place));
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND);
        // The guard must stay for a minute by itself. Otherwise, a guard that leaves for another
        // reason would pass the test too.
        server.PassTime(Minute);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND, Status("Anna"));
        change();
        // One step is all the server gets to notice the change, so the army has to be on its way
        // back almost at once.
        server.Clock.Advance(1);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN, Status("Anna"));
        Assert.Contains(anna.ReadNews(), static news => news.StartsWith("March_SentHome#"));
        // Waits for the arrival as well, since an army that turns round but never gets home would
        // be lost to its player.
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);
    }

    /// <summary>Founds an alliance of Bert and Anna, and gives one of them a field beside Anna's city.</summary>
    (Alliance Owls, (int X, int Y) Field) FoundOwls(string holder = "Bert")
    {
        var (x, y) = (home.X + 5, home.Y);
        return Ask(() =>
        {
            // The field is taken before the alliance exists; membership alone then decides whether
            // Anna may guard a field of Bert's.
            Fields.Take(server, server.Player(holder), x, y);
            return (server.FoundAlliance("Owls", "Bert", "Anna"), (x, y));
        });
    }

    [Fact]
    public void A_guard_goes_home_when_its_field_is_given_up()
    {
        var (_, field) = FoundOwls(holder: "Anna");
        CheckGuardGoesHome(field, () =>
        {
            // The order only has to be accepted here. Time passes inside the change, before the
            // guard's status is checked.
            Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = field.X, Y = field.Y }));
            server.PassTime(10 * Minute);
        });
    }

    [Fact]
    public void A_guard_goes_home_when_its_player_leaves_the_alliance() =>
        CheckGuardGoesHome(FoundOwls().Field, () => Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_QUIT)));

    [Fact]
    public void A_guard_goes_home_when_the_holder_of_the_field_leaves_the_alliance()
    {
        var (owls, field) = FoundOwls();
        // Calls the alliance code directly instead of sending an order, so here the holder leaves
        // and the guard's own player stays a member.
        CheckGuardGoesHome(field, () => Ask(() => Alliances.Leave(owls, server.Player("Bert"), TestClock.Start)));
    }

    [Fact]
    public void A_guard_goes_home_when_the_alliance_is_dissolved()
    {
        var (owls, field) = FoundOwls();
        CheckGuardGoesHome(field, () => Ask(() => Alliances.Dissolve(server.World, owls, TestClock.Start)));
    }

    [Fact]
    public void A_guard_goes_home_when_the_city_moves()
    {
        FoundOwls();
        // The guarded place is Bert's city this time, not the field. The guests are counted inside
        // the change, because Anna's army is one of them only after it has arrived.
        CheckGuardGoesHome(HomeOf("Bert"), () =>
        {
            Assert.Equal(["Anna"], GuestsOfBert());
            Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN));
        });
        Assert.Empty(GuestsOfBert());

        string[] GuestsOfBert() =>
            Ask(() =>
                server.Player("Bert").Own<City>().Single().GuestArmies.Select(static guest => guest.Name).ToArray()
            );
    }

    [Fact]
    public void A_guard_goes_home_when_the_fort_is_pulled_down()
    {
        var (owls, field) = FoundOwls();
        // Forts.PlaceOf gives the tile for both the march and the order to pull the fort down, so
        // the two always mean the same place.
        var fort = Ask(() => Forts.PlaceOf(server.AddFort(owls, field.X, field.Y + 9)));
        CheckGuardGoesHome(fort, () =>
            Assert.Null(bert.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, new MapPoint { X = fort.X, Y = fort.Y }))
        );
    }

    [Fact]
    public void Guests_in_a_city_bear_the_new_name_of_their_lord()
    {
        Ask(() => server.FoundAlliance("Owls", "Bert", "Anna"));
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_Defend, HomeOf("Bert")));
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND);
        // The name changes while the army is already a guest, so a name noted at its arrival would
        // be out of date.
        Assert.Null(anna.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, "Annabel"));
        Assert.Equal("Annabel", Ask(() => server.Player("Bert").Own<City>().Single().GuestArmies.Single().Name));
    }

    [Fact]
    public void Taking_free_land_does_not_attack_an_ally_who_searches_there()
    {
        var (x, y) = HomeOf("Bert");
        x += 5;
        Ask(() => server.FoundAlliance("Owls", "Bert", "Anna"));
        // Both sides get soldiers, so a fight by mistake would cost Anna some, and her total would
        // differ from the one noted before.
        server.Arm("Anna", soldiers: 500);
        server.Arm("Bert", soldiers: 2000);
        var before = Ask(() =>
        {
            var army = ArmyOf("Anna");
            // Puts the army on the tile without a march. Its status and its entry among the
            // standing armies have to agree, and the search lasts long enough for Bert to arrive
            // during it.
            army.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH;
            StandingArmies.Add(
                server.Player("Anna"),
                army,
                (x, y),
                MarchType.PURPOSE_TYPE_SEARCH,
                TestClock.Start + 900
            );
            return army.TotalCount;
        });
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, (x, y)));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN);
        // Bert must get the land, and Anna's army must be as large as before.
        Assert.Equal(
            ("Bert", before),
            Ask(() => (Fields.HolderOf(server.World, x, y)?.Name, ArmyOf("Anna").TotalCount))
        );
    }

    [Fact]
    public void A_defending_army_is_free_again_when_a_truce_ends_the_fight()
    {
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_Defend, home));
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND);
        server.Arm("Bert", soldiers: 500);
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, home));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT);
        // The defender is drawn into the fight too, which is the state that the truce has to undo.
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT, Status("Anna"));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = home.X, Y = home.Y }));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);
        // Anna's army goes back to defending rather than home, and the order below shows that it
        // can be commanded again.
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND, Status("Anna"));
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_RETURN, home));
    }

    [Fact]
    public void The_attack_alarm_ends_when_the_attacked_city_has_moved()
    {
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, home));
        server.Clock.Advance(1);
        // The alarm is raised while the attackers are still on their way, one step after they set
        // out.
        Assert.True(Ask(() => server.Player("Anna").Role.AlertFlag));
        Assert.Null(anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN));
        // Bert's army may still be marching to the old tile, but no city of Anna's is there any
        // more.
        server.PassTime(2, step: 1);
        Assert.False(Ask(() => server.Player("Anna").Role.AlertFlag));
    }

    [Fact]
    public void No_alliance_ends_an_enmity_while_its_fort_is_being_attacked()
    {
        var fort = Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna");
            server.FoundAlliance("Foxes", "Bert");
            return Forts.PlaceOf(server.AddFort(owls, home.X + 6, home.Y + 6));
        });
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_ENEMY }
            )
        );
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, fort));
        // No time has passed since Bert's order, so an army that has only just set out already
        // counts as an attack.
        Assert.Equal("UIAlliance_AttackUnderway", anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes"));
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_RETURN, home));
        // Calling the army back is enough; it need not be home yet.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes"));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);

        // Unlike an enmity, a friendship can be ended while the other alliance is attacking.
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_FRIEND }
            )
        );
        // A friendship takes a request and a consent, while the enmity above held after Bert's
        // order alone.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, new RelationOrder { Alliance = "Foxes" }));
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, home));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes"));
    }

    [Fact]
    public void Called_back_in_its_last_second_an_army_turns_where_it_is()
    {
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_FIGHT, (home.X + 5, home.Y)));
        // Give the route a corner, as most routes have.
        Ask(() =>
            server.Player("Anna").Role.Marches.Single().Way =
                $"{home.X},{home.Y},{TestClock.Start};{home.X + 10},{home.Y},{TestClock.Start + 10};{home.X + 10},{home.Y + 90},{TestClock.Start + 100}"
        );
        // The way is a list of x,y,time. It runs 10 tiles east until Start + 10, then 90 tiles
        // along Y until Start + 100. The clock is set to exactly that last moment, the edge case
        // for finding the leg the army is on.
        server.Clock.Stopped = TestClock.Start + 100;
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_RETURN, home));
        // The way back has to begin at the last point of the route, not at its corner or its
        // start.
        Assert.Equal(
            $"{home.X + 10},{home.Y + 90}",
            Ask(() => server.Player("Anna").Role.Marches.Single().StartTileText)
        );
    }
}
