using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards for purchases, which players take one after the other. The very first purchase brings one, a fund brings
/// them at certain levels of the player, and a plan every day. If nothing is sold here, players only get the rewards
/// for earlier purchases.
/// </summary>
sealed class PayoutFeature(LocalServer server) : IFeature
{
    /// <summary>The purchases that pay out in steps, by the ids of their products.</summary>
    static readonly Dictionary<string, WelfareType> purchases = new()
    {
        [PayOffers.Fund] = WelfareType.Foundation,
        [PayOffers.SmallPlan] = WelfareType.Invest1,
        [PayOffers.GreatPlan] = WelfareType.Invest2,
    };

    static PlainTable<LoginRewardConfig> Steps => GameTables.Rewards<LoginRewardConfig>();

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Purchased, (player, product, _) =>
        {
            var purchase = purchases.GetValueOrDefault(product, WelfareType.FirstCharge);
            server.Sessions.GetValueOrDefault(player)?.Reply(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_NOTIFY, (int)purchase);
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST, (session, _) => SendPayouts(session));
        router.On<int>(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_GET, OnTake);
    }

    static IEnumerable<LoginRewardConfig> StepsOf(WelfareType purchase) =>
        Steps.Rows.Where(step => step.Purchase == purchase);

    static string ProductOf(WelfareType purchase) => purchases.First(entry => entry.Value == purchase).Key;

    static bool Owns(Player player, WelfareType purchase) =>
        purchase == WelfareType.FirstCharge ? Payments.HasPaid(player) : Payments.Has(player, ProductOf(purchase));

    /// <summary>
    /// Returns how far the player has got with the rewards of a purchase, in the unit of <see
    /// cref="LoginRewardConfig.Day"/>. A plan has its day 1 on the day of the purchase. The very first purchase brings
    /// all its rewards immediately. Without the purchase, this is -1.
    /// </summary>
    static long ProgressOf(Player player, WelfareType purchase)
    {
        if (!Owns(player, purchase))
            return -1;
        return purchase switch
        {
            WelfareType.FirstCharge => long.MaxValue,
            WelfareType.Foundation => player.Role.Level,
            _ => player.World.Day - Payments.DaysOf(player, ProductOf(purchase)).Min() + 1,
        };
    }

    static GetAwardState StateOf(Player player, LoginRewardConfig step)
    {
        var id = step.ID;
        if (player.Role.TakenPlanSteps.Exists(taken => taken.Step == id))
            return GetAwardState.ACT_AWARD_STATE_GOT;
        return step.Day <= ProgressOf(player, step.Purchase)
            ? GetAwardState.ACT_AWARD_STATE_CAN
            : GetAwardState.ACT_AWARD_STATE_CANNOT;
    }

    /// <summary>Returns how many rewards of a purchase the player can take now.</summary>
    public static int CountWaiting(Player player, WelfareType purchase) =>
        Owns(player, purchase)
            ? StepsOf(purchase).Count(step => StateOf(player, step) == GetAwardState.ACT_AWARD_STATE_CAN)
            : 0;

    public static bool HasFirstGift(Player player) =>
        StepsOf(WelfareType.FirstCharge).All(step => StateOf(player, step) == GetAwardState.ACT_AWARD_STATE_GOT);

    void SendPayouts(Session session)
    {
        var player = session.Me;
        // The client has the table with all rewards of plans, so send only those of plans that the player has bought.
        var plans = StepsOf(WelfareType.Invest1)
            .Concat(StepsOf(WelfareType.Invest2))
            .Where(step => Owns(player, step.Purchase));
        var firstGift = StepsOf(WelfareType.FirstCharge).FirstOrDefault(IsShown);
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_LIST,
            new PayoutList
            {
                HasPaid = Owns(player, WelfareType.FirstCharge),
                HasFund = Owns(player, WelfareType.Foundation),
                HasSmallPlan = Owns(player, WelfareType.Invest1),
                HasGreatPlan = Owns(player, WelfareType.Invest2),
                FirstGift = firstGift is null ? new() { Id = 0, State = default } : Describe(firstGift),
                Fund = [.. StepsOf(WelfareType.Foundation).Where(IsShown).Select(Describe)],
                Plans = [.. plans.Select(Describe)],
            }
        );

        bool IsShown(LoginRewardConfig step) => Payments.HasStore(server) || Owns(player, step.Purchase);
        Payout Describe(LoginRewardConfig step) => new() { Id = step.ID, State = StateOf(player, step) };
    }

    void OnTake(Session session, int id)
    {
        if (Steps.Find(id) is not { } step || !Enum.IsDefined(step.Purchase))
            return;
        var isReady = StateOf(session.Me, step) == GetAwardState.ACT_AWARD_STATE_CAN;
        if (isReady)
        {
            session.Role.TakenPlanSteps.Add(new() { Step = id });
            Rewards.Give(session.Me, Rewards.Of(step.RewardID));
            Payments.UpdateReminders(server, session.Me);
        }
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_GET,
            new CollectedPayout
            {
                Purchase = step.Purchase,
                Payout = new()
                {
                    Id = id,
                    IsGiven = isReady,
                    State = StateOf(session.Me, step),
                },
            }
        );
    }
}
