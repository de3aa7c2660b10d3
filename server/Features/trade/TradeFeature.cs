using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Trades, which players know as orders of a trade house. The player's fleet buys goods at another house and sells them
/// to this one, which then lets the player open some boxes. A player can have only one trade for each house at a time.
/// </summary>
sealed partial class TradeFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<int>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, (session, id) =>
        {
            if (TradeHouses.Of(id) is { } house)
                SendOffers(session, house);
        });
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, OnAccept);
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, OnSubmit);
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, OnBuy);
        router.On<FleetOffer>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, OnGiveUp);
        router.On<TradeBox>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, OnOpenBox);
        router.On<EndTrade>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, OnEnd);
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY, (session, _) => SendOverview(session));
        router.EveryDay(static player =>
        {
            player.Role.TradeHouseTaskCompleteCount = 0;
            player.Role.TakenTradeOffers.Clear();
        });
    }

    // ---------- buying

    /// <summary>Returns the trade of an offer if its fleet is waiting for money, or null.</summary>
    static Trade? FindUnpaid(Player player, string offer) =>
        Trades.Of(player).Find(trade => trade.TaskUid == offer && trade.State == TradeStage.LacksCopper);

    void OnBuy(Session session, FleetOffer unpaid)
    {
        var trade = FindUnpaid(session.Me, unpaid.Offer);
        var army = trade is null ? null : Armies.Of(session.Me, trade.ArmyUid);
        if (army is not null && !Buy(session.Me, army))
            session.Refuse(Currencies.TooLittleCopper);
    }

    /// <summary>
    /// Buys as many goods as the fleet can carry and sends it back. If the player hasn't enough money, the fleet waits.
    /// </summary>
    public bool Buy(Player player, Army army)
    {
        var trade = Trades.With(player, army);
        if (trade?.State is not (TradeStage.SailingOut or TradeStage.LacksCopper))
            return false;
        var load = CapacityOf(player);
        if (!Purse.PayMoney(player, Purse.Copper, (long)load * trade.SalePrice))
        {
            if (trade.State == TradeStage.SailingOut)
                News.Tell(server, player, "Trade_NeedsMoney");
            trade.State = TradeStage.LacksCopper;
            return false;
        }
        trade.Load = load;
        trade.State = TradeStage.SailingBack;
        SendBack(player, army, trade);
        return true;
    }

    void SendBack(Player player, Army army, Trade trade)
    {
        server
            .Rules.Feature<FleetFeature>()
            .SailBack(
                player,
                army,
                MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC,
                TradeHouses.PlaceOf(TradeHouses.Of(trade.TargetTrade)!),
                trade.SourceTrade
            );
        trade.EndTime = army.PredictTime;
    }

    void OnGiveUp(Session session, FleetOffer unpaid)
    {
        var player = session.Me;
        if (FindUnpaid(player, unpaid.Offer) is not { } trade || Armies.Of(player, trade.ArmyUid) is not { } army)
            return;
        SendBack(player, army, trade);
        Trades.Of(player).Remove(trade);
        // The offer can be accepted again today, and the trade no longer counts towards today's limit. If it began on
        // an earlier day, it doesn't count today anyway.
        if (AcceptedOffer(player, trade.TaskUid) is { } acceptedOffer)
        {
            acceptedOffer.Times = Math.Max(0, acceptedOffer.Times - 1);
            player.Role.TradeHouseTaskCompleteCount = Math.Max(0, player.Role.TradeHouseTaskCompleteCount - 1);
        }
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK,
            new OfferConfirmation { House = trade.SourceTrade, Offer = trade.TaskUid }
        );
    }

    // ---------- selling

    /// <summary>Pays for the goods that a fleet has brought back. A repeated order doesn't pay again.</summary>
    static void OnSubmit(Session session, FleetOffer finished)
    {
        if (Trades.At(session.Me, finished.House) is not { } trade || trade.State < TradeStage.Returned)
            return;
        if (trade.State == TradeStage.Returned)
            Sell(session.Me, trade);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK,
            new FleetConfirmation { Offer = trade.TaskUid, Army = trade.ArmyUid }
        );
    }

    static void Sell(Player player, Trade trade)
    {
        var load = trade.Load;
        var fleet = Armies.Of(player, trade.ArmyUid);
        var salesmanship = fleet is null
            ? 0
            : ProfessionFeature.BestMerchant(player, fleet, MerchantSkills.Salesmanship);
        var plainProfit = SeaTrade.Profit(load, trade.BuyPrice, trade.SalePrice);
        trade.Profit = MerchantSkills.Profit(plainProfit, salesmanship);
        Purse.GiveMoney(player, Purse.Copper, (long)load * trade.SalePrice + trade.Profit);
        trade.State = TradeStage.Sold;
        player.World.Events.Tell(player, GameEvent.Traded, trade.SourceTrade, trade.Profit);
    }

    /// <summary>
    /// Ends a trade whose fleet is at home again or no longer exists. Goods that it had already brought back to the
    /// trade house are paid for.
    /// </summary>
    public void Close(Player player, Trade trade)
    {
        if (trade.State == TradeStage.Returned)
            Sell(player, trade);
        // The fleet never got back to the trade house, for example because its city was lost. The player gets back
        // what the goods on board have cost.
        else if (trade.State == TradeStage.SailingBack)
        {
            Purse.GiveMoney(player, Purse.Copper, (long)trade.Load * trade.SalePrice);
            News.Tell(server, player, "Trade_FleetLost");
        }
        Trades.Of(player).Remove(trade);
    }

    static void OnOpenBox(Session session, TradeBox chosen)
    {
        if (
            Trades.At(session.Me, chosen.House) is not { } trade
            || trade.TaskUid != chosen.Offer
            || trade.State < TradeStage.Sold
        )
            return;
        if (chosen.Box is < 0 or >= SeaTrade.Boxes || Trades.IsOpen(trade, chosen.Box))
            return;
        if (Trades.FreeBoxes(trade) == 0 && !PayBox(session, trade))
            return;
        var prize = Rewards.Give(session.Me, Rewards.Draw(trade.DropId, session.Me).Take(1)).First();
        Trades.AddOpenBox(trade, chosen.Box, prize);
        if (Trades.FreeBoxes(trade) == 0)
            trade.State = TradeStage.FreeBoxesOpen;
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_OBTAIN_REWARD,
            new OfferConfirmation { House = chosen.House, Offer = chosen.Offer }
        );
    }

    /// <summary>Pays for a box that isn't free. Tells the player if they can't.</summary>
    static bool PayBox(Session session, Trade trade)
    {
        var box = SeaTrade.NextPaidBox(trade.FreeCount, trade.UsedCount);
        if (GameTables.Get<TradeHouseDiamondConfig>().Find("uid", box) is { } price)
            return Costs.Pay(session, (Currencies.Silver, price.Cost));
        session.Refuse(SeaTrade.NoBoxesLeft);
        return false;
    }

    static void OnEnd(Session session, EndTrade order)
    {
        var house = order.House;
        if (
            Trades.At(session.Me, house) is not { } trade
            || trade.State < TradeStage.Sold
            || Trades.FreeBoxes(trade) > 0
        )
            return;
        Trades.Of(session.Me).Remove(trade);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK,
            new OfferConfirmation { House = house, Offer = trade.TaskUid }
        );
    }
}
