using Server.Features;
using Server.World;

/// <summary>
/// Tests of fleets that trade and do errands for trade houses, and of exchanging resources at the market.
/// </summary>
public sealed class TradeTests
{
    const int Shipyard = 55;
    const int Market = 13;
    const int Merchant = 2;
    const int Day = 86400;
    const int SailToHouse = 150;

    static T Ask<T>(LocalServer server, Func<Player, T> question) =>
        server.Loop.Ask(() => question(server.Player("Anna")));

    static void Ask(LocalServer server, Action<Player> change) => server.Loop.Ask(() => change(server.Player("Anna")));

    static long Copper(LocalServer server) => Ask(server, static anna => Purse.Money(anna, Purse.Copper).Value);

    static int Today(LocalServer server) => Ask(server, static anna => anna.Role.TradeHouseTaskCompleteCount);

    static TaskState State(LocalServer server) =>
        Ask(server, static anna => (TaskState)(Trades.Of(anna).SingleOrDefault()?.State ?? 0));

    static void Build(LocalServer server, int type, int level) => Ask(server, anna =>
        {
            var buildings = anna.Own<City>().Single().Buildings;
            server.Rules.BuildingRaised(
                anna,
                buildings.Add(
                    new()
                    {
                        ChunkId = type,
                        AreaId = 1,
                        BuildingType = (BuildType)type,
                        Level = level,
                    }
                )
            );
            return true;
        });

