using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The exchange of certain items for others at trade houses. The player needs an army at the house, can make a few
/// exchanges a day, and has to wait between them.
/// </summary>
sealed class HouseExchangeFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, (session, args) =>
            SendExchanges(session, SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, house: args.Int())
        );
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, OnExchange);
        router.EveryDay(static player =>
        {
            player.Role.TradeHouseExchangeCount = 0;
            player.Role.TodaysExchanges.Clear();
        });
    }

    /// <summary>
    /// Updates the houses where the player can exchange items: those that they can sail to, and those where one of
    /// their armies still is.
    /// </summary>
    public static void UpdateHouses(Player player, IReadOnlyList<TradeHouseBaseDataConfig> reachableHouses)
    {
        var openHouses = player.Role.ExchangeHouses;
        var houses = reachableHouses
            .Concat(player.Own<Army>().Select(army => VoyageFeature.HouseOf(player, army)).OfType<PlainRow>())
            .Select(TradeHouses.IdOf)
            .ToHashSet();
        foreach (var row in openHouses.Where(row => !houses.Contains(row.SourceTrade)).ToList())
            openHouses.Remove(row);
        foreach (var house in houses)
            if (ExchangesOf(house).Count > 0 && openHouses.Find(row => row.SourceTrade == house) is null)
                openHouses.Add(new() { SourceTrade = house });
    }

    static List<TradeExchangeConfig> ExchangesOf(int house) =>
        [.. GameTables.Get<TradeExchangeConfig>().Rows.Where(exchange => exchange.TradeID == house)];

    static int TimesLeft(Player player, TradeExchangeConfig exchange)
    {
        var today = player.Role.TodaysExchanges.Find(row => row.ExchangeId == exchange.ID);
        return exchange.Times - (today?.Times ?? 0);
    }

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
                            (exchange, row) =>
                                new TradeHouseExchange
                                {
                                    Row = row,
                                    Id = exchange.ID,
                                    TimesLeft = TimesLeft(session.Me, exchange),
                                    ResetTime = Clock.StartOf(server.Clock.Day + 1),
                                }
                        ),
                ],
            }
        );

    void OnExchange(Session session, Args args)
    {
        var player = session.Me;
        var house = args.Int();
        var row = args.Int();
        if (ExchangesOf(house).ElementAtOrDefault(row) is not { } exchange)
            return;
        var id = exchange.ID;
        if (GameTables.Get<ExChangeInfoConfig>().Find(id) is not { } goods)
            return;
        var now = server.Clock.Now;
        if (!VoyageFeature.HasArmyAt(player, house))
            session.Refuse("Trade_NobodyThere");
        else if (
            player.Role.TradeHouseExchangeCount >= SeaTrade.ExchangesADay
            || TimesLeft(player, exchange) < 1
            || player.Role.MadeExchanges.Find(other => other.ExchangeId == id)?.RefreshTime > now
        )
            session.Refuse("UIMarketPanel001");
        else if (Costs.Pay(session, Rewards.Of(goods.NeedAwardId).Select(static part => (part.Id, (long)part.Count))))
        {
            CountExchange(player, house, exchange);
            Rewards.Show(session, Rewards.Give(player, Rewards.Of(goods.ExChangeAId)));
            SendExchanges(session, SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, house);
        }
    }

    void CountExchange(Player player, int house, TradeExchangeConfig exchange)
    {
        var id = exchange.ID;
        var counts = player.Role.TodaysExchanges;
        var today = counts.Find(row => row.ExchangeId == id) ?? counts.Add(new() { ExchangeId = id });
        today.Times += 1;

        var waitingTimes = player.Role.MadeExchanges;
        var waitingTime = waitingTimes.Find(row => row.ExchangeId == id)
            ?? waitingTimes.Add(new() { ExchangeId = id, SourceTrade = house });
        var end = server.Clock.Now + exchange.Rest;
        // After the last exchange of a day, the player has to wait at least until the next day.
        if (TimesLeft(player, exchange) < 1)
            end = Math.Max(end, Clock.StartOf(server.Clock.Day + 1));
        waitingTime.RefreshTime = end;
        player.Role.TradeHouseExchangeCount += 1;
    }
}
