using Common;

namespace Server.Features;

/// <summary>
/// Purchases for money. The client reports an order that the store has made, gets its number and pays there. Only the
/// store can say that it has been paid, by <see cref="Payments.Paid"/>.
/// </summary>
sealed class PaymentFeature(LocalServer server) : IFeature
{
    const int LongestOrder = 200;

    public void Register(Router router)
    {
        router.On(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, (session, args) =>
        {
            var product = args.Text();
            var order = args.Text();
            var kind = args.Int();
            _ = args.Text();
            var page = args.Text();
            if (order.Length is 0 or > LongestOrder)
                session.Refuse("UI_NothingSold");
            else if (Offers.For(session, product) is not { } goods)
                return;
            else if (!Payments.Note(server, session.Me, order, goods))
                session.Refuse("UI_OrderTaken");
            else
                session.Reply(
                    PayShopCallBack.SC_PAY_PAYMENT_SERIAL,
                    order,
                    kind == PayOrders.WithPage ? page : product,
                    "",
                    order,
                    ""
                );
        });
        // Clients ask this before a store makes an order, so that nobody pays for something that they can't have.
        router.On(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, (session, args) =>
        {
            var product = args.Text();
            session.Reply(PayShopCallBack.SC_PAY_CAN_PAY_ITEM, product, Offers.For(session, product) is null ? 0 : 1);
        });
        router.On(ChargeNetStateType.CS_QUERY_CARD_LEFT_DAY, static (session, _) => Payments.TellCards(session));

        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            Payments.GrantStandingOrders(server, player);
            Payments.Remember(server, player);
        });
    }
}