    /// <summary>Starts a server with a player whose fleet is at the nearest trade house.</summary>
    static (LocalServer Server, TestClient Client, string Army, int House) AtHouse()
    {
        var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Open = true },
                FixedTime = TestClock.Start,
            }
        );
        var client = TestClient.Settled(server);
        Build(server, Shipyard, 2);
        var (army, x, y) = Ask(server, anna =>
        {
            var army = Armies.Led(anna).Single();
            foreach (var (hero, position) in new (string, int)[] { ("Hero4001", 4), ("Hero4002", 5) })
            {
                Heroes.Recruit(anna, hero);
                Armies.Join(anna, army, anna.Own<Hero>().Last(), position);
            }
            return (army.Uid, army.ReturnX, army.ReturnZ);
        });
        var house = TradeHouses.All.MinBy(house => TradeHouses.Distance(TradeHouses.PlaceOf(house), (x, y)))!;
        var (goalX, goalY) = TradeHouses.PlaceOf(house);
        var order = TestOrders.March(army, MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC, goalX, goalY);
        Assert.Equal("tips_trade_house_error_100", client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));
        Ask(server, static anna =>
        {
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single()))
            {
                hero.SoldierCount = hero.SoldierCountMax;
                hero.AssistJob = Merchant;
                hero.Policy = 120f;
            }
            Armies.UpdateTotals(anna, Armies.Led(anna).Single());
        });
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_MARCH, order));
        Arrive(server);
        return (server, client, army, house.TradeID);
    }

    static void Arrive(LocalServer server)
    {
        server.Clock.Advance(
            Math.Max(1, Ask(server, static anna => Armies.Led(anna).Single().PredictTime) - server.Clock.Now + 1)
        );
        server.Clock.Advance(1);
    }

    static FleetOffer Fleet(int house, string offer, string army) =>
        new()
        {
            House = house,
            Offer = offer,
            Army = army,
        };

    /// <summary>Returns the first offer of a trade house.</summary>
    static string Offer(TestClient client, int house)
    {
        client.Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, house);
        return client.Answer<TradeHouseOffers>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO).Offers[0].Id;
    }

    [Fact]
    public async Task Harbours_near_a_moved_city_are_known_at_once()
    {
        var (x, y) = TradeHouses.PlaceOf(TradeHouses.All[^1]);
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [new(x + 20, y, 1, 1, "CityHead1#CityTail1")] },
                FixedTime = TestClock.Start,
            }
        );
        using var anna = TestClient.Settled(server);
        Build(server, Shipyard, 2);
        HashSet<int> Known() =>
            Ask(server, static anna => anna.Role.ExchangeHouses.Select(static house => house.SourceTrade).ToHashSet());
        var knownBefore = Known();
        Assert.NotEmpty(knownBefore);
        // One of these houses is still waiting for an errand that can't be finished anywhere else, so it must stay in
        // the list of houses.
        var favour = GameTables
            .Get<TradeErrandConfig>()
            .Rows.First(errand =>
                knownBefore.Contains(errand.TradeID)
                && GameTables.Get<TaskMainConfig>().Find(errand.TaskID)!.CriteriaType != SailToHouse
            );
        Ask(server, anna => anna.Role.HouseErrands.Add(new() { SourceTrade = favour.TradeID, TaskId = favour.TaskID }));
        anna.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = x + 20, Y = y });
        anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE);
        Assert.Contains(TradeHouses.All[^1].TradeID, Known());
        Assert.Equal([favour.TradeID], knownBefore.Intersect(Known()));
    }

    /// <summary>On days when the harbours talk about a house, trading there must bring more than usual.</summary>
    [Fact]
    public void Trading_with_a_house_that_the_harbours_talk_about_pays_more()
    {
        var seller = TradeHouses.All[0];
        var buyer = TradeHouses.All[1];
        var gains = Enumerable
            .Range(20_000, 10_000)
            .ToLookup(
                static day => TradeHouses.TrendOf(day),
                day => new TradeOffer(buyer, seller, 0, day) is var offer ? (double)(offer.Payment - offer.Price) : 0
            );
        var usual = gains[(TradeHouses.PaysMore, seller)].Average();
        Assert.True(gains[(TradeHouses.SellsForLess, seller)].Average() > usual);
        Assert.True(gains[(TradeHouses.PaysMore, buyer)].Average() > usual);
    }

    [Fact]
    public async Task Cancelling_automatic_marches_does_not_call_back_a_fleet()
    {
        var (server, client, army, house) = AtHouse();
        await using var _ = server;
        using var __ = client;
        Ask(server, static anna => Purse.GiveMoney(anna, Purse.Copper, 1_000_000));
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK,
                Fleet(house, Offer(client, house), army)
            )
        );
        server.Clock.Advance(11);
        Ask(server, anna => anna.Role.StandingOrders.Add(new() { ArmyUid = army, RoadText = "12,34" }));
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, army));
        Arrive(server);
        Assert.Equal(
            (0, TaskState.TH_TASK_STATE_DST_TO_SRC),
            (Ask(server, static anna => anna.Role.StandingOrders.Count), State(server))
        );
    }

    /// <summary>
    /// The fleet sails even if its player is away, waits if there is no money, and orders that are sent twice only
    /// count once.
    /// </summary>
    [Fact]
    public async Task A_trade_pays_once_and_the_day_ends_its_count()
    {
        var (server, client, army, house) = AtHouse();
        await using var _ = server;
        using var __ = client;
        Ask(server, static anna => Purse.PayMoney(anna, Purse.Copper, Purse.Money(anna, Purse.Copper).Value));
        // One hero is such a good merchant that the profit is a fifth higher.
        var merchant = Ask(server, static anna => Armies.HeroesOf(anna, Armies.Led(anna).Single()).Last());
        Ask(server, _ => merchant.OfficerSkills.Add(new() { SkillId = MerchantSkills.Salesmanship, Level = 5 }));
        var offer = Offer(client, house);
        Assert.Null(client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, Fleet(house, offer, army)));
        Assert.Equal(
            "tips_trade_house_error_7",
            client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, Fleet(house, offer, army))
        );
        Assert.Equal("Trade_Unsold", client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));
        server.Clock.Advance(11);
        Assert.Equal(1, Ask(server, static anna => Armies.Led(anna).Single().CanWithdraw));
        Arrive(server);
        Assert.Equal(TaskState.TH_TASK_STATE_NO_MONEY, State(server));
        Assert.Equal("Trade_Waits", client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));

        var (target, bill, gain) = Ask(server, static anna =>
            Trades.Of(anna).Single() is var trade
                ? (trade.TargetTrade, 300 * trade.SalePrice, 300 * (trade.BuyPrice - trade.SalePrice))
                : default
        );
        Assert.Equal(
            "UIRecruit015",
            client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, Fleet(target, offer, army))
        );
        Ask(server, anna => Purse.GiveMoney(anna, Purse.Copper, bill));
        Assert.Null(client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, Fleet(target, offer, army)));
        Assert.Null(client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, Fleet(target, offer, army)));
        Assert.Equal((TaskState.TH_TASK_STATE_DST_TO_SRC, 0), (State(server), Copper(server)));
        Assert.Null(client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, Fleet(house, offer, army)));
        Assert.Equal(0, Copper(server));
        Arrive(server);

        for (var times = 0; times < 2; times++)
            Assert.Null(client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, Fleet(house, offer, army)));
        Assert.True(gain > 0);
        Assert.Equal(bill + gain + gain / 5, Copper(server));
        Assert.True(Ask(server, _ => merchant.AssistExp) > 0);
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD,
                new EndVoyage { House = house, Offer = offer }
            )
        );
        Assert.Equal(TaskState.TH_TASK_STATE_CAN_GET_REWARD, State(server));
        for (var times = 0; times < 2; times++)
            Assert.Null(
                client.Refusal(
                    SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD,
                    new TradeBox
                    {
                        House = house,
                        Offer = offer,
                        Box = 3,
                    }
                )
            );
        Assert.Equal(
            ("3", 1, TaskState.TH_TASK_STATE_GETTED_REWARD),
            Ask(server, static anna =>
                Trades.Of(anna).Single() is var trade ? (trade.IndexList, trade.UsedCount, trade.State) : default
            )
        );
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD,
                new EndVoyage { House = house, Offer = offer }
            )
        );
        Assert.Equal((TaskState.TH_TASK_STATE_NULL, 1), (State(server), Today(server)));
        server.Clock.Advance(Day);
        Assert.Equal(0, Today(server));
    }

    [Fact]
    public async Task A_fleet_that_cannot_pay_sails_back_and_is_free_again()
    {
        var (server, client, army, house) = AtHouse();
        await using var _ = server;
        using var __ = client;
        Ask(server, static anna => Purse.PayMoney(anna, Purse.Copper, Purse.Money(anna, Purse.Copper).Value));
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK,
                Fleet(house, Offer(client, house), army)
            )
        );
        Assert.Equal(1, Today(server));
        server.Clock.Advance(11);
        Arrive(server);
        Assert.Equal(["Trade_NeedsMoney#"], client.ReadNews());
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY,
                Fleet(Ask(server, static anna => Trades.Of(anna).Single().TargetTrade), "", army)
            )
        );
        Arrive(server);
        Assert.Equal((TaskState.TH_TASK_STATE_NULL, 0, 0), (State(server), Copper(server), Today(server)));
        Assert.Equal(0, Ask(server, static anna => anna.Role.TakenTradeOffers.Single().Times));
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));
        Assert.True(Ask(server, static anna => Armies.IsHome(Armies.Led(anna).Single())));
    }

    /// <summary>Lets a branch city fall while its fleet is at sea.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_player_who_loses_a_fleet_keeps_the_copper_and_can_take_other_errands(bool withGoods)
    {
        var (server, client, army, house) = AtHouse();
        await using var _ = server;
        using var __ = client;
        var branch = Ask(server, anna =>
        {
            var outpost = anna.Role.ExtraCities.Add(
                new()
                {
                    X = 50,
                    Y = 50,
                    CityUid = "C1",
                    Level = 1,
                }
            );
            return Armies.Of(anna, army)!.CityUID = Cities.TurnIntoBranch(server, anna, outpost).CityUid;
        });
        Ask(server, static anna => Purse.GiveMoney(anna, Purse.Copper, 1_000_000));
        var copperBefore = Copper(server);
        if (withGoods)
        {
            Assert.Null(
                client.Refusal(
                    SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK,
                    Fleet(house, Offer(client, house), army)
                )
            );
            server.Clock.Advance(11);
            Arrive(server);
            Assert.True(Copper(server) < copperBefore);
        }
        else
        {
            var errand = GameTables.Get<TradeErrandConfig>().Rows.First(errand => errand.TradeID == house).TaskID;
            Assert.Null(
                client.Refusal(
                    SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
                    new AcceptErrand
                    {
                        House = house,
                        Task = errand,
                        Army = army,
                    }
                )
            );
            server.Clock.Advance(11);
        }
        Ask(server, anna => Cities.RemoveHome(server, anna, anna.City((string)branch)!));
        server.Clock.Advance(1);
        Assert.Equal((TaskState.TH_TASK_STATE_NULL, copperBefore), (State(server), Copper(server)));
        client.Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, house);
        var reply = client.Answer<ErrandReply>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID);
        Assert.Equal((SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_IDState.Success, house), (reply.State, reply.House));
    }

    /// <summary>Does an errand that sends the ship to another house, and then exchanges goods.</summary>
    [Fact]
    public async Task A_trade_house_pays_for_errands_and_exchanges_goods_with_fleets_that_are_there()
    {
        var (server, client, army, house) = AtHouse();
        await using var _ = server;
        using var __ = client;
        int Next() =>
            GameTables
                .Get<TradeErrandConfig>()
                .Rows.Where(errand => errand.TradeID == house)
                .Select(static errand => errand.TaskID)
                .ElementAt(
                    Ask(server, static anna => anna.Role.HouseErrands.SingleOrDefault()?.PairsText.Length > 0) ? 1 : 0
                );
        int Tasks() =>
            Ask(server, static anna =>
                anna.Role.Tasks.Count(static task => task.Type == TaskTypes.TASK_TYPE_ACCESS_RESOURCE)
            );

        var voyage = Next();
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
                new AcceptErrand
                {
                    House = house,
                    Task = voyage,
                    Army = army,
                }
            )
        );
        client.Refusal(
            SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID,
            new SubmitErrand { House = house, Task = voyage }
        );
        Assert.Equal(1, Tasks());
        Arrive(server);
        Assert.Equal(
            "Trade_NobodyThere",
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID,
                new SubmitErrand { House = house, Task = voyage }
            )
        );
        Arrive(server);
        var copperBefore = Copper(server);
        for (var times = 0; times < 2; times++)
            Assert.Null(
                client.Refusal(
                    SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID,
                    new SubmitErrand { House = house, Task = voyage }
                )
            );
        var paid = Rewards
            .Of(GameTables.Get<TaskMainConfig>().Find(voyage)!.AwardID)
            .Single(static part => part.Id == "Copper")
            .Count;
        Assert.Equal((0, copperBefore + paid), (Tasks(), Copper(server)));
        Assert.NotEqual(voyage, Next());

        // Give the player everything that the house can ask for.
        Ask(server, static anna =>
        {
            foreach (var row in GameTables.Get<ExChangeInfoConfig>().Rows)
                Rewards.Give(anna, Rewards.Of(row.NeedAwardId));
        });
        var once = GameTables
            .Get<TradeExchangeConfig>()
            .Rows.Where(offer => offer.TradeID == house)
            .ToList()
            .FindIndex(static offer => offer.Times == 1);
        Assert.Null(
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID,
                new ExchangeAtHouse { House = house, Row = once }
            )
        );
        Assert.Equal(
            "UIMarketPanel001",
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID,
                new ExchangeAtHouse { House = house, Row = once }
            )
        );
        var again = Ask(server, static anna => anna.Role.MadeExchanges.Single().RefreshTime);
        Assert.True(again >= Clock.StartOf(server.Clock.Day + 1));
        Assert.Equal(1, Ask(server, static anna => anna.Role.TradeHouseExchangeCount));
        client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army);
        server.Clock.Advance(Day);
        Assert.Equal(
            "Trade_NobodyThere",
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID,
                new ExchangeAtHouse { House = house, Row = 0 }
            )
        );
    }

    [Fact]
    public async Task The_market_keeps_a_share_and_never_overfills_the_stores()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        Build(server, Market, 1);
        string? Change(int given, long amount, int wanted) =>
            client.Refusal(
                MarketOrders.C2S_SUB_MSG_MARKET_EXCHANGE,
                new ResourceExchange
                {
                    Given = (ResType)given,
                    Amount = amount,
                    Wanted = (ResType)wanted,
                }
            );
        (long, long) Stocks() => Ask(server, static anna => (Purse.Resource(anna, 1), Purse.Resource(anna, 2)));

        Ask(server, static anna =>
        {
            Purse.Stock(anna, 1).Amount = 1000L;
            Purse.Stock(anna, 2).Amount = 0L;
        });
        var stocksBefore = Stocks();
        Assert.Equal("ui_resTrade_cannotSame", Change(1, 10, 1));
        Assert.Equal("ui_resTrade_cannotZero", Change(1, -10, 2));
        Assert.Equal("ui_resTrade_sourceNoEnough", Change(1, 1_000_000, 2));
        // For a single unit the player would get nothing, so the exchange is refused.
        Assert.Equal("ui_resTrade_cannotZero", Change(1, 1, 2));
        Assert.Equal(stocksBefore, Stocks());
        Assert.Null(Change(1, 100, 2));
        var (crop, wood) = Stocks();
        Assert.Equal(stocksBefore.Item1 - 100, crop);
        Assert.InRange(wood - stocksBefore.Item2, 1, 99);
        Ask(server, static anna => Purse.Stock(anna, 2).Amount = Purse.Stock(anna, 2).Maximum - 1);
        Assert.Equal("ui_resTrade_desMaxUpLimit", Change(1, 100, 2));

        // The largest amount that the window offers must still fit.
        Ask(server, static anna => Purse.Stock(anna, 2).Amount = Purse.Stock(anna, 2).Maximum - 101);
        var most = SeaTrade.MaxExchange(100, Ask(server, static anna => anna.Role.MarketExchange));
        Assert.Equal("ui_resTrade_desMaxUpLimit", Change(1, most + 1, 2));
        Assert.Null(Change(1, most, 2));
    }
}
