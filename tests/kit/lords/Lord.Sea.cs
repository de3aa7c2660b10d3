using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

/// <summary>
/// Sea trade: a fleet sails to a trade house, from there to where its goods are cheap, and back with them.
/// </summary>
public sealed partial class Lord
{
    public void Trade()
    {
        const int toHouse = 17;
        if (!HasTime || Role.Int("TradeHouseTaskMaxDispatchCount") == 0)
            return;
        foreach (var trade in Role.Table("trade_house_task_rec").ToList())
            GoOn(trade);
        foreach (
            var fleet in LedArmies
                .Where(static army => army.Int("TradeHouseSrcID") > 0 && army.Int("MoveStatus") == 16)
                .ToList()
        )
            Deal(fleet, fleet.Int("TradeHouseSrcID"));
        if (sailed == Diary.Day)
            return;
        sailed = Diary.Day;
        if (
            Merchant() is not { } merchants
            || Server
                .Features.TradeHouses.All.OrderBy(house =>
                    Server.Features.TradeHouses.Distance(Server.Features.TradeHouses.PlaceOf(house), Home)
                )
                .ElementAtOrDefault(Diary.Day % 2)
                is not { } house
        )
            return;
        var (x, y) = Server.Features.TradeHouses.PlaceOf(house);
        March(merchants, toHouse, x, y);
    }

    int sailed;

    /// <summary>
    /// Returns a full army with a hero who is a merchant, or null. Makes a hero a merchant first, if none is.
    /// </summary>
    KnownThing? Merchant()
    {
        if (
            LedArmies.LastOrDefault(army => IsIdle(army) && HeroesOf(army).Count() >= SeaTrade.HeroesAboard)
            is not { } fleet
        )
            return null;
        if (HeroesOf(fleet).Any(static hero => SeaTrade.IsMerchant(hero.Int("AssistJob"), hero.Long("Policy"))))
            return fleet;
        var (slot, clever) = Told
            .HeroSlots.Where(static item =>
                item.Hero.Int("SumState") == 0 && item.Hero.Long("Policy") > SeaTrade.MerchantsPolicy
            )
            .OrderByDescending(item => item.Hero.Text("ArmyUID") == Uid(fleet))
            .ThenBy(static item => item.Hero.Text("ArmyUID"))
            .FirstOrDefault();
        if (clever is null)
            return null;
        if (clever.Int("AssistJob") != SeaTrade.MerchantJob)
            Do(CLIENT_CUSTOMMSG_SELECT_ASSIST, slot, SeaTrade.MerchantJob);
        if (clever.Text("ArmyUID") == "")
            Do(ArmyOrders.CS_SUB_MSG_ARMY_ADD, TestOrders.AddHero(MainCity, Uid(fleet), LastPlace, Uid(clever)));
        Fill(fleet);
        return clever.Text("ArmyUID") == Uid(fleet) ? fleet : null;
    }

    /// <summary>
    /// Acts at a trade house that the fleet has reached: does an errand on some days, and trades on the others.
    /// </summary>
    void Deal(KnownThing fleet, int house)
    {
        const int firstOffer = 5;
        if (Role.Table("trade_house_task_rec").Exists(trade => trade.Text("army uid") == Uid(fleet)))
            return;
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, house);
        Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, house, 0);
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, house);
        if (Diary.Day % 2 == 0 && Told.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE, 10) is [0, _, int errand])
        {
            Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID, house, errand, Uid(fleet));
            Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID, house, errand);
        }
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, house);
        if (
            Told.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE, 0) is { Count: > firstOffer } offers
            && offers[firstOffer] is string offer
        )
            Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, house, offer, Uid(fleet));
    }

    void GoOn(KnownRow trade)
    {
        const int needsMoney = 2;
        const int isBack = 5;
        const int opens = 6;
        const int opened = 7;
        var source = trade.Int("source trade");
        var target = trade.Int("target trade");
        var task = trade.Text("task uid");
        switch (trade.Int("state"))
        {
            case needsMoney:
                if (!Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, target))
                    Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, target);
                break;
            case isBack:
                Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, source);
                break;
            case opens:
                if (!Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, source, task, 3))
                    Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, source, task);
                break;
            case opened:
                Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, source, task);
                break;
        }
    }
}
