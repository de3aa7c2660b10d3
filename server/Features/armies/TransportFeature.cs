/*
 * Answers what a client asks before a transport, an army's capacity and the stock at a place, and
 * then starts the transport. Both queries only read the world, so their answers reserve nothing,
 * and OnSendGoods works out the load anew from the order. The class holds no state of its own: the
 * load travels inside the march order that MarchFeature sends out.
 */
using Common;
using Server.Wire;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// Armies that carry goods: reserves between a player's own cities, resources to allies and to the famous cities of the
/// alliance, and both to its forts.
/// </summary>
sealed class TransportFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<string>(TransportOrders.CS_SUB_QUERY_TRANSPORT_LIMIT, static (session, uid) =>
        {
            // An uid that matches none of the player's armies gets no reply at all.
            if (Armies.Of(session.Me, uid) is { } army)
                session.Reply(
                    TransportAnswers.SC_SUB_QUERY_TRANSPORT_LIMIT,
                    new ArmyLoad { Army = army.Uid, MostGoods = Freight.CapacityOf(session.Me, army) }
                );
        });
        router.On<SendGoods>(TransportOrders.CS_SUB_START_TRANSPORT, OnSendGoods);
        router.On<MapPoint>(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, (session, place) =>
        {
            var store = Freight.At(server, place.X, place.Y);
            // Without a store, the comparison of null with true fails for each kind. The reply is
            // then an empty list, and GoodsOf never gets a null store.
            var kinds = Goods.Kinds.Where(kind => store?.Takes(session.Me, kind) == true);
            session.Reply(
                SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES,
                new StoredGoodsList { Goods = [.. kinds.Select(kind => GoodsOf(store!, kind))] }
            );

            static StoredGoods GoodsOf(IStore store, int kind)
            {
                var (amount, capacity) = store.GetStock(kind);
                return new()
                {
                    Kind = kind,
                    Amount = amount,
                    Capacity = capacity,
                };
            }
        });
    }

    /// <summary>
    /// The first check that fails refuses the order. Freight.Take must stay last: it runs only once
    /// SendOut has returned null, so a refused march costs the player no goods.
    /// </summary>
    void OnSendGoods(Session session, SendGoods order)
    {
        // This limits the length of the list before any work is done on it, and the exception ends
        // the order without a refusal.
        if (order.Goods.Count > Goods.Kinds.Count)
            throw new BadMessage("too many kinds of goods");
        var goods = order.Goods.ConvertAll(static part => (part.Kind, part.Amount));
        var target = MarchFeature.ReadTarget(order.Route);
        // SendOut checks the army and the target, too. Check them here first, because Freight needs a valid target.
        if (Armies.Of(session.Me, order.Army) is not { } army)
            session.Refuse(Armies.NotChosen);
        else if (Armies.Obstacle(army) is { } obstacle)
            session.Refuse(obstacle);
        else if (Targets.Refusal(server, session.Me, PURPOSE_TYPE_ALLIANCETRANSPORT, target.X, target.Y) is { } refusal)
            session.Refuse(refusal);
        else if (!Goods.CanBring(army.ArmyPos, Cities.At(server, target.X, target.Y)?.Owner is not null))
            session.Refuse(MarchRefusals.LivesInFort);
        else if (Freight.LoadOf(session.Me, army, Freight.At(server, target.X, target.Y)!, goods) is not { } load)
            session.Refuse("March_NoLoad");
        else if (
            server
                .Rules.Feature<MarchFeature>()
                .SendOut(session.Me, army, new(PURPOSE_TYPE_ALLIANCETRANSPORT, target, Load: load)) is
            { } marchRefusal
        )
            session.Refuse(marchRefusal);
        else
            Freight.Take(session.Me, army, load);
    }
}
