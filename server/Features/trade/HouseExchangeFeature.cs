using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Trade houses where players can exchange certain items for others. They need an army there, can do it a few times a
/// day, and then have to wait.
/// </summary>
sealed class HouseExchangeFeature(LocalServer server) : IFeature
{
    const string Used = "trade_house_player_exchange_rec";
    const string Counts = "trade_exchanged_rec";

    public void Register(Router router)
    {
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, (session, args) =>
            Send(session, SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, args.Int())
        );
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, OnExchange);
        router.EveryDay(static player =>
        {
            player.Thing["TradeHouseExchangeCount"] = 0;
            player.Thing.Table(Counts).Clear();
        });
    }

    /// <summary>
    /// Updates the houses where the player can exchange items: those that they can sail to, and those where one of
    /// their armies still is.
    /// </summary>
    public static void Open(Player player, IReadOnlyList<PlainRow> known)
    {
        var open = player.Thing.Table("trade_house_exchange_rec");
        var houses = known
            .Concat(player.Own(Schema.ArmyOwner).Select(army => VoyageFeature.HouseOf(player, army)).OfType<PlainRow>())
            .Select(TradeHouses.IdOf)
            .ToHashSet();
        foreach (var row in open.Rows.Where(row => !houses.Contains(row.Int("source trade"))).ToList())
            open.Remove(row);
        foreach (var house in houses)
            if (OffersOf(house).Count > 0 && open.RowBy("source trade", house) is null)
                open.Add(("source trade", house));
    }

    static List<PlainRow> OffersOf(int house) =>
        [.. GameTables.Get("TradeExchange").Rows.Where(offer => offer.Int("TradeID") == house)];

    static int Left(Player player, PlainRow offer) =>
        offer.Int("Times") - (player.Thing.Table(Counts).RowBy("exchange id", offer.Int("ID"))?.Int("times") ?? 0);

    void Send(Session session, Answer answer, int house)
    {
        var offers = OffersOf(house);
        var renewed = Clock.StartOf(server.Clock.Day + 1);
        session.Reply(
            answer,
            [
                house,
                offers.Count,
                .. offers.SelectMany(
                    (offer, row) => new object[] { row, offer.Int("ID"), Left(session.Me, offer), renewed }
                ),
            ]
        );
    }

    void OnExchange(Session session, Args args)
    {
        var player = session.Me;
        var house = args.Int();
        if (
            OffersOf(house).ElementAtOrDefault(args.Int()) is not { } offer
            || GameTables.Get("ExChangeInfo").Find("ID", offer.Int("ID")) is not { } goods
        )
            return;
        var id = offer.Int("ID");
        var now = server.Clock.Now;
        var rest = player.Thing.Table(Used).RowBy("exchange id", id);
        if (
            !player
                .Own(Schema.ArmyOwner)
                .Any(army => VoyageFeature.HouseOf(player, army) is { } at && TradeHouses.IdOf(at) == house)
        )
            session.Refuse("Trade_NobodyThere");
        else if (
            player.Thing.Int("TradeHouseExchangeCount") >= SeaTrade.ExchangesADay
            || Left(player, offer) < 1
            || rest?.Long("refresh time") > now
        )
            session.Refuse("UIMarketPanel001");
        else if (
            Costs.Pay(session, Rewards.Of(goods.Int("NeedAwardId")).Select(static part => (part.Id, (long)part.Count)))
        )
        {
            var count = player.Thing.Table(Counts).RowBy("exchange id", id)
                ?? player.Thing.Table(Counts).Add(("exchange id", id));
            count["times"] = count.Int("times") + 1;
            // After the last exchange of a day, the player has to wait at least until the next day.
            (rest ?? player.Thing.Table(Used).Add(("exchange id", id), ("source trade", house)))["refresh time"] =
                Math.Max(now + offer.Int("Rest"), Left(player, offer) < 1 ? Clock.StartOf(server.Clock.Day + 1) : 0);
            player.Thing["TradeHouseExchangeCount"] = player.Thing.Int("TradeHouseExchangeCount") + 1;
            Rewards.Show(session, Rewards.Give(player, Rewards.Of(goods.Int("ExChangeAId"))));
            Send(session, SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, house);
        }
    }
}
