/*
 * Moves sea trade forward by one step for each fleet whenever Trade is called. No progress is kept
 * in fields: the stage of a trade and the place of a fleet are read from the role's tables each
 * time, so a voyage stretches over many calls. Trade first continues the trades that exist, then
 * lets fleets at their first house take an offer, and once a day sends out a new fleet that has a
 * merchant aboard.
 */
using Common;
using Server.Features;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

// Sea trade: a fleet sails to a trade house, from there to where its goods are cheap, and back with them.
public sealed partial class Lord
{
    /// <summary>
    /// Trades and waiting fleets are served on every call, but a new fleet sails at most once a
    /// day. A dispatch limit of 0 means that the lord can't trade at all.
    /// </summary>
    public void Trade()
    {
        if (!HasTime || Role.Int("TradeHouseTaskMaxDispatchCount") == 0)
            return;
        // Loops over a copy, because the orders may change the table meanwhile.
        foreach (var trade in Role.Table("trade_house_task_rec").ToList())
            ContinueTrade(trade);
        foreach (var fleet in LedArmies.Where(IsAtFirstHouse).ToList())
            TradeAtHouse(fleet, fleet.Int("TradeHouseSrcID"));
        if (DidToday())
            return;
        // Noted before a fleet is looked for, so a day without a ready one counts as well, and the
        // next search is on another day.
        NoteToday();
        if (PrepareMerchants() is { } merchants)
            SailToTradeHouse(merchants);
    }

    /// <summary>
    /// Both conditions are needed, because the caller passes the house's id on to TradeAtHouse,
    /// where 0 would name no house.
    /// </summary>
    static bool IsAtFirstHouse(KnownThing army) =>
        army.Int("TradeHouseSrcID") > 0 && StatusOf(army) == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC;

    /// <summary>Sends a fleet to the nearest trade house, or on every second day to the next one.</summary>
    void SailToTradeHouse(KnownThing fleet)
    {
        var nearest = TradeHouses.All.Select(TradeHouses.PlaceOf).OrderBy(place => TradeHouses.Distance(place, Home));
        // Even days skip none and take the nearest house, while odd days skip one and take the
        // second. If there are too few houses, the loop doesn't run and the fleet stays.
        foreach (var (x, y) in nearest.Skip(Diary.Day % 2).Take(1))
            March(fleet, MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC, x, y);
    }

    /// <summary>
    /// Returns an army with enough heroes for a voyage, one of whom is a merchant. Makes a hero a merchant first if
    /// none is. Returns null if no army is ready.
    /// </summary>
    KnownThing? PrepareMerchants()
    {
        // Takes the last idle army with enough heroes. If one of its heroes is a merchant already,
        // it is returned as it is.
        var fleet = LedArmies.LastOrDefault(army => IsIdle(army) && HeroesOf(army).Count() >= SeaTrade.HeroesAboard);
        if (fleet is null || HeroesOf(fleet).Any(IsMerchant))
            return fleet;
        // Only heroes with nothing else to do and a policy above the merchant's threshold qualify.
        // True sorts after false, so the descending order puts the fleet's own heroes first.
        var (slot, clever) = State
            .HeroSlots.Where(static item =>
                item.Hero.Int("SumState") == (int)HeroAssistDef.SumState.SS_NONE
                && item.Hero.Long("Policy") > SeaTrade.MerchantsPolicy
            )
            .OrderByDescending(item => item.Hero.Text("ArmyUID") == Uid(fleet))
            .ThenBy(static item => item.Hero.Text("ArmyUID"))
            .FirstOrDefault();
        if (clever is null)
            return null;
        if (clever.Int("AssistJob") != (int)HeroAssistDef.AssistJobType.AJT_MERCHANT)
            Do(
                CLIENT_CUSTOMMSG_SELECT_ASSIST,
                new LearnProfession { HeroSlot = slot, Profession = HeroAssistDef.AssistJobType.AJT_MERCHANT }
            );
        // Only a hero without an army is added. One from another army stays there, which the last
        // line turns into null.
        if (clever.Text("ArmyUID") == "")
            Do(
                ArmyOrders.CS_SUB_MSG_ARMY_ADD,
                TestOrders.AddHero(MainCity, Uid(fleet), ArmyRules.MaxHeroes, Uid(clever))
            );
        Fill(fleet);
        // Reads the hero's army again after the orders, so a refused addition also gives null and
        // no fleet sails without its merchant.
        return clever.Text("ArmyUID") == Uid(fleet) ? fleet : null;
    }

