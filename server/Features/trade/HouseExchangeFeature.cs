/*
 * Lets a player swap items at a trade house for the goods set in the game tables. A client first
 * queries a house and gets its exchanges as numbered rows, then orders one by row number.
 * OnExchange checks the fleet, the limits and the waiting time before it takes payment, and
 * CountExchange then updates the counters that the next check reads. These counters live in the
 * player's role: a daily total, a daily count for each exchange, and a time before which an
 * exchange can't be repeated. UpdateHouses keeps the role's list of houses in step with the
 * player's reach and fleets.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The exchange of certain items for others at trade houses. The player needs a fleet at the house, can make a few
/// exchanges a day, and has to wait between them.
/// </summary>
sealed class HouseExchangeFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<int>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, (session, house) =>
            SendExchanges(session, SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, house)
        );
        router.On<ExchangeAtHouse>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, OnExchange);
        // MadeExchanges is not cleared here, so a waiting time that runs past the change of day
        // still holds.
        router.EveryDay(static player =>
        {
            player.Role.TradeHouseExchangeCount = 0;
            player.Role.TodaysExchanges.Clear();
        });
    }

    /// <summary>
    /// Updates the houses where the player can exchange items: those that they can sail to, and those where one of
    /// their fleets still is.
    /// </summary>
    public static void UpdateHouses(Player player, IReadOnlyList<TradeHouseBaseDataConfig> reachableHouses)
    {
        var listedHouses = player.Role.ExchangeHouses;
        var housesWithArmies = player
            .Own<Army>()
            .Select(army => FleetFeature.HouseOf(player, army))
            .OfType<TradeHouseBaseDataConfig>();
        // The set holds each id once, so a house that is both reachable and visited by a fleet is
        // not listed twice.
        var openHouses = reachableHouses.Concat(housesWithArmies).Select(static house => house.TradeID).ToHashSet();
        // ToList finishes the search before the loop starts to remove entries from the same
        // collection.
        foreach (var closedHouse in listedHouses.Where(listed => !openHouses.Contains(listed.SourceTrade)).ToList())
            listedHouses.Remove(closedHouse);
        // Houses without exchanges are left out, and an entry that is already listed stays as it
        // is.
        foreach (var house in openHouses)
            if (ExchangesOf(house).Count > 0 && !listedHouses.Exists(listed => listed.SourceTrade == house))
                listedHouses.Add(new() { SourceTrade = house });
    }

    static List<TradeExchangeConfig> ExchangesOf(int house) =>
        [.. GameTables.Get<TradeExchangeConfig>().Rows.Where(exchange => exchange.TradeID == house)];

    /// <summary>
    /// An exchange without a record today counts as made zero times. With Times 3 and one exchange
    /// made, 2 are left.
    /// </summary>
    static int TimesLeft(Player player, TradeExchangeConfig exchange)
    {
        var id = exchange.ID;
        var timesToday = player.Role.TodaysExchanges.Find(made => made.ExchangeId == id)?.Times ?? 0;
        return exchange.Times - timesToday;
    }

    /// <summary>
    /// Row is the position in ExchangesOf, and OnExchange looks the exchange up by that position.
    /// Both must therefore use the same rows in the same order.
    /// </summary>
    void SendExchanges(Session session, Answer answer, int house) =>
        session.Reply(
            answer,
            new TradeHouseExchanges
            {
                House = house,
                Exchanges =
                [
                    .. ExchangesOf(house)
                        .Select(
                            (exchange, index) =>
                                new TradeHouseExchange
                                {
                                    Row = index,
                                    Id = exchange.ID,
                                    TimesLeft = TimesLeft(session.Me, exchange),
                                    ResetTime = Clock.StartOf(server.World.Day + 1),
                                }
                        ),
                ],
            }
        );

    void OnExchange(Session session, ExchangeAtHouse order)
    {
        var player = session.Me;
        var house = order.House;
        // A row outside the list, or a house without exchanges, gives null here, and the order is
        // dropped without an answer.
        if (ExchangesOf(house).ElementAtOrDefault(order.Row) is not { } exchange)
            return;
        var id = exchange.ID;
        if (GameTables.Get<ExChangeInfoConfig>().Find(id) is not { } goods)
            return;
        var now = server.Clock.Now;
        if (!FleetFeature.HasArmyAt(player, house))
            session.Refuse(SeaTrade.NobodyThere);
        else if (
            player.Role.TradeHouseExchangeCount >= SeaTrade.ExchangesADay
            || TimesLeft(player, exchange) < 1
            || player.Role.MadeExchanges.Find(made => made.ExchangeId == id)?.RefreshTime > now
        )
            session.Refuse(MarketRules.Sold);
        else if (Costs.Pay(session, Costs.OfReward(goods.NeedAwardId)))
        {
            // Count before sending the list, so that the reply already shows one exchange fewer.
            CountExchange(player, house, exchange);
            Rewards.Show(session, Rewards.Give(player, Rewards.Of(goods.ExChangeAId)));
            SendExchanges(session, SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, house);
        }
    }

    void CountExchange(Player player, int house, TradeExchangeConfig exchange)
    {
        var id = exchange.ID;
        var todaysExchanges = player.Role.TodaysExchanges;
        var todaysExchange = todaysExchanges.Find(made => made.ExchangeId == id)
            ?? todaysExchanges.Add(new() { ExchangeId = id });
        // This has to come before the call of TimesLeft below. If two of three exchanges were made
        // before, Times becomes 3, TimesLeft returns 0, and the wait is extended to the next day.
        todaysExchange.Times += 1;

        var madeExchanges = player.Role.MadeExchanges;
        var madeExchange = madeExchanges.Find(made => made.ExchangeId == id)
            ?? madeExchanges.Add(new() { ExchangeId = id, SourceTrade = house });
        var nextTime = server.Clock.Now + exchange.Rest;
        // After the last exchange of a day, the player has to wait at least until the next day.
        if (TimesLeft(player, exchange) < 1)
            nextTime = Math.Max(nextTime, Clock.StartOf(server.World.Day + 1));
        // The later of the two times wins, so a rest that ends after the start of the next day is
        // not shortened.
        madeExchange.RefreshTime = nextTime;
        player.Role.TradeHouseExchangeCount += 1;
    }
}
