/*
 * Checks that land taken by one player serves the whole alliance: its income, its orders, its view
 * of the map and its rankings. The constructor prepares a server with a wonder and gold, and puts
 * Anna and Bert into one alliance. The test framework creates a new instance for each test, so no
 * test sees another's conquests. Gold is conquered with real marches, while TakeWonder hands over
 * the wonder directly, so that those tests don't depend on a fight. Mostly Anna acts and Bert is
 * asked, which shows that a member benefits without taking part.
 */
using Server.Features;
using Server.World;

/// <summary>Tests of fields with gold, and of wonders. Both belong to a whole alliance.</summary>
public sealed class WonderTests : ServerTest
{
    const MarchType Fight = MarchType.PURPOSE_TYPE_FIGHT;

    /// <summary>
    /// Describes only where the wonder is and what it is. Its owner, level and stock belong to the
    /// city on each server, which Wonder looks up.
    /// </summary>
    static readonly Landmark wonder = new(1803, 325, AreaKind.FirstWonder, 1, "Wonder_19");
    /// <summary>
    /// Static fields are initialized in the order of the text, so this has to stay below the wonder
    /// it reads.
    /// </summary>
    static readonly MapPoint wonderPoint = new() { X = wonder.X, Y = wonder.Y };

    /// <summary>A field with gold near the players' cities.</summary>
    static readonly MapPoint gold = new() { X = 1805, Y = 318 };

    readonly TestClient anna;
    readonly TestClient bert;

    public WonderTests()
    {
        server = new(
            new()
            {
                Places = new FlatPlaces
                {
                    Landmarks = [wonder],
                    Resource = (GreatPlaces.Gold, Level: 5),
                    Open = true,
                },
                FixedTime = TestClock.Start,
            }
        );
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        // Both players must have settled before, as they are found by name. Anna, who is named
        // first, may later give up land, and Bert may not.
        Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
    }

    public override async Task DisposeAsync()
    {
        // The clients are closed before the server that they are connected to.
        anna.Dispose();
        bert.Dispose();
        await server.DisposeAsync();
    }

    /// <summary>
    /// Looks up the alliance again on each use, and is used inside Ask.
    /// </summary>
    Alliance Owls => Alliances.Named(server.World, "Owls")!;

