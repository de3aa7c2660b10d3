using Common;

namespace Server.Features;

/// <summary>
/// Purchases for money. The client reports an order that a store has created, and the player pays in that store. Only
/// the store can say that the order has been paid, by <see cref="Payments.Paid"/>.
/// </summary>
sealed class PaymentFeature(LocalServer server) : IFeature
{
    const int MaxNumberLength = 200;

    public void Register(Router router)
    {
        router.On<StoreOrder>(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, OnOrder);
        // Clients ask this before a store creates an order, so that nobody pays for something that they can't have.
        router.On<string>(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, (session, product) =>
        {
            var isAllowed = Offers.CheckOrder(session, product) is not null;
            session.Reply(
                PayShopCallBack.SC_PAY_CAN_PAY_ITEM,
                new ProductPermission { Product = product, IsAllowed = isAllowed }
            );
        });
        router.On(ChargeNetStateType.CS_QUERY_CARD_LEFT_DAY, static (session, _) => PaidCards.SendTimes(session));

        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            PaidCards.GrantStandingOrders(server, player);
            Payments.UpdateReminders(server, player);
        });
    }

    void OnOrder(Session session, StoreOrder order)
    {
        if (order.Number.Length is 0 or > MaxNumberLength)
        {
            session.Refuse(PayOrders.NothingSold);
            return;
        }
        if (Offers.CheckOrder(session, order.Product) is not { } product)
            return;
        if (!Payments.RecordOrder(server, session.Me, order.Number, product))
        {
            session.Refuse("UI_OrderTaken");
            return;
        }
        session.Reply(
            PayShopCallBack.SC_PAY_PAYMENT_SERIAL,
            new RecordedOrder
            {
                Number = order.Number,
                ProductOrPage = order.Kind == PayOrders.WithPage ? order.PageOrAddress : order.Product,
                StoreNumber = order.Number,
            }
        );
    }
}
