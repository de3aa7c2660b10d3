using Server.World;

/// <summary>Tests that armies leave places where they may no longer be, and that no fight lasts forever.</summary>
public sealed class StayTests : IAsyncDisposable
{
    readonly LocalServer server = new(
        new()
        {
            Places = new FlatPlaces { Resource = (1, 1) },
            FixedTime = TestClock.Start,
        }
    );
    readonly TestClient anna;
    readonly TestClient bert;
    readonly (int X, int Y) home;

    public StayTests()
    {
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        home = HomeOf("Anna");
    }

    public async ValueTask DisposeAsync()
    {
        anna.Dispose();
        bert.Dispose();
        await server.DisposeAsync();
    }

    T Ask<T>(Func<T> question) => server.Loop.Ask(question);

    void Ask(Action action) => server.Loop.Ask(action);

    Army ArmyOf(string name) => Armies.Led(server.Player(name)).First();

    (int X, int Y) HomeOf(string name) => Ask(() => (ArmyOf(name).ReturnX, ArmyOf(name).ReturnZ));

    ARMY_DYNAMIC_STATUS Status(string name) => Ask(() => ArmyOf(name).MoveStatus);

    string? Send(TestClient client, string name, MarchType purpose, (int X, int Y) to) =>
        client.March(Ask(() => ArmyOf(name).Uid), purpose, to.X, to.Y);

    void Until(string name, ARMY_DYNAMIC_STATUS status)
    {
        for (var i = 0; i < 600 && Status(name) != status; i++)
            server.Clock.Advance(1);
        Assert.Equal(status, Status(name));
    }

    [Theory]
    [InlineData("the field is given up")]
    [InlineData("its player leaves the alliance")]
    [InlineData("the field's lord leaves the alliance")]
    [InlineData("the alliance is dissolved")]
    [InlineData("the city moves")]
    [InlineData("the fort falls")]
    public void A_guard_goes_home_when(string change)
    {
        var field = (X: home.X + 5, home.Y);
        var owls = Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Bert", "Anna");
            Fields.Take(server, server.Player(change == "the field is given up" ? "Anna" : "Bert"), field.X, field.Y);
            if (change == "the fort falls")
                server.AddFort(owls, field.X, field.Y + 9);
            return owls;
        });
        Assert.Null(
            Send(
                anna,
                "Anna",
                MarchType.PURPOSE_TYPE_Defend,
                change switch
                {
                    "the city moves" => HomeOf("Bert"),
                    "the fort falls" => (field.X, field.Y + 9),
                    _ => field,
                }
            )
        );
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND);
        server.PassTime(60);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND, Status("Anna"));
        // Returns the guests whom Bert, the owner of the city, can see there.
        string[] Guests() =>
            Ask(() =>
                server.Player("Bert").Own<City>().Single().GuestArmies.Select(static guest => guest.Name).ToArray()
            );
        Assert.Equal(change == "the city moves" ? ["Anna"] : [], Guests());
        switch (change)
        {
            case "the field is given up":
                Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = field.X, Y = field.Y }));
                server.PassTime(600);
                break;
            case "its player leaves the alliance":
                Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_QUIT));
                break;
            case "the field's lord leaves the alliance":
                Ask(() => Alliances.Leave(owls, server.Player("Bert"), TestClock.Start));
                break;
            case "the alliance is dissolved":
                Ask(() => Alliances.Dissolve(server.World, owls, TestClock.Start));
                break;
            case "the city moves":
                Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN));
                break;
            case "the fort falls":
                Assert.Null(
                    bert.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, new MapPoint { X = field.X, Y = field.Y + 9 })
                );
                break;
        }
        server.Clock.Advance(1);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN, Status("Anna"));
        Assert.Empty(Guests());
        Assert.Contains(anna.ReadNews(), static news => news.StartsWith("March_SentHome#"));
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);
    }

    [Fact]
    public void Guests_in_a_city_bear_the_new_name_of_their_lord()
    {
        Ask(() => server.FoundAlliance("Owls", "Bert", "Anna"));
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_Defend, HomeOf("Bert")));
        Until("Anna", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND);
        Assert.Null(anna.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, "Annabel"));
        Assert.Equal("Annabel", Ask(() => server.Player("Bert").Own<City>().Single().GuestArmies.Single().Name));
    }

    [Fact]
    public void Taking_free_land_does_not_attack_an_ally_who_searches_there()
    {
        var (x, y) = HomeOf("Bert");
        x += 5;
        Ask(() => server.FoundAlliance("Owls", "Bert", "Anna"));
        server.Arm("Anna", 500);
        server.Arm("Bert", 2000);
        var before = Ask(() =>
        {
            var army = ArmyOf("Anna");
            army.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH;
            Garrisons.Add(server.Player("Anna"), army, (x, y), MarchType.PURPOSE_TYPE_SEARCH, TestClock.Start + 900);
            return army.TotalCount;
        });
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, (x, y)));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN);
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
        server.Arm("Bert", 500);
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, home));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT, Status("Anna"));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = home.X, Y = home.Y }));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND, Status("Anna"));
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_RETURN, home));
    }

    [Fact]
    public void The_attack_alarm_ends_when_the_attacked_city_has_moved()
    {
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, home));
        server.Clock.Advance(1);
        Assert.True(Ask(() => server.Player("Anna").Role.AlertFlag));
        Assert.Null(anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN));
        server.PassTime(2, 1);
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
        Assert.Equal("UIAlliance_AttackUnderway", anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes"));
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_RETURN, home));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes"));
        Until("Bert", ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);

        // Unlike an enmity, a friendship can be ended while the other alliance is attacking.
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_FRIEND }
            )
        );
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
        server.Clock.Stopped = TestClock.Start + 100;
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_RETURN, home));
        Assert.Equal(
            $"{home.X + 10},{home.Y + 90}",
            Ask(() => server.Player("Anna").Role.Marches.Single().StartTileText)
        );
    }
}
