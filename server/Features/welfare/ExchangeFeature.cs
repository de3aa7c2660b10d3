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
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_EXCHANGE, static (session, args) =>
            Exchange(session, args.Int())
        );
    }

    /// <summary>
    /// Updates the player's offers. Existing rows keep their position, because clients refer to an offer by its row
    /// number.
    /// </summary>
    static void UpdateOffers(Player player)
    {
        var offers = player.Role.ItemExchanges;
        foreach (var offer in GameTables.Get<ExChangeTimesConfig>().Rows)
        {
            var row = offers.Find(other => other.ExchangeId == offer.ID) ?? offers.Add(new() { ExchangeId = offer.ID });
            row.Maximum = offer.Times;
        }
    }

    static void Exchange(Session session, int number)
    {
        var offers = session.Role.ItemExchanges;
        if (
            number < 0
            || number >= offers.Count
            || GameTables.Get<ExChangeInfoConfig>().Find(offers[number].ExchangeId) is not { } offer
        )
            return;
        if (offers[number].TimesUsed >= offers[number].Maximum)
            session.Refuse("UIMarketPanel001");
        else if (Costs.Pay(session, Rewards.Of(offer.NeedAwardId).Select(static part => (part.Id, (long)part.Count))))
        {
            offers[number].TimesUsed += 1;
            Rewards.Give(session.Me, Rewards.Of(offer.ExChangeAId));
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_EXCHANGE_SUCCEED, new CompletedExchange { Row = number });
        }
    }
}
