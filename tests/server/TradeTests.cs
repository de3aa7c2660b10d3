using Server.Features;
using Server.World;

/// <summary>
/// Tests of fleets that trade and do errands for trade houses. At the beginning, Anna's fleet is at the nearest house.
/// </summary>
public sealed class TradeTests : PlayerTest
{
    const HeroAssistDef.AssistJobType Merchant = HeroAssistDef.AssistJobType.AJT_MERCHANT;

    readonly string army;

    /// <summary>The trade house where the fleet is.</summary>
    readonly int house;

    public TradeTests()
        : base(
            new()
            {
                Places = new FlatPlaces { Open = true },
                FixedTime = TestClock.Start,
            }
        )
    {
        army = server.ArmyOf("Anna");
        Ask(() =>
        {
            server.Build(Anna, BuildType.BUILD_TYPE_SHIPYARD, level: 2);
            Anna.FillFirstArmy();
        });
        var home = server.HomeOf("Anna");
        var nearest = TradeHouses.All.MinBy(house => TradeHouses.Distance(TradeHouses.PlaceOf(house), home))!;
        house = nearest.TradeID;
        // Without a merchant, the army can't sail to a trade house.
        Assert.Equal(SeaTrade.NeedsMerchant, SailToHouse());
        Ask(() =>
        {
            foreach (var hero in Armies.HeroesOf(Anna, Fleet))
            {
                hero.SoldierCount = hero.SoldierCountMax;
                hero.AssistJob = Merchant;
                hero.Policy = 120f;
            }
            Armies.UpdateTotals(Anna, Fleet);
        });
        Assert.Null(SailToHouse());
        Arrive();

        string? SailToHouse()
        {
            var (x, y) = TradeHouses.PlaceOf(nearest);
            return client.March(army, MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC, x, y);
        }
    }

    Army Fleet => Armies.Led(Anna).Single();

    long Copper => server.Money("Anna", Purse.Copper);
    int TradesToday => Ask(() => Anna.Role.TradeHouseTaskCompleteCount);
    TradeStage State => Ask(() => (TradeStage)(Trades.Of(Anna).SingleOrDefault()?.State ?? 0));

    void TakeAllCopper() => Ask(() => Purse.PayMoney(Anna, Purse.Copper, Purse.Money(Anna, Purse.Copper).Value));

    /// <summary>
    /// Lets the time pass until the server itself sends the fleet out, because the client hasn't done so for 10
    /// seconds.
    /// </summary>
    void SetSail() => server.Clock.Advance(11);

    /// <summary>Lets the time pass until the fleet has arrived.</summary>
    void Arrive()
    {
        server.Clock.Advance(Math.Max(1, Ask(() => Fleet.PredictTime) - server.Clock.Now + 1));
        server.Clock.Advance(1);
    }

