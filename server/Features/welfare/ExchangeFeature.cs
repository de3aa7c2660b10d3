using Common;
using Server.World;

namespace Server.Features;

/// <summary>Exchanges of items for other items. Each can be made a few times a day.</summary>
sealed class ExchangeFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateOffers(player));
        router.EveryDay(static player =>
        {
            foreach (var offer in player.Role.ItemExchanges)
                offer.TimesUsed = 0;
        });
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_EXCHANGE, Exchange);
    }

    /// <summary>
    /// Updates the player's offers. Existing rows keep their position, because clients refer to an offer by its row
    /// number.
    /// </summary>
    static void UpdateOffers(Player player)
    {
        var offers = player.Role.ItemExchanges;
        foreach (var exchange in GameTables.Get<ExChangeTimesConfig>().Rows)
        {
            var id = exchange.ID;
            var offer = offers.Find(offer => offer.ExchangeId == id) ?? offers.Add(new() { ExchangeId = id });
            offer.Maximum = exchange.Times;
        }
    }

    static void Exchange(Session session, int rowNumber)
    {
        if (
            session.Role.ItemExchanges.ElementAtOrDefault(rowNumber) is not { } offer
            || GameTables.Get<ExChangeInfoConfig>().Find(offer.ExchangeId) is not { } exchange
        )
            return;
        if (offer.TimesUsed >= offer.Maximum)
            session.Refuse(MarketRules.Sold);
        else if (Costs.Pay(session, Costs.OfReward(exchange.NeedAwardId)))
        {
            offer.TimesUsed += 1;
            Rewards.Give(session.Me, Rewards.Of(exchange.ExChangeAId));
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_EXCHANGE_SUCCEED, new CompletedExchange { Row = rowNumber });
        }
    }
}
