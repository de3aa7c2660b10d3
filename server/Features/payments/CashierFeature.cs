using Common;
using Server.World;

namespace Server.Features;

/// <summary>Purchases at stores where only the server can create an order, and not the client.</summary>
sealed class CashierFeature(LocalServer server) : IFeature
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Players whose question to the cashier hasn't been answered yet. Each player can have only one such question, so
    /// that no client can flood the cashier.
    /// </summary>
    readonly HashSet<Player> waitingPlayers = [];

    public void Register(Router router)
    {
        router.On<HallPurchase>(ChargeNetStateType.CS_GET_QQ_ORDER, OnHallOrder);
        router.On<string>(ChargeNetStateType.CS_STARM_ORDER, OnStoreOrder);
        // Clients ask for the platform's data about the player when they start. Don't report a failure then, because
        // most players don't want to buy anything.
        router.On(ChargeNetStateType.CS_STARM_GET_USERINFO, (session, _) =>
        {
            var account = AccountOf(session.Me);
            Ask(
                session,
                cashier => cashier.UserInfo(account),
                answer => session.Reply(PayShopCallBack.SC_STEAM_USERINFO, answer),
                refusal: null
            );
        });
    }

    void OnHallOrder(Session session, HallPurchase purchase)
    {
        // Ignore the price in the message, because only the server's own list counts.
        if (Offers.CheckOrder(session, purchase.ReadProduct()) is not { } product)
            return;
        var login = new HallLogin(purchase.Id, purchase.Key, purchase.PaymentKey);
        Ask(
            session,
            cashier => cashier.HallOrder(login, product.Row),
            answer => session.Reply(PayShopCallBack.SC_GET_QQ_ORDER, answer)
        );
    }

    void OnStoreOrder(Session session, string id)
    {
        if (Offers.CheckOrder(session, id) is not { } product)
            return;
        var player = session.Me;
        var account = AccountOf(player);
        // Record the order even if the connection has just been lost, because the store asks the player for the money
        // anyway.
        Ask(
            session,
            cashier => cashier.Order(account, product.Row),
            order =>
            {
                if (!Payments.RecordCashierOrder(server, player, order, product))
                    session.Refuse(PayOrders.NotNow);
            },
            evenAway: true
        );
    }

    static PartnerAccount AccountOf(Player player) => new(player.Role.Account, player.Role.AccountID);

    /// <summary>Asks the cashier in the background, and refuses the player's request if there is no answer.</summary>
    /// <param name="useAnswer">Called with the cashier's answer.</param>
    /// <param name="refusal">The key of the text for the player, or null to tell them nothing.</param>
    /// <param name="evenAway">Whether the answer is also used if the player has left in the meantime.</param>
    void Ask(
        Session session,
        Func<ICashier, Task<string?>> question,
        Action<string> useAnswer,
        string? refusal = PayOrders.NotNow,
        bool evenAway = false
    )
    {
        var player = session.Me;
        if (server.Cashier is not { } cashier)
            Refuse();
        else if (waitingPlayers.Add(player))
            server.Loop.ContinueWith(GetAnswer(), answer =>
            {
                waitingPlayers.Remove(player);
                var isHere = session.Player == player;
                if (answer is { Length: > 0 } && (isHere || evenAway))
                    useAnswer(answer);
                else if (isHere)
                    Refuse();
            });

        void Refuse()
        {
            if (refusal is not null)
                session.Refuse(refusal);
        }

        async Task<string?> GetAnswer()
        {
            try
            {
                return await Task.Run(() => question(cashier)).WaitAsync(timeout);
            }
            catch (Exception e)
            {
                // Don't log the message: it may contain data that gives access to the player's account.
                server.Note($"the cashier does not answer: {e.GetType().Name}");
                return null;
            }
        }
    }
}
