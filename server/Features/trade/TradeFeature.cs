using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Voyages for trade houses. A house sends a player's fleet to buy goods at another house, pays for them, and lets the
/// player open some boxes. A player can make only one voyage for each house at a time.
/// </summary>
sealed class TradeFeature(LocalServer server) : IFeature
{
    /// <summary>The table that counts how often the player has accepted each offer today.</summary>
    const string AcceptedOffers = "trade_taken_rec";

    public void Register(Router router)
    {
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, (session, args) =>
        {
            if (TradeHouses.Of(args.Int()) is { } house)
                SendOffers(session, house);
        });
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, OnAccept);
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, OnSubmit);
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, OnBuy);
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, OnGiveUp);
        router.On<TradeBox>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, OnOpenBox);
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, (session, args) =>
            OnEnd(session, house: args.Int())
        );
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY, (session, _) => SendOverview(session));
        router.EveryDay(static player =>
        {
            player.Thing["TradeHouseTaskCompleteCount"] = 0;
            player.Thing.Table(AcceptedOffers).Clear();
        });
    }

    // ---------- offers

    List<TradeOffer> OffersOf(Player player, PlainRow house)
    {
        var reachableHouses = server.Rules.Feature<ShipyardFeature>().FindReachable(player);
        return reachableHouses.Contains(house) ? TradeOffer.Of(player, house, reachableHouses, server.Clock.Day) : [];
    }

    static int TimesLeft(Player player, TradeOffer offer) =>
        offer.TimesADay - (player.Thing.Table(AcceptedOffers).RowBy("offer", offer.Uid)?.Int("times") ?? 0);

    void SendOffers(Session session, PlainRow house)
    {
        var player = session.Me;
        var id = TradeHouses.IdOf(house);
        var trade = Trades.At(player, id);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO,
            new TradeHouseOffers
            {
                VoyagesToday = session.Role.Int("TradeHouseTaskCompleteCount"),
                MostVoyagesADay = session.Role.Int("TradeHouseTaskMaxCompleteCount"),
                House = id,
                OwnPrice = TradeHouses.PriceAt(house, server.Clock.Day),
                Offers = OffersOf(player, house).ConvertAll(offer => ValuesOf(player, offer, trade)),
                Fleets = trade is null
                    ? []
                    :
                    [
                        new()
                        {
                            Army = trade.Text("army uid"),
                            VoyageBegin = trade.Long("begin time"),
                            State = (TaskState)trade.Int("state"),
                        },
                    ],
            }
        );
    }

    /// <param name="trade">The player's current trade for the house, or null.</param>
    static TradeHouseOffer ValuesOf(Player player, TradeOffer offer, Row? trade)
    {
        var seller = TradeHouses.IdOf(offer.Target);
        return new()
        {
            // The id contains the day. If the player accepted this offer on an earlier day, the client knows it by that
            // day's id.
            Id = trade?.Int("target trade") == seller ? trade.Text("task uid") : offer.Uid,
            Seller = seller,
            Payment = offer.Payment,
            Price = offer.Price,
            Load = offer.Load,
            TimesLeft = TimesLeft(player, offer),
            TimesADay = offer.TimesADay,
            Colour = offer.Colour,
        };
    }

    void OnAccept(Session session, FleetOffer accepted)
    {
        var player = session.Me;
        var house = TradeHouses.Of(accepted.House);
        var army = Armies.Of(player, accepted.Army);
        if (house is null || army is null || VoyageFeature.HouseOf(player, army) != house)
            session.Refuse("Trade_NobodyThere");
        else if (Trades.At(player, TradeHouses.IdOf(house)) is not null || Trades.With(player, army) is not null)
            session.Refuse("tips_trade_house_error_7");
        else if (Trades.Of(player).Rows.Count >= session.Role.Int("TradeHouseTaskMaxDispatchCount"))
            session.Refuse("tips_trade_house_error_8");
        else if (
            OffersOf(player, house).Find(offer => offer.Uid == accepted.Offer) is not { } offer
            || TimesLeft(player, offer) < 1
        )
        {
            session.Refuse("Trade_OfferGone");
            SendOffers(session, house);
        }
        else if (session.Role.Int("TradeHouseTaskCompleteCount") >= session.Role.Int("TradeHouseTaskMaxCompleteCount"))
            session.Refuse("tips_trade_house_error_10");
        else if (CapacityOf(player) < offer.Load)
            session.Refuse("Trade_TooSmall");
        else
        {
            Begin(player, army, offer);
            session.Reply(
                SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK,
                new FleetConfirmation { Offer = offer.Uid, Army = army.Uid }
            );
        }
    }

    void Begin(Player player, Thing army, TradeOffer offer)
    {
        var acceptedOffers = player.Thing.Table(AcceptedOffers);
        var accepted = acceptedOffers.RowBy("offer", offer.Uid) ?? acceptedOffers.Add(("offer", offer.Uid));
        accepted["times"] = accepted.Int("times") + 1;
        // Count the trade now and not at its end, because the client shows how many more can begin today.
        player.Thing["TradeHouseTaskCompleteCount"] = player.Thing.Int("TradeHouseTaskCompleteCount") + 1;
        var contacts = OfficerFeature.BestMerchant(player, army, MerchantSkills.Contacts);
        Trades
            .Of(player)
            .Add(
                ("task uid", offer.Uid),
                ("source trade", TradeHouses.IdOf(offer.Source)),
                ("target trade", TradeHouses.IdOf(offer.Target)),
                ("army uid", army.Uid),
                ("state", TaskState.TH_TASK_STATE_SRC_TO_DST),
                ("begin time", server.Clock.Now),
                ("capacity", offer.Load),
                ("buy price", offer.Payment),
                ("sale price", offer.Price),
                ("free count", MerchantSkills.FreeBoxes(offer.FreeBoxes, contacts)),
                ("drop id", offer.Source.Int("DropID")),
                ("colour", offer.Colour)
            );
    }

    /// <summary>Returns the number of goods that each of the player's fleets can carry.</summary>
    static int CapacityOf(Player player) =>
        player.Thing.Int("TradeShipyardLevelUpCap") + player.Thing.Int("TradeBoatCap");

    // ---------- buying

    /// <summary>Returns the trade whose fleet is waiting for money at a house, or null.</summary>
    static Row? FindUnpaid(Player player, int seller) =>
        Trades
            .Of(player)
            .Rows.FirstOrDefault(trade =>
                trade.Int("target trade") == seller && trade.Is("state", TaskState.TH_TASK_STATE_NO_MONEY)
            );

    void OnBuy(Session session, FleetOffer unpaid)
    {
        var trade = FindUnpaid(session.Me, seller: unpaid.House);
        var army = trade is null ? null : Armies.Of(session.Me, trade.Text("army uid"));
        if (army is not null && !Buy(session.Me, army))
            session.Refuse("UIRecruit015");
    }

    /// <summary>
    /// Buys as many goods as the fleet can carry and sends it back. If the player hasn't enough money, the fleet waits.
    /// </summary>
    public bool Buy(Player player, Thing army)
    {
        var trade = Trades.With(player, army);
        if (
            (TaskState?)trade?.Int("state")
            is not (TaskState.TH_TASK_STATE_SRC_TO_DST or TaskState.TH_TASK_STATE_NO_MONEY)
        )
            return false;
        var load = CapacityOf(player);
        if (!Purse.PayMoney(player, Purse.Copper, (long)load * trade.Int("sale price")))
        {
            if (trade.Is("state", TaskState.TH_TASK_STATE_SRC_TO_DST))
                News.Tell(server, player, "Trade_NeedsMoney");
            trade["state"] = TaskState.TH_TASK_STATE_NO_MONEY;
            return false;
        }
        trade["load"] = load;
        trade["state"] = TaskState.TH_TASK_STATE_BUY_DONE;
        SendBack(player, army, trade);
        trade["state"] = TaskState.TH_TASK_STATE_DST_TO_SRC;
        return true;
    }

    void SendBack(Player player, Thing army, Row trade)
    {
        server
            .Rules.Feature<VoyageFeature>()
            .SailBack(
                player,
                army,
                MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC,
                TradeHouses.PlaceOf(TradeHouses.Of(trade.Int("target trade"))!),
                trade.Int("source trade")
            );
        trade["end time"] = army.Long("PredictTime");
    }

    void OnGiveUp(Session session, FleetOffer unpaid)
    {
        var player = session.Me;
        if (
            FindUnpaid(player, seller: unpaid.House) is not { } trade
            || Armies.Of(player, trade.Text("army uid")) is not { } army
        )
            return;
        SendBack(player, army, trade);
        Trades.Of(player).Remove(trade);
        // The offer can be accepted again today, and the trade no longer counts towards today's limit. If it began on
        // an earlier day, it doesn't count today anyway.
        if (player.Thing.Table(AcceptedOffers).RowBy("offer", trade.Text("task uid")) is { } accepted)
        {
            accepted["times"] = Math.Max(0, accepted.Int("times") - 1);
            player.Thing["TradeHouseTaskCompleteCount"] = Math.Max(
                0,
                player.Thing.Int("TradeHouseTaskCompleteCount") - 1
            );
        }
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK,
            new OfferConfirmation { House = trade.Int("source trade"), Offer = trade.Text("task uid") }
        );
    }

    // ---------- selling

    /// <summary>Pays for the goods that a fleet has brought back. A repeated order doesn't pay again.</summary>
    static void OnSubmit(Session session, FleetOffer finished)
    {
        if (
            Trades.At(session.Me, finished.House) is not { } trade
            || (TaskState)trade.Int("state") < TaskState.TH_TASK_STATE_CAN_SUBMIT
        )
            return;
        if (trade.Is("state", TaskState.TH_TASK_STATE_CAN_SUBMIT))
            Sell(session.Me, trade);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK,
            new FleetConfirmation { Offer = trade.Text("task uid"), Army = trade.Text("army uid") }
        );
    }

    static void Sell(Player player, Row trade)
    {
        var load = trade.Int("load");
        var fleet = Armies.Of(player, trade.Text("army uid"));
        var salesmanship = fleet is null ? 0 : OfficerFeature.BestMerchant(player, fleet, MerchantSkills.Salesmanship);
        var plainProfit = SeaTrade.Profit(load, trade.Int("buy price"), trade.Int("sale price"));
        trade["profit"] = MerchantSkills.Profit(plainProfit, salesmanship);
        Purse.GiveMoney(player, Purse.Copper, (long)load * trade.Int("sale price") + trade.Int("profit"));
        trade["state"] = TaskState.TH_TASK_STATE_CAN_GET_REWARD;
        player.World.Events.Tell(player, GameEvent.Traded, trade.Int("source trade"), trade.Int("profit"));
    }

    /// <summary>
    /// Ends a trade whose fleet has gone home early. If it had brought its goods back, they are paid for.
    /// </summary>
    public void Close(Player player, Row trade)
    {
        if (trade.Is("state", TaskState.TH_TASK_STATE_CAN_SUBMIT))
            Sell(player, trade);
        // The fleet was lost with its city, but the player gets back what the goods on board have cost.
        else if (
            (TaskState)trade.Int("state") is TaskState.TH_TASK_STATE_BUY_DONE or TaskState.TH_TASK_STATE_DST_TO_SRC
        )
        {
            Purse.GiveMoney(player, Purse.Copper, (long)trade.Int("load") * trade.Int("sale price"));
            News.Tell(server, player, "Trade_FleetLost");
        }
        Trades.Of(player).Remove(trade);
    }

    static void OnOpenBox(Session session, TradeBox chosen)
    {
        if (
            Trades.At(session.Me, chosen.House) is not { } trade
            || trade.Text("task uid") != chosen.Offer
            || (TaskState)trade.Int("state") < TaskState.TH_TASK_STATE_CAN_GET_REWARD
        )
            return;
        var openBoxes = trade.Text("index list").Split(':', StringSplitOptions.RemoveEmptyEntries);
        if (chosen.Box is < 0 or >= SeaTrade.Boxes || openBoxes.Contains($"{chosen.Box}"))
            return;
        if (Trades.FreeBoxes(trade) == 0 && !PayBox(session, trade))
            return;
        var won = Rewards.Give(session.Me, Rewards.Draw(trade.Int("drop id"), session.Me).Take(1)).First();
        trade["item groups text"] = Append(trade.Text("item groups text"), $"{won.Id},{won.Count}");
        trade["index list"] = Append(trade.Text("index list"), $"{chosen.Box}");
        trade["used count"] = trade.Int("used count") + 1;
        if (Trades.FreeBoxes(trade) == 0)
            trade["state"] = TaskState.TH_TASK_STATE_GETTED_REWARD;
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_OBTAIN_REWARD,
            new OfferConfirmation { House = chosen.House, Offer = chosen.Offer }
        );

        static string Append(string entries, string entry) => entries.Length > 0 ? $"{entries}:{entry}" : entry;
    }

    /// <summary>Pays for a box that isn't free. Tells the player if they can't.</summary>
    static bool PayBox(Session session, Row trade)
    {
        var paidBoxes = trade.Int("used count") - trade.Int("free count");
        if (GameTables.Get("TradeHouseDiamond").Find("uid", paidBoxes + 1) is { } price)
            return Costs.Pay(session, ("Silver", price.Long("cost")));
        session.Refuse("UI_Trade24");
        return false;
    }

    static void OnEnd(Session session, int house)
    {
        if (
            Trades.At(session.Me, house) is not { } trade
            || (TaskState)trade.Int("state") < TaskState.TH_TASK_STATE_CAN_GET_REWARD
            || Trades.FreeBoxes(trade) > 0
        )
            return;
        Trades.Of(session.Me).Remove(trade);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK,
            new OfferConfirmation { House = house, Offer = trade.Text("task uid") }
        );
    }

    // ---------- overview

    void SendOverview(Session session)
    {
        var (kind, hintedHouse) = TradeHouses.TrendOf(server.Clock.Day);
        var (x, y) = TradeHouses.PlaceOf(hintedHouse);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET,
            new TradeOverview
            {
                VoyagesToday = session.Role.Int("TradeHouseTaskCompleteCount"),
                MostVoyagesADay = session.Role.Int("TradeHouseTaskMaxCompleteCount"),
                CurrentVoyages = Trades.Of(session.Me).Rows.Count,
                Houses = [.. TradeHouses.All.Select(house => SummaryOf(session.Me, house))],
                Hint = new()
                {
                    Kind = kind,
                    House = TradeHouses.IdOf(hintedHouse),
                    Province = PlaceNames.Province(server.Places.AreaAt(x, y).Province),
                },
            }
        );
    }

    TradeHouseSummary SummaryOf(Player player, PlainRow house)
    {
        var offers = OffersOf(player, house);
        return new()
        {
            House = TradeHouses.IdOf(house),
            TimesLeft = offers.Sum(offer => TimesLeft(player, offer)),
            TimesADay = offers.Sum(static offer => offer.TimesADay),
        };
    }
}
