using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards that purchases pay out in steps: the growth fund at certain levels of the player, the savings plans day by
/// day. The very first purchase pays once. If nothing is sold here, players only get the payouts of earlier purchases.
/// </summary>
sealed class PayoutFeature(LocalServer server) : IFeature
{
    /// <summary>The purchases that pay out in steps, by the ids of their products.</summary>
    static readonly Dictionary<string, PayoutKind> purchases = new()
    {
        [PayOffers.Fund] = PayoutKind.GrowthFund,
        [PayOffers.SmallPlan] = PayoutKind.SmallPlan,
        [PayOffers.GreatPlan] = PayoutKind.GreatPlan,
    };

    static readonly Payout noPayout = new() { Id = 0, State = GetAwardState.ACT_AWARD_STATE_UNKOWN };

    static PlainTable<LoginRewardConfig> Payouts => GameTables.Rewards<LoginRewardConfig>();

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Purchased, (player, product, _) =>
        {
            var purchase = purchases.GetValueOrDefault(product, PayoutKind.FirstPurchase);
            server.Sessions.GetValueOrDefault(player)?.Reply(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_NOTIFY, (int)purchase);
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST, (session, _) => SendPayouts(session));
        router.On<int>(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_GET, GivePayout);
    }

    static IEnumerable<LoginRewardConfig> PayoutsOf(PayoutKind purchase) =>
        Payouts.Rows.Where(payout => payout.Purchase == purchase);

    static string ProductOf(PayoutKind purchase) => purchases.First(entry => entry.Value == purchase).Key;

    static bool HasBought(Player player, PayoutKind purchase) =>
        purchase == PayoutKind.FirstPurchase ? Payments.HasPaid(player) : Payments.Has(player, ProductOf(purchase));

    /// <summary>
    /// Returns the highest <see cref="LoginRewardConfig.Day"/> that a purchase has paid out so far. For the growth
    /// fund, that is the player's level. The day of the purchase is day 1 of a savings plan. Returns -1 if the player
    /// hasn't made the purchase.
    /// </summary>
    static long ProgressOf(Player player, PayoutKind purchase)
    {
        if (!HasBought(player, purchase))
            return -1;
        return purchase switch
        {
            PayoutKind.FirstPurchase => long.MaxValue,
            PayoutKind.GrowthFund => player.Role.Level,
            _ => player.World.Day - Payments.DaysOf(player, ProductOf(purchase)).Min() + 1,
        };
    }

    static GetAwardState StateOf(Player player, LoginRewardConfig payout)
    {
        var id = payout.ID;
        return RewardStates.Of(
            isCollected: player.Role.TakenPayouts.Exists(taken => taken.Step == id),
            isEarned: payout.Day <= ProgressOf(player, payout.Purchase)
        );
    }

    /// <summary>Returns how many payouts of a purchase the player can collect now.</summary>
    public static int CountReady(Player player, PayoutKind purchase) =>
        HasBought(player, purchase)
            ? PayoutsOf(purchase).Count(payout => StateOf(player, payout) == GetAwardState.ACT_AWARD_STATE_CAN)
            : 0;

    /// <summary>Returns whether the player has collected the payout of their first purchase.</summary>
    public static bool HasFirstGift(Player player) =>
        PayoutsOf(PayoutKind.FirstPurchase).All(payout => StateOf(player, payout) == GetAwardState.ACT_AWARD_STATE_GOT);

    void SendPayouts(Session session)
    {
        var player = session.Me;
        // Clients know from the table what each plan would pay, so send only those that the player has bought.
        var plans = PayoutsOf(PayoutKind.SmallPlan)
            .Concat(PayoutsOf(PayoutKind.GreatPlan))
            .Where(payout => HasBought(player, payout.Purchase));
        var firstGift = PayoutsOf(PayoutKind.FirstPurchase).FirstOrDefault(IsShown);
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_LIST,
            new PayoutList
            {
                HasPaid = HasBought(player, PayoutKind.FirstPurchase),
                HasFund = HasBought(player, PayoutKind.GrowthFund),
                HasSmallPlan = HasBought(player, PayoutKind.SmallPlan),
                HasGreatPlan = HasBought(player, PayoutKind.GreatPlan),
                FirstGift = firstGift is null ? noPayout : Describe(firstGift),
                Fund = [.. PayoutsOf(PayoutKind.GrowthFund).Where(IsShown).Select(Describe)],
                Plans = [.. plans.Select(Describe)],
            }
        );

        bool IsShown(LoginRewardConfig payout) => Payments.HasStore(server) || HasBought(player, payout.Purchase);
        Payout Describe(LoginRewardConfig payout) => new() { Id = payout.ID, State = StateOf(player, payout) };
    }

    void GivePayout(Session session, int id)
    {
        // The table also contains the gifts for logging in, which belong to no purchase.
        if (Payouts.Find(id) is not { } payout || !Enum.IsDefined(payout.Purchase))
            return;
        var collected = Rewards.Collect(session.Me, id, payout.RewardID, StateOf(session.Me, payout), () =>
            session.Role.TakenPayouts.Add(new() { Step = id })
        );
        Payments.UpdateReminders(server, session.Me);
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_GET,
            new CollectedPayout { Purchase = payout.Purchase, Payout = collected }
        );
    }
}
