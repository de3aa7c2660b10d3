using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Trade orders. A trade house sends a player's fleet to buy goods at another house, pays for them, and lets the player
/// open some boxes. Each house has only one order for a player at a time.
/// </summary>
sealed class TradeFeature(LocalServer server) : IFeature
{
    const int Done = 1;
    const string Taken = "trade_taken_rec";

    public void Register(Router router)
    {
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, (session, args) =>
        {
            if (TradeHouses.Of(args.Int()) is { } house)
                SendOffers(session, house);
        });
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, OnAccept);
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, (session, args) => OnSubmit(session, args.Int()));
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, (session, args) =>
        {
            if (Waiting(session.Me, args.Int()) is var (army, _) && !Buy(session.Me, army))
                session.Refuse("UIRecruit015");
        });
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, (session, args) => OnGiveUp(session, args.Int()));
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, OnOpen);
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, (session, args) => OnEnd(session, args.Int()));
        On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY, (session, _) => SendOverview(session));
        router.EveryDay(static player =>
        {
            player.Thing["TradeHouseTaskCompleteCount"] = 0;
            player.Thing.Table(Taken).Clear();
        });

        void On(Order what, Handler handler) => router.On(what, handler);
    }

    // ---------- offers

    List<TradeOffer> OffersOf(Player player, PlainRow house) =>
        server.Rules.Feature<ShipyardFeature>().Known(player) is var known && known.Contains(house)
            ? TradeOffer.Of(player, house, known, server.Clock.Day)
            : [];

    static int Left(Player player, TradeOffer offer) =>
        offer.Most - (player.Thing.Table(Taken).RowBy("offer", offer.Uid)?.Int("times") ?? 0);

    void SendOffers(Session session, PlainRow house)
    {
        var player = session.Me;
        var role = session.Role;
        var id = TradeHouses.IdOf(house);
        var offers = OffersOf(player, house);
        var trade = Trades.At(player, id);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO,
            [
                role.Int("TradeHouseTaskCompleteCount"),
                role.Int("TradeHouseTaskMaxCompleteCount"),
                id,
                TradeHouses.PriceAt(house, server.Clock.Day),
                offers.Count,
                .. offers.SelectMany(offer =>
                    new object[]
                    {
                        // If the player accepted this offer on an earlier day, the client knows it by its old id.
                        trade?.Int("target trade") == TradeHouses.IdOf(offer.Target)
                            ? trade.Text("task uid")
                            : offer.Uid,
                        TradeHouses.IdOf(offer.Target),
                        offer.Pays,
                        offer.Costs,
                        offer.Load,
                        Left(player, offer),
                        offer.Most,
                        offer.Colour,
                    }
                ),
                .. trade is null
                    ? [0]
                    : new object[] { 1, trade.Text("army uid"), trade.Long("begin time"), trade.Int("state") },
            ]
        );
    }

    void OnAccept(Session session, Args args)
    {
        var house = TradeHouses.Of(args.Int());
        var uid = args.Text();
        var army = Armies.Of(session.Me, args.Text());
        var player = session.Me;
        if (house is null || army is null || VoyageFeature.HouseOf(player, army) != house)
            session.Refuse("Trade_NobodyThere");
        else if (Trades.At(player, TradeHouses.IdOf(house)) is not null || Trades.With(player, army) is not null)
            session.Refuse("tips_trade_house_error_7");
        else if (Trades.Of(player).Rows.Count >= session.Role.Int("TradeHouseTaskMaxDispatchCount"))
            session.Refuse("tips_trade_house_error_8");
        else if (OffersOf(player, house).Find(offer => offer.Uid == uid) is not { } offer || Left(player, offer) < 1)
        {
            session.Refuse("Trade_OfferGone");
            SendOffers(session, house);
        }
        else if (session.Role.Int("TradeHouseTaskCompleteCount") >= session.Role.Int("TradeHouseTaskMaxCompleteCount"))
            session.Refuse("tips_trade_house_error_10");
        else if (LoadOf(player) < offer.Load)
            session.Refuse("Trade_TooSmall");
        else
        {
            var taken = player.Thing.Table(Taken);
            var times = taken.RowBy("offer", uid) ?? taken.Add(("offer", uid));
            times["times"] = times.Int("times") + 1;
            // Count the trade now and not at its end, because the client shows how many more can begin today.
            player.Thing["TradeHouseTaskCompleteCount"] = player.Thing.Int("TradeHouseTaskCompleteCount") + 1;
            Trades
                .Of(player)
                .Add(
                    ("task uid", uid),
                    ("source trade", TradeHouses.IdOf(house)),
                    ("target trade", TradeHouses.IdOf(offer.Target)),
                    ("army uid", army.Uid),
                    ("state", Trades.Sails),
                    ("begin time", session.Clock.Now),
                    ("capacity", offer.Load),
                    ("buy price", offer.Pays),
                    ("sale price", offer.Costs),
                    (
                        "free count",
                        MerchantSkills.Boxes(
                            offer.FreeBoxes,
                            OfficerFeature.BestMerchant(player, army, MerchantSkills.Contacts)
                        )
                    ),
                    ("drop id", house.Int("DropID")),
                    ("colour", offer.Colour)
                );
            session.Reply(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, uid, army.Uid, Done);
        }
    }

    static int LoadOf(Player player) => player.Thing.Int("TradeShipyardLevelUpCap") + player.Thing.Int("TradeBoatCap");

    // ---------- buying

    /// <summary>
    /// Returns the fleet that is waiting for money at a house, with its trade, or null if there is none.
    /// </summary>
    static (Thing Army, Row Trade)? Waiting(Player player, int house) =>
        Trades
            .Of(player)
            .Rows.FirstOrDefault(trade => trade.Int("target trade") == house && trade.Int("state") == Trades.NeedsMoney)
            is { } trade
        && Armies.Of(player, trade.Text("army uid")) is { } army
            ? (army, trade)
            : null;

    /// <summary>
    /// Buys as much as the fleet can carry and sends it back. If the player hasn't enough money, the fleet waits.
    /// </summary>
    public bool Buy(Player player, Thing army)
    {
        if (Trades.With(player, army) is not { } trade || trade.Int("state") is not (Trades.Sails or Trades.NeedsMoney))
            return false;
        var load = LoadOf(player);
        if (!Purse.PayMoney(player, Purse.Copper, (long)load * trade.Int("sale price")))
        {
            if (trade.Int("state") == Trades.Sails)
                News.Tell(server, player, "Trade_NeedsMoney");
            trade["state"] = Trades.NeedsMoney;
            return false;
        }
        trade["load"] = load;
        trade["state"] = Trades.Bought;
        Return(player, army, trade);
        trade["state"] = Trades.ComesBack;
        return true;
    }

    void Return(Player player, Thing army, Row trade)
    {
        server
            .Rules.Feature<VoyageFeature>()
            .SailBack(
                player,
                army,
                March.WithGoods,
                TradeHouses.PlaceOf(TradeHouses.Of(trade.Int("target trade"))!),
                trade.Int("source trade")
            );
        trade["end time"] = army.Long("PredictTime");
    }

    void OnGiveUp(Session session, int house)
    {
        if (Waiting(session.Me, house) is not var (army, trade))
            return;
        Return(session.Me, army, trade);
        Trades.Of(session.Me).Remove(trade);
        // The order can be taken again today, and the trade no longer counts towards today's limit. If it began on an
        // earlier day, there is nothing to give back.
        if (session.Me.Thing.Table(Taken).RowBy("offer", trade.Text("task uid")) is { } taken)
        {
            taken["times"] = Math.Max(0, taken.Int("times") - 1);
            session.Me.Thing["TradeHouseTaskCompleteCount"] = Math.Max(
                0,
                session.Me.Thing.Int("TradeHouseTaskCompleteCount") - 1
            );
        }
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK,
            trade.Int("source trade"),
            trade.Text("task uid"),
            Done
        );
    }

    // ---------- selling

    /// <summary>Pays for the goods that a fleet has brought back. A repeated request doesn't pay again.</summary>
    static void OnSubmit(Session session, int house)
    {
        if (Trades.At(session.Me, house) is not { } trade || trade.Int("state") < Trades.IsBack)
            return;
        if (trade.Int("state") == Trades.IsBack)
            Sell(session.Me, trade);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK,
            trade.Text("task uid"),
            trade.Text("army uid"),
            Done
        );
    }

    static void Sell(Player player, Row trade)
    {
        var load = trade.Int("load");
        var skill = Armies.Of(player, trade.Text("army uid")) is { } fleet
            ? OfficerFeature.BestMerchant(player, fleet, MerchantSkills.Salesmanship)
            : 0;
        trade["profit"] = MerchantSkills.Gain(
            SeaTrade.Gain(load, trade.Int("buy price"), trade.Int("sale price")),
            skill
        );
        Purse.GiveMoney(player, Purse.Copper, (long)load * trade.Int("sale price") + trade.Int("profit"));
        trade["state"] = Trades.Opens;
        player.World.Events.Tell(player, GameEvent.Traded, trade.Int("source trade"), trade.Int("profit"));
    }

    /// <summary>
    /// Ends a trade whose fleet has gone home early. If it had brought its goods back, they are paid for.
    /// </summary>
    public void Close(Player player, Row trade)
    {
        if (trade.Int("state") == Trades.IsBack)
            Sell(player, trade);
        // The fleet was lost with its city, but the player gets back what the goods on board have cost.
        else if (trade.Int("state") is Trades.Bought or Trades.ComesBack)
        {
            Purse.GiveMoney(player, Purse.Copper, (long)trade.Int("load") * trade.Int("sale price"));
            News.Tell(server, player, "Trade_FleetLost");
        }
        Trades.Of(player).Remove(trade);
    }

    static void OnOpen(Session session, Args args)
    {
        var house = args.Int();
        var uid = args.Text();
        var box = args.Int();
        if (
            Trades.At(session.Me, house) is not { } trade
            || trade.Text("task uid") != uid
            || trade.Int("state") < Trades.Opens
        )
            return;
        var open = trade.Text("index list").Split(':', StringSplitOptions.RemoveEmptyEntries);
        if (box is < 0 or >= SeaTrade.Boxes || open.Contains($"{box}"))
            return;
        if (Trades.FreeBoxes(trade) == 0)
        {
            if (
                GameTables.Get("TradeHouseDiamond").Find("uid", trade.Int("used count") - trade.Int("free count") + 1)
                is not { } price
            )
            {
                session.Refuse("UI_Trade24");
                return;
            }
            if (!Costs.Pay(session, ("Silver", price.Long("cost"))))
                return;
        }
        var won = Rewards.Give(session.Me, Rewards.Draw(trade.Int("drop id"), session.Me).Take(1)).First();
        trade["item groups text"] = Longer("item groups text", $"{won.Id},{won.Count}");
        trade["index list"] = Longer("index list", $"{box}");
        trade["used count"] = trade.Int("used count") + 1;
        if (Trades.FreeBoxes(trade) == 0)
            trade["state"] = Trades.Opened;
        session.Reply(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_OBTAIN_REWARD, house, uid, Done);

        string Longer(string column, string more) =>
            trade.Text(column) is { Length: > 0 } before ? $"{before}:{more}" : more;
    }

    static void OnEnd(Session session, int house)
    {
        if (
            Trades.At(session.Me, house) is not { } trade
            || trade.Int("state") < Trades.Opens
            || Trades.FreeBoxes(trade) > 0
        )
            return;
        Trades.Of(session.Me).Remove(trade);
        session.Reply(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK, house, trade.Text("task uid"), Done);
    }

    // ---------- overview

    void SendOverview(Session session)
    {
        var player = session.Me;
        var role = session.Role;
        var day = server.Clock.Day;
        var (kind, talkedOf) = TradeHouses.TrendOf(day);
        var (x, y) = TradeHouses.PlaceOf(talkedOf);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET,
            [
                role.Int("TradeHouseTaskCompleteCount"),
                role.Int("TradeHouseTaskMaxCompleteCount"),
                Trades.Of(player).Rows.Count,
                TradeHouses.All.Count,
                .. TradeHouses.All.SelectMany(house =>
                    OffersOf(player, house) is var offers
                        ? new object[]
                        {
                            TradeHouses.IdOf(house),
                            offers.Sum(offer => Left(player, offer)),
                            offers.Sum(static offer => offer.Most),
                        }
                        : []
                ),
                kind,
                0,
                TradeHouses.IdOf(talkedOf),
                new WideText(PlaceNames.Province(server.Places.AreaAt(x, y).Province)),
            ]
        );
    }
}
