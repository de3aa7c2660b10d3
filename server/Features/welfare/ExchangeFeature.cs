using Common;
using Server.World;

namespace Server.Features;

/// <summary>Exchanges of items for other items. Each can be made a few times a day.</summary>
sealed class ExchangeFeature(LocalServer server) : IFeature
{
    const string Offers = RecordNameDefine.ExChangeRec;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateOffers(player));
        router.EveryDay(static player =>
        {
            foreach (var offer in player.Thing.Table(Offers).Rows)
                offer["times used"] = 0;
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
        var offers = player.Thing.Table(Offers);
        foreach (var offer in GameTables.Get("ExChangeTimes").Rows)
        {
            var row = offers.RowBy("exchange id", offer.Int("ID")) ?? offers.Add(("exchange id", offer.Int("ID")));
            row["maximum"] = offer.Int("Times");
        }
    }

    static void Exchange(Session session, int number)
    {
        var offers = session.Role.Table(Offers).Rows;
        if (
            number < 0
            || number >= offers.Count
            || GameTables.Get("ExChangeInfo").Find("ID", offers[number].Int("exchange id")) is not { } offer
        )
            return;
        if (offers[number].Int("times used") >= offers[number].Int("maximum"))
            session.Refuse("UIMarketPanel001");
        else if (
            Costs.Pay(session, Rewards.Of(offer.Int("NeedAwardId")).Select(static part => (part.Id, (long)part.Count)))
        )
        {
            offers[number]["times used"] = offers[number].Int("times used") + 1;
            Rewards.Give(session.Me, Rewards.Of(offer.Int("ExChangeAId")));
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_EXCHANGE_SUCCEED, new CompletedExchange { Row = number });
        }
    }
}
