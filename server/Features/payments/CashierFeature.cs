using Common;
using Server.World;

namespace Server.Features;

/// <summary>Store orders that the platform wants from the server instead of the client.</summary>
sealed class CashierFeature(LocalServer server) : IFeature
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Players who are waiting for an answer. Each can ask only one question at a time, so that no client can flood the
    /// cashier.
    /// </summary>
    readonly HashSet<Player> asking = [];

    public void Register(Router router)
    {
        router.On(ChargeNetStateType.CS_GET_QQ_ORDER, (session, args) =>
        {
            var id = args.Text();
            var key = args.Text();
            _ = args.Text();
            var pay = args.Text();
            _ = args.Text();
            var goods = args.Text();
            // The format is "id*price*count". The price is ignored, because only the server's own list counts.
            if (Offers.For(session, goods.Split('*')[0]) is { } product)
                Ask(
                    session,
                    cashier => cashier.HallOrder(new(id, key, pay), product.Row),
                    answer => session.Reply(PayShopCallBack.SC_GET_QQ_ORDER, answer)
                );
        });
        router.On(ChargeNetStateType.CS_STARM_ORDER, (session, args) =>
        {
            if (Offers.For(session, args.Text()) is not { } product)
                return;
            var player = session.Me;
            var account = AccountOf(session.Me);
            // Record the order even if the connection has just been lost, because the platform asks the player for the
            // money anyway.
            Ask(
                session,
                cashier => cashier.Order(account, product.Row),
                order =>
                {
                    if (!Payments.RecordCashierOrder(server, player, order, product))
                        session.Refuse(Offers.NotNow);
                },
                evenAway: true
            );
        });
        // Clients ask for this when they start. Don't report a failure then, because most players don't want to buy
        // anything.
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

    static PartnerAccount AccountOf(Player player) => new(player.Thing.Text("Account"), player.Thing.Int("AccountID"));

    void Ask(
        Session session,
        Func<ICashier, Task<string?>> question,
        Action<string> then,
        string? refusal = Offers.NotNow,
        bool evenAway = false
    )
    {
        var player = session.Me;
        if (server.Cashier is not { } cashier)
            Refuse();
        else if (asking.Add(player))
            server.Loop.ContinueWith(Answer(), answer =>
            {
                asking.Remove(player);
                // The player may have left in the meantime.
                var isHere = session.Player == player;
                if (answer is { Length: > 0 } && (isHere || evenAway))
                    then(answer);
                else if (isHere)
                    Refuse();
            });

        void Refuse()
        {
            if (refusal is not null)
                session.Refuse(refusal);
        }

        async Task<string?> Answer()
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
