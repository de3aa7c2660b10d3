using Common;

namespace Server.Features;

/// <summary>
/// The way from an order to its goods: the client tells of an order that the store has made, gets its number and pays there. That it is
/// paid, only the store says, by <see cref="Payments.Paid"/>.
/// </summary>
sealed class PaymentFeature(LocalServer server) : IFeature
{
    const int LongestOrder = 200;

    public void Register(Router router)
    {
        router.On(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, (session, args) =>
        {
            var (product, order, kind, _, page) = (args.Text(), args.Text(), args.Int(), args.Text(), args.Text());
            if (order.Length is 0 or > LongestOrder) session.Refuse("UI_NothingSold");
            else if (Offers.For(session, product) is not { } goods) return;
            else if (!Payments.Note(server, session.Me, order, goods)) session.Refuse("UI_OrderTaken");
            else session.Reply(PayShopCallBack.SC_PAY_PAYMENT_SERIAL, order, kind == PayOrders.WithPage ? page : product, "", order, "");
        });
        // Before any store makes an order: nobody shall be asked for money and hear afterwards that he can't have it.
        router.On(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, (session, args) =>
        {
            var product = args.Text();
            session.Reply(PayShopCallBack.SC_PAY_CAN_PAY_ITEM, product, Offers.For(session, product) is null ? 0 : 1);
        });
        router.On(ChargeNetStateType.CS_QUERY_CARD_LEFT_DAY, static (session, _) => Payments.TellCards(session));

        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            Payments.OpenByPlay(server, player);
            Payments.Remember(server, player);
        });
    }
}