    [Fact]
    public void Members_share_the_gold_that_one_of_them_conquers()
    {
        using var carl = TestClient.Settled(server, "Carl");
        Assert.Equal(MarchRefusals.ForAlliances, Send(carl, "Carl", Fight));
        // With an alliance of his own, Carl is no longer refused for lacking one, so his later
        // attack gets a different reason.
        Ask(() => server.FoundAlliance("Foxes", "Carl"));
        // Bert gets the building for taxes before the first count, so that the difference of 500
        // comes from the gold alone.
        Ask(() => server.Build(server.Player("Bert"), BuildType.BUILD_TYPE_TAXATION));
        var taxesBefore = TaxesOf(bert);

        Assert.Null(Send(anna, "Anna", Fight));
        server.PassTime(10 * Minute);
        Assert.Equal(taxesBefore + 500, TaxesOf(bert));
        bert.Ask(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID);
        var field = new AllianceField
        {
            Kind = GreatPlaces.Gold,
            Level = 5,
            X = gold.X,
            Y = gold.Y,
        };
        Assert.Equal([field], bert.Answer<AllianceFieldList>(AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO).Fields);
        // Taking the gold counts exactly once. For storming it, the test only requires that
        // something was counted.
        Assert.Equal((1, true), (CountFor(TaskCriteria.TakeGold, ""), CountFor(TaskCriteria.StormGold, "1") > 0));

        // All members can defend the field, but only officers can give it up.
        Assert.Equal(MarchRefusals.AlreadyOurs, Send(bert, "Bert", Fight));
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_Defend));
        Assert.Equal(MarchRefusals.NoEnemy, Send(carl, "Carl", Fight));
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, gold));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, gold));
        // Giving up the field takes time, and 700 seconds are enough for it.
        server.PassTime(700);
        Assert.Empty(Ask(() => AllianceLand.Of(Owls).ToList()));
        Assert.Equal(
            $"Anna,{GreatPlaces.Gold},{gold.X},{gold.Y}",
            Ask(() => Owls.Log.Single(static entry => entry.Type == AllianceLogEvent.LandGivenUp).Content)
        );

        string? Send(TestClient client, string name, MarchType purpose) =>
            client.March(server.Arm(name, soldiers: 100_000), purpose, gold.X, gold.Y);

        // Throws if no event belongs to the criterion, so an unknown task fails the test instead
        // of counting as 0.
        long CountFor(int task, string info) =>
            Ask(() => Totals.Of(server.Player("Anna"), TaskProgress.EventsFor(new(task, info))!.Value));

        static int TaxesOf(TestClient client)
        {
            client.Ask(TaxationOrders.C2S_SUB_MSG_GET_TAXTION);
            return (int)client.Answer(SCBuildConstuct.SC_BUILD_TAXION_COUNT)[0];
        }
    }

    /// <summary>
    /// Bert's income of wood is compared with the same starting value both times: it is 300 higher
    /// after the conquest and 600 higher after the wonder is raised to level 2.
    /// </summary>
    [Fact]
    public void A_wonder_helps_all_members_and_can_be_raised()
    {
        var woodBefore = WoodOfBert();
        TakeWonder();
        Assert.Contains("UIAlliance_CityTaken#Anna,@,Wonder_19", bert.ReadNews());
        server.Clock.Advance(1);
        Assert.Equal(woodBefore + 300, WoodOfBert());
        Assert.Null(
            Ask(() => Targets.Refusal(server, server.Player("Bert"), MarchType.PURPOSE_TYPE_SWEEP, wonder.X, wonder.Y))
        );

        // The alliance can pay for this because TakeWonder has filled the wonder's stock.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP, wonderPoint));
        server.PassTime(5 * Hour, step: Hour);
        Assert.Equal((2, 20_000), Ask(() => (Wonder().Level, Cities.MaxWallHealth(Wonder()))));
        Assert.Equal(woodBefore + 600, WoodOfBert());

        int WoodOfBert() => Ask(() => Purse.Stock(server.Player("Bert"), (int)ResType.RESOURCE_TYPE_WOOD).Increment);
    }

    [Fact]
    public void Members_see_their_wonder_no_matter_how_far_away_they_live()
    {
        TakeWonder();
        // Dora settles in another province, and joining the alliance is all that changes between
        // the two checks.
        using var dora = TestClient.Settled(server, "Dora", province: 10001);
        Assert.False(SeesWonder());
        Ask(() => Alliances.Join(Owls, server.Player("Dora"), server.Clock.Now));
        Assert.True(SeesWonder());

        bool SeesWonder() =>
            Ask(() =>
                server.Player("Dora").Role.ExploredProvinces.Any(static area => area.AreaId == TestClient.Province)
            );
    }

    [Fact]
    public void Alliances_compete_for_the_longest_time_with_a_wonder()
    {
        TakeWonder();
        server.PassTime(5 * Hour, step: Hour);
        bert.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);
        var ranking = bert.Answer<WonderHolderList>(ServerMsgDefine.SERVER_CUSTOMMSG_WONDERWAR_RANKINFO);
        // The time counts from the conquest to the question, so it is at least the five hours that
        // passed. As no other alliance holds a wonder, the only entry of the ranking must show the
        // same time.
        Assert.True(ranking.OwnSeconds >= 5 * Hour);
        Assert.Equal(ranking.OwnSeconds, ranking.Holders.Single().Seconds);
        // In the eras of the empires, holding wonders is a contest of its own.
        Ask(() => Eras.Begin(server.World, era: 5, server.Clock.Now));
        server.Clock.Advance(1);
        Assert.Contains(
            "Letter_ContestText#@,AllianceActivityScrollItem44,1",
            Ask(() => Mails.Box(server.Player("Bert")).Select(static mail => mail.Content).ToList())
        );
    }

    /// <summary>
    /// Returns the city as it is now, so level and stock are current. It is used inside Ask.
    /// </summary>
    MapCity Wonder() => Cities.At(server, wonder.X, wonder.Y)!;

    /// <summary>Gives the wonder to Anna's alliance, with enough goods to raise it.</summary>
    void TakeWonder() =>
        Ask(() =>
        {
            Cities.Take(server, server.Player("Anna"), Wonder());
            // Kinds of goods are numbered from 1, and Purse.Kinds is the last one, so the loop
            // includes it.
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Wonder().State![FamousCities.Stock(kind)] = 50_000L;
            Eras.Begin(server.World, era: 1, server.Clock.Now);
        });
}