    List<TradeHouseOffer> ListOffers()
    {
        client.Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, house);
        return client.Answer<TradeHouseOffers>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO).Offers;
    }

    /// <summary>Returns the id of the trade house's first offer.</summary>
    string FindOffer() => ListOffers()[0].Id;

    /// <summary>Gives the fleet an order about a trade. Returns the text key of a refusal, or null.</summary>
    /// <param name="at">The trade house that the order is about, or null for the one where the trade began.</param>
    string? Order(SeaborneTradeC2S order, string offer, int? at = null) =>
        client.Refusal(
            order,
            new FleetOffer
            {
                House = at ?? house,
                Offer = offer,
                Army = army,
            }
        );

    [Fact]
    public void Cancelling_automatic_marches_does_not_call_back_a_fleet()
    {
        Ask(() => Purse.GiveMoney(Anna, Purse.Copper, 1_000_000));
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, FindOffer()));
        SetSail();
        Ask(() => Anna.Role.StandingOrders.Add(new() { ArmyUid = army, RoadText = "12,34" }));
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, army));
        Arrive();
        Assert.Equal((0, TradeStage.SailingBack), (Ask(() => Anna.Role.StandingOrders.Count), State));
    }

    /// <summary>
    /// The fleet sails even if its player is away, waits if there is no money, and orders that are sent twice only
    /// count once.
    /// </summary>
    [Fact]
    public void A_trade_pays_once_and_the_day_ends_its_count()
    {
        // One hero is such a good merchant that the profit is a fifth higher.
        var merchant = Ask(() => Armies.HeroesOf(Anna, Fleet).Last());
        Ask(() => merchant.ProfessionSkills.Add(new() { SkillId = MerchantSkills.Salesmanship, Level = 5 }));
        TakeAllCopper();
        var offer = FindOffer();
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, offer));
        Assert.Equal("tips_trade_house_error_7", Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, offer)); // "One of your fleets is already trading there."
        Assert.Equal("Trade_Unsold", client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));
        SetSail();
        Assert.Equal(1, Ask(() => Fleet.CanWithdraw));
        Arrive();

        // The fleet waits at the other house until the player can pay for the goods.
        Assert.Equal(TradeStage.LacksCopper, State);
        Assert.Equal("Trade_Waits", client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));
        const int goods = 300;
        var trade = Ask(() => Trades.Of(Anna).Single());
        var price = goods * trade.SalePrice;
        var gain = goods * (trade.BuyPrice - trade.SalePrice);
        Assert.Equal("UIRecruit015", BuyGoods()); // "Not enough copper."
        Ask(() => Purse.GiveMoney(Anna, Purse.Copper, price));
        Assert.Null(BuyGoods());
        Assert.Null(BuyGoods());
        Assert.Equal((TradeStage.SailingBack, 0), (State, Copper));
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, offer));
        Assert.Equal(0, Copper);
        Arrive();

        // Back at the first house, the goods are sold.
        for (var times = 0; times < 2; times++)
            Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, offer));
        Assert.True(gain > 0);
        Assert.Equal(price + gain + gain / 5, Copper);
        Assert.True(Ask(() => merchant.AssistExp) > 0);

        // The trade ends when the player has chosen a reward.
        Assert.Null(EndTrade());
        Assert.Equal(TradeStage.Sold, State);
        var box = new TradeBox
        {
            House = house,
            Offer = offer,
            Box = 3,
        };
        for (var times = 0; times < 2; times++)
            Assert.Null(client.Refusal(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, box));
        Assert.Equal(("3", 1, TradeStage.FreeBoxesOpen), Ask(() => (trade.IndexList, trade.UsedCount, trade.State)));
        Assert.Null(EndTrade());
        Assert.Equal((TradeStage.None, 1), (State, TradesToday));
        server.Clock.Advance(Day);
        Assert.Equal(0, TradesToday);

        string? BuyGoods() => Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, offer, at: trade.TargetTrade);
        string? EndTrade() =>
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD,
                new EndTrade { House = house, Offer = offer }
            );
    }

    [Fact]
    public void An_accepted_offer_keeps_its_price_when_prices_change()
    {
        var offer = FindOffer();
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, offer));
        Ask(() => Trades.Of(Anna).Single().SalePrice = 1);
        Assert.Equal(1, ListOffers().Single(listed => listed.Id == offer).SalePrice);
    }

    [Fact]
    public void A_fleet_that_cannot_pay_sails_back_and_is_free_again()
    {
        TakeAllCopper();
        var offer = FindOffer();
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, offer));
        Assert.Equal(1, TradesToday);
        SetSail();
        Arrive();
        Assert.Equal(["Trade_NeedsMoney#"], client.ReadNews());
        var target = Ask(() => Trades.Of(Anna).Single().TargetTrade);
        // An order about another fleet that waits at the same house doesn't concern this one.
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, "other offer", at: target));
        Assert.Equal(TradeStage.LacksCopper, State);
        Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, offer, at: target));
        Arrive();
        Assert.Equal((TradeStage.None, 0, 0), (State, Copper, TradesToday));
        Assert.Equal(0, Ask(() => Anna.Role.TakenTradeOffers.Single().Times));
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army));
        Assert.True(Ask(() => Armies.IsHome(Fleet)));
    }

    /// <summary>Lets a branch city fall while its fleet is at sea.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_loses_a_fleet_keeps_the_copper_and_can_take_other_errands(bool withGoods)
    {
        var branch = Ask(() =>
        {
            var outpost = Anna.Role.ExtraCities.Add(
                new()
                {
                    X = 50,
                    Y = 50,
                    CityUid = "C1",
                    Level = 1,
                }
            );
            Fleet.CityUID = Cities.TurnIntoBranch(server, Anna, outpost).CityUid;
            return Fleet.CityUID;
        });
        Ask(() => Purse.GiveMoney(Anna, Purse.Copper, 1_000_000));
        var copperBefore = Copper;
        if (withGoods)
        {
            Assert.Null(Order(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, FindOffer()));
            SetSail();
            Arrive();
            Assert.True(Copper < copperBefore);
        }
        else
        {
            Assert.Null(AcceptErrand(NextErrand()));
            SetSail();
        }
        Ask(() => Cities.RemoveHome(server, Anna, Anna.City(branch)!));
        server.Clock.Advance(1);
        Assert.Equal((TradeStage.None, copperBefore), (State, Copper));
        client.Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, house);
        var reply = client.Answer<ErrandReply>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID);
        Assert.Equal((ErrandOffer.New, house), (reply.State, reply.House));
    }

    /// <summary>Returns the task of the errand that the trade house offers now. The first one is a voyage.</summary>
    int NextErrand()
    {
        var hasDoneFirst = Ask(() => Anna.Role.HouseErrands.SingleOrDefault()?.PairsText.Length > 0);
        return GameTables
            .Get<TradeErrandConfig>()
            .Rows.Where(errand => errand.TradeID == house)
            .ElementAt(hasDoneFirst ? 1 : 0)
            .TaskID;
    }

    string? AcceptErrand(int task) =>
        client.Refusal(
            SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
            new AcceptErrand
            {
                House = house,
                Task = task,
                Army = army,
            }
        );

    [Fact]
    public void An_errand_to_another_house_is_paid_once_when_the_fleet_is_back()
    {
        var voyage = NextErrand();
        Assert.Null(AcceptErrand(voyage));
        Submit();
        Assert.Equal(1, CountTasks());
        Arrive();
        Assert.Equal("Trade_NobodyThere", Submit());
        Arrive();
        var copperBefore = Copper;
        for (var times = 0; times < 2; times++)
            Assert.Null(Submit());
        var reward = Rewards.Of(GameTables.Get<TaskMainConfig>().Find(voyage)!.AwardID);
        Assert.Equal(copperBefore + reward.Single(static part => part.Id == "Copper").Count, Copper);
        Assert.Equal(0, CountTasks());
        Assert.NotEqual(voyage, NextErrand());

        string? Submit() =>
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID,
                new SubmitErrand { House = house, Task = voyage }
            );
        int CountTasks() => Ask(() => Anna.Role.Tasks.Count(static task => task.Type == TaskKind.TradeHouse));
    }

    [Fact]
    public void A_trade_house_exchanges_goods_while_the_fleet_is_there()
    {
        // Give the player everything that the house can ask for.
        Ask(() =>
        {
            foreach (var row in GameTables.Get<ExChangeInfoConfig>().Rows)
                Rewards.Give(Anna, Rewards.Of(row.NeedAwardId));
        });
        var offers = GameTables.Get<TradeExchangeConfig>().Rows.Where(offer => offer.TradeID == house).ToList();
        var once = offers.FindIndex(static offer => offer.Times == 1);
        Assert.Null(Exchange(once));
        Assert.Equal("UIMarketPanel001", Exchange(once)); // "Sold"
        Assert.Equal(1, Ask(() => Anna.Role.TradeHouseExchangeCount));
        Assert.True(Ask(() => Anna.Role.MadeExchanges.Single().RefreshTime) >= Clock.StartOf(server.Clock.Day + 1));
        client.Refusal(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, army);
        server.Clock.Advance(Day);
        Assert.Equal("Trade_NobodyThere", Exchange(0));

        string? Exchange(int row) =>
            client.Refusal(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID,
                new ExchangeAtHouse { House = house, Row = row }
            );
    }
}
