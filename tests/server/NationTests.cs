using Common;
using Server;
using Server.Features;
using Server.Wire;
using Server.World;

/// <summary>Tests of an alliance that takes a famous city, benefits from it, and becomes a nation.</summary>
public sealed class NationTests : IDisposable
{
    const int Wood = 2;
    const int Red = 0;
    const int Kingdom = 3;

    /// <summary>A city near Anna's, in an area whose famous city brings wood.</summary>
    static readonly Landmark famous = new(1803, 315, AreaKind.Capital, 6, "CityHead1#CityTail1");

    static readonly Landmark second = famous with { X = 2200 };

    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    LocalServer server;

    public NationTests() => server = Open();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    LocalServer Open() =>
        new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [famous, second] },
                FixedTime = TestClock.Start,
                Folder = folder,
            }
        );

    Alliance Owls => Alliances.Named(server.World, "Owls")!;
    MapCity City => Cities.At(server, famous.X, famous.Y)!;
    MapCity Second => Cities.At(server, second.X, second.Y)!;

    T Ask<T>(Func<T> question) => server.Loop.Ask(question);

    void Ask(Action action) => server.Loop.Ask(action);

    int WoodOf(string name) => Ask(() => Purse.Stock(server.Player(name), Wood).Increment);

    string? Attack(TestClient client, string name)
    {
        var army = server.Arm(name, 100_000);
        return client.March(army, MarchType.PURPOSE_TYPE_FIGHT, famous.X + 1, famous.Y);
    }

    /// <summary>
    /// Makes Anna the leader of the Owls and Bert a member without an office. Carl is in no alliance.
    /// </summary>
    void Gather()
    {
        Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
    }

    void TakeCity() => Ask(() => Cities.Take(server, server.Player("Anna"), City));

    [Fact]
    public async Task Members_take_a_city_live_on_it_and_raise_it()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Assert.Equal("March_ForAlliances", Attack(carl, "Carl"));
        Gather();
        var woodBefore = WoodOf("Bert");
        for (var i = 0; i < 20 && Ask(() => City.Alliance is null); i++)
        {
            Assert.Null(Attack(anna, "Anna"));
            server.PassTime(600);
        }
        Assert.Equal(
            ("Owls", 6, woodBefore + 1000),
            (Ask(() => City.Alliance?.Name), Ask(() => City.Level), WoodOf("Bert"))
        );
        const string wood = "22";
        bert.Ask(
            C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER,
            new BuffQuestion
            {
                Target = Ask(() => server.Player("Bert").Uid),
                Kind = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER,
                Form = QUERYTYPE.BUFF,
            }
        );
        Assert.Contains(wood, bert.Answer<BuffList>(S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER).Buffs);
        Assert.Equal("March_OwnField", Attack(bert, "Bert"));
        // All players can read who conquered the city first.
        Assert.Equal(
            $"Anna,{Ask(() => server.Player("Anna").Role.PhotoID)}",
            carl.AskForTile(famous.X, famous.Y).FirstConquerors
        );
        bert.Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
        var place = new AlliancePlace
        {
            Area = 31181,
            Name = famous.Name,
            Kind = (int)famous.Kind,
            X = famous.X,
            Y = famous.Y,
            Level = famous.Level,
        };
        Assert.Equal([place], bert.Answer<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO).Places);

        // Members fill the city's stores, but only officers can spend from them.
        var carrier = Ask(() => Armies.Led(server.Player("Bert")).Single().Uid);
        Ask(() =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.GiveBeyondLimit(server.Player("Bert"), kind, 50_000);
            City.State![FamousCities.Stock(3)] = 10_000L;
            City.State[FamousCities.Stock(4)] = 10_000L;
        });
        Assert.Equal(
            "UI_FortUpgrade_Tip",
            anna.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
                new MapPoint { X = famous.X, Y = famous.Y }
            )
        );
        Assert.Null(bert.Carry(carrier, famous.X, famous.Y, (1, 20_000), (2, 20_000)));
        server.PassTime(600);
        Assert.Equal(
            "UIAlliance_NoRight",
            bert.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
                new MapPoint { X = famous.X, Y = famous.Y }
            )
        );
        Assert.Equal(
            "March_Foreign",
            carl.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
                new MapPoint { X = famous.X, Y = famous.Y }
            )
        );
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
                new MapPoint { X = famous.X, Y = famous.Y }
            )
        );
        Assert.Equal(
            "UI_FortUpgrade_Tip",
            anna.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
                new MapPoint { X = famous.X, Y = famous.Y }
            )
        );
        server.PassTime(2 * 3600);
        Assert.Equal(
            (7, 14000, woodBefore + 1150),
            (Ask(() => City.Level), Ask(() => Cities.MaxWallHealth(City)), WoodOf("Bert"))
        );

        // A player who leaves the alliance loses the city's benefits.
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_QUIT));
        server.Clock.Advance(1);
        Assert.Equal(woodBefore, WoodOf("Bert"));
        await server.DisposeAsync();
    }

    [Fact]
    public async Task A_nation_is_founded_everybody_sees_its_colour_and_it_outlives_the_server()
    {
        using (var anna = TestClient.Settled(server))
        using (var bert = TestClient.Settled(server, "Bert"))
        using (var carl = TestClient.Settled(server, "Carl"))
        {
            Gather();
            TakeCity();
            anna.Ask(AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND);
            Assert.Equal(
                [
                    (NationNeed.FamousCities, true),
                    (NationNeed.Level, false),
                    (NationNeed.Era, false),
                    (NationNeed.GreatCities, true),
                ],
                anna.Answer<NationConditionList>(AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION)
                    .Conditions.Select(static condition => (condition.Need, condition.IsMet))
            );
            Assert.Equal("AllianceNation251", anna.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
            Ask(() =>
            {
                Eras.Begin(server.World, 1, server.Clock.Now);
                Owls.Level = 2;
            });
            Assert.Equal("UIAlliance_NoRight", bert.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
            var chosen = new NationColourChosen
            {
                IsAccepted = true,
                Colour = new() { Nation = "Owls", Colour = Red },
            };
            Assert.Equal(chosen, carl.Answer<NationColourChosen>(AllianceAnswers.SC_GUILD_STATE_COLOUR));
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_ESTABLISH_STATE));
            Assert.Equal(
                (NationRanks.Duchy, 25 + 8),
                Ask(() => (server.Player("Bert").Role.GuildState, Alliances.MaxMembers(Owls)))
            );
            // The nation can't be founded a second time, and can't become a kingdom yet.
            Assert.Equal("AllianceNation251", anna.Refusal(AllianceOrders.CS_GUILD_ESTABLISH_STATE));
            anna.Ask(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, Kingdom);
            const int refused = 0;
            Assert.Equal([refused], anna.Answer(AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE));
        }
        await server.DisposeAsync();

        server = Open();
        using var stranger = TestClient.Settled(server, "Dora");
        server.Clock.Advance(1);
        stranger.Refusal(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR);
        stranger.Ask(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);
        var province = new NationProvince
        {
            Province = 6001,
            Colour = Red,
            Nation = "Owls",
        };
        Assert.Equal(
            [province],
            stranger.Answer<NationProvinceList>(AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR).Provinces
        );
        Ask(() =>
        {
            // With a single city left, a kingdom becomes a duchy. Taking the other city counts as beating a kingdom.
            var foxes = server.FoundAlliance("Foxes", "Carl");
            Cities.Take(server, server.Player("Anna"), Second);
            Owls.State = Kingdom;
            Cities.Take(server, server.Player("Carl"), Second);
            Assert.Equal(
                (NationRanks.Duchy, 1, 0),
                (Owls.State, Nations.CountBeaten(foxes, Kingdom), Nations.CountBeaten(foxes, NationRanks.Duchy))
            );
            // A nation without cities ends, and another one can use its colour.
            Cities.Take(server, server.Player("Carl"), City);
            Assert.Equal(((int)GuildLevel.Alliance, 1), (Owls.State, Nations.CountBeaten(foxes, NationRanks.Duchy)));
        });
        server.Clock.Advance(1);
        Assert.Equal([new WideText("Owls"), 0], stranger.Answer(AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD));
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Both_shops_sell_a_good_once_a_day()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Gather();
        Ask(() =>
        {
            foreach (var name in new string[] { "Anna", "Bert" })
                Deeds.AddWallDamage(server.Player(name), 10_000);
        });
        const int buy = ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY;
        const int levelCards = 1;
        Assert.Null(anna.Refusal(buy, levelCards));
        Assert.Equal(9600, Ask(() => server.Player("Anna").Role.CurAtkCityValue));
        // The alliance's list shows the total exploit of each member, which doesn't go down when a member spends some.
        anna.Ask(AllianceOrders.CS_GUILD_MEMBER_LIST);
        var members = anna.Answer<MemberPage>(AllianceAnswers.SC_GUILD_MEMBER_LIST).Members;
        Assert.Equal([10_000, 10_000], members.Select(static member => member.AttackPoints));
        Assert.Equal("CountryShopPanel011", anna.Refusal(buy, levelCards));
        Assert.Equal(0, ShopMark());
        server.Clock.Advance(86_400);
        Assert.Equal(1, ShopMark());
        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, Marks.ConquestShop);
        Assert.Null(anna.Refusal(buy, levelCards));
        Assert.Equal(0, ShopMark());

        int LeftOf(int award) => Owls.Goods.Find(good => good.Award == award)!.Left;
        long ShopMark() =>
            Ask(() =>
                server.Player("Anna").Role.RedPointMarks.Sum(static mark => mark.Flags64 >> Marks.ConquestShop & 1)
            );

        const int everyNation = 13121;
        Assert.Equal("CountryShopPanel011", anna.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, everyNation));
        TakeCity();
        Ask(() => Nations.SetRank(server, Owls, NationRanks.Duchy));
        server.Clock.Advance(1);
        Assert.Equal("CountryShop_Newcomer", bert.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, everyNation));
        server.Clock.Advance(3 * 86_400);
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, everyNation));
        Assert.Equal(
            (7500, 4),
            Ask(() =>
                (server.Player("Bert").Role.CurAtkCityValue, Owls.Goods.Find(good => good.Award == everyNation)!.Left)
            )
        );
        Assert.Equal("CountryShopPanel011", bert.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, everyNation));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, everyNation));
        server.Clock.Advance(86_400);
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, everyNation));
        // More cities add goods to the shop on the same day. Losing and taking the cities again must not add them a
        // second time.
        const int ofThreeCities = 13122;
        var goods = Ask(() => Owls.Goods.Count);
        for (var again = 0; again < 2; again++)
        {
            Ask(() =>
            {
                var cities = Owls.Cities;
                foreach (var x in new int[] { 100, 200 })
                    cities.Add(
                        new()
                        {
                            X = x,
                            Y = 100,
                            Kind = (int)AreaKind.Capital,
                            Level = 6,
                        }
                    );
            });
            server.Clock.Advance(1);
            Ask(() =>
            {
                foreach (var city in Owls.Cities.Skip(1).ToList())
                    Owls.Cities.Remove(city);
            });
            server.Clock.Advance(1);
        }
        Assert.Equal((goods + 2, 5, 4), Ask(() => (Owls.Goods.Count, LeftOf(ofThreeCities), LeftOf(everyNation))));
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Orders_buy_a_search_for_treasure()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Gather();
        const int search = ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE;
        Assert.Equal("TreasurePanel009", anna.Refusal(search, 1));
        Ask(() => Eras.Begin(server.World, 3, server.Clock.Now));
        Assert.Equal("war_insufficient_amount", anna.Refusal(search, 1));
        Assert.Equal("TreasurePanel_Cities", anna.Refusal(search, 2));
        Ask(() => Owls.Orders = 100);
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(search, 1));
        Assert.Null(anna.Refusal(search, 1));
        Assert.Null(anna.Refusal(search, 1));
        Assert.Equal("TreasurePanel_Enough", anna.Refusal(search, 1));
        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA);
        var state = new TreasureHuntState
        {
            FamousCities = 0,
            Today = 2,
            MostPerDay = 2,
            Week = 2,
            MostPerWeek = 6,
            Orders = 60,
        };
        Assert.Equal(state, anna.Answer<TreasureHuntState>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DATA));
        Assert.Equal(
            4,
            Ask(() =>
                server
                    .World.Only<FrontierPiece>()
                    .Treasures.Count(treasure => treasure.Once && treasure.Near == server.Player("Bert").Uid)
            )
        );
        Assert.Equal(
            ["Anna", "2"],
            Ask(() => Mails.Box(server.Player("Bert")).Last(static mail => mail.Title == "UIAlliance_Treasure"))
                .Content.Split('#')[1]
                .Split(',')[..2]
        );
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Wonders_and_gold_belong_to_the_whole_alliance()
    {
        await server.DisposeAsync();
        var wonder = new Landmark(1803, 325, AreaKind.FirstWonder, 1, "Wonder_19");
        var x = 1805;
        var y = 318;
        server = new(
            new()
            {
                Places = new FlatPlaces
                {
                    Landmarks = [wonder],
                    Resource = (GreatPlaces.Gold, 5),
                    Open = true,
                },
                FixedTime = TestClock.Start,
            }
        );
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Assert.Equal("March_ForAlliances", Send(carl, "Carl", MarchType.PURPOSE_TYPE_FIGHT));
        Gather();
        Ask(() =>
        {
            foreach (var city in server.Player("Bert").Own<City>())
                city.Buildings.Add(
                    new()
                    {
                        ChunkId = 12,
                        BuildingType = BuildType.BUILD_TYPE_TAXATION,
                        Level = 1,
                    }
                );
            return server.FoundAlliance("Foxes", "Carl");
        });
        var taxesBefore = TaxesOf(bert);
        var woodBefore = WoodOf("Bert");

        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_FIGHT));
        server.PassTime(600);
        bert.Ask(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID);
        var field = new AllianceField
        {
            Kind = GreatPlaces.Gold,
            Level = 5,
            X = x,
            Y = y,
        };
        Assert.Equal([field], bert.Answer<AllianceFieldList>(AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO).Fields);
        Assert.Equal(
            (1, true),
            Ask(() =>
                (
                    Totals.Of(server.Player("Anna"), TaskCriteria.EventsFor(34, "")!.Value),
                    Totals.Of(server.Player("Anna"), TaskCriteria.EventsFor(36, "1")!.Value) > 0
                )
            )
        );
        Assert.Equal(taxesBefore + 500, TaxesOf(bert));
        Assert.Equal("March_OwnField", Send(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT));
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_Defend));
        Assert.Equal("March_NoEnemy", Send(carl, "Carl", MarchType.PURPOSE_TYPE_FIGHT));
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = x, Y = y }));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = x, Y = y }));
        server.PassTime(700);
        Assert.Empty(Ask(() => AllianceLand.Of(Owls).ToList()));
        Assert.Equal(
            $"Anna,{GreatPlaces.Gold},{x},{y}",
            Ask(() => Owls.Log.Single(static entry => entry.Type == AllianceNews.LandGivenUp).Content)
        );

        Ask(() =>
        {
            Cities.Take(server, server.Player("Anna"), Cities.At(server, wonder.X, wonder.Y)!);
            var held = Cities.At(server, wonder.X, wonder.Y)!.State!;
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                held[FamousCities.Stock(kind)] = 50_000L;
            Eras.Begin(server.World, 1, server.Clock.Now);
        });
        Assert.Contains("UIAlliance_CityTaken#Anna,@,Wonder_19", bert.ReadNews());
        // Players who join later also see the wonder, no matter how far away they live.
        using var dora = TestClient.Settled(server, "Dora", 10001);
        Assert.False(Sees("Dora"));
        Ask(() => Alliances.Join(Owls, server.Player("Dora"), server.Clock.Now));
        Assert.True(Sees("Dora"));
        server.Clock.Advance(1);
        Assert.Equal(woodBefore + 300, WoodOf("Bert"));
        Assert.Null(
            Ask(() => Targets.Refusal(server, server.Player("Bert"), MarchType.PURPOSE_TYPE_SWEEP, wonder.X, wonder.Y))
        );
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP,
                new MapPoint { X = wonder.X, Y = wonder.Y }
            )
        );
        server.PassTime(5 * 3600, 3600);
        bert.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);
        var ranking = bert.Answer<WonderHolderList>(ServerMsgDefine.SERVER_CUSTOMMSG_WONDERWAR_RANKINFO);
        Assert.True(ranking.OwnSeconds >= 5 * 3600);
        Assert.Equal(ranking.OwnSeconds, ranking.Holders.Single().Seconds);
        Assert.Equal(
            (2, 20_000, woodBefore + 600),
            (
                Ask(() => Cities.At(server, wonder.X, wonder.Y)!.Level),
                Ask(() => Cities.MaxWallHealth(Cities.At(server, wonder.X, wonder.Y)!)),
                WoodOf("Bert")
            )
        );
        // In the eras of the empires, holding wonders is a contest of its own.
        Ask(() => Eras.Begin(server.World, 5, server.Clock.Now));
        server.Clock.Advance(1);
        Assert.Contains(
            "Letter_ContestText#@,AllianceActivityScrollItem44,1",
            Ask(() => Mails.Box(server.Player("Bert")).Select(static mail => mail.Content).ToList())
        );
        await server.DisposeAsync();

        bool Sees(string name) =>
            Ask(() => server.Player(name).Role.RevealedAreas.Any(static area => area.AreaId == 6001));

        string? Send(TestClient client, string name, MarchType purpose) =>
            client.March(server.Arm(name, 100_000), purpose, x, y);

        int TaxesOf(TestClient client)
        {
            client.Ask(TaxationOrders.C2S_SUB_MSG_GET_TAXTION);
            return (int)client.Answer(SCBuildConstuct.SC_BUILD_TAXION_COUNT)[0];
        }
    }
}