    static bool IsMerchant(KnownThing hero) =>
        SeaTrade.IsMerchant((HeroAssistDef.AssistJobType)hero.Int("AssistJob"), hero.Long("Policy"));

    /// <summary>
    /// Acts at a trade house that the fleet has reached: exchanges goods, takes an errand on every second day, and
    /// accepts the first offer for a trade.
    /// </summary>
    void TradeAtHouse(KnownThing fleet, int house)
    {
        // A fleet that has a trade already is left to ContinueTrade. Otherwise each further call
        // at the house would accept another offer.
        if (Role.Table("trade_house_task_rec").Exists(trade => trade.Text("army uid") == Uid(fleet)))
            return;
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, house);
        Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, new ExchangeAtHouse { House = house, Row = 0 });
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, house);
        // Reads the reply to the question just asked. It may be null, which the condition below
        // treats like no errand.
        var errand = State.Answer<ErrandReply>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID);
        if (Diary.Day % 2 == 0 && errand?.State == ErrandOffer.New)
        {
            Do(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
                new AcceptErrand
                {
                    House = house,
                    Task = errand.Task,
                    Army = Uid(fleet),
                }
            );
            // Submits the errand right after accepting it, with the same house and task.
            Do(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID,
                new SubmitErrand { House = house, Task = errand.Task }
            );
        }
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, house);
        // The pattern matches only a reply with at least one offer. Without one, the fleet stays
        // and asks again on the next call.
        if (
            State.Answer<TradeHouseOffers>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO) is
            { Offers: [var offer, ..] }
        )
            Do(
                SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK,
                new FleetOffer
                {
                    House = house,
                    Offer = offer.Id,
                    Army = Uid(fleet),
                }
            );
    }

    /// <summary>Does what the fleet of a trade is waiting for.</summary>
    void ContinueTrade(KnownRow trade)
    {
        var house = trade.Int("source trade");
        var offer = trade.Text("task uid");
        var fleet = new FleetOffer
        {
            House = house,
            Offer = offer,
            Army = trade.Text("army uid"),
        };
        // Stages that aren't listed need nothing from the lord, so the trade waits for a later
        // call.
        switch ((TradeStage)trade.Int("state"))
        {
            case TradeStage.LacksCopper:
                // The goods are paid for at the target house, so only the house is replaced in
                // this copy. If the purchase fails, it is cancelled, so that the fleet doesn't
                // wait for copper forever.
                var unpaid = fleet with { House = trade.Int("target trade") };
                if (!Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, unpaid))
                    Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, unpaid);
                break;
            case TradeStage.Returned:
                Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, fleet);
                break;
            case TradeStage.Sold:
                const int middleBox = 3;
                var box = new TradeBox
                {
                    House = house,
                    Offer = offer,
                    Box = middleBox,
                };
                // If the box is refused, the lord gives up choosing, which ends the trade instead
                // of trying the same box on each call.
                if (!Do(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, box))
                    Do(
                        SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD,
                        new EndTrade { House = house, Offer = offer }
                    );
                break;
            case TradeStage.FreeBoxesOpen:
                // Ends the trade without opening further boxes.
                Do(
                    SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD,
                    new EndTrade { House = house, Offer = offer }
                );
                break;
        }
    }
}
