using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards for purchases, which players take one after the other. The very first purchase brings one, a fund brings
/// them at certain levels of the player, and a plan every day. If nothing is sold here, players only get the rewards
/// for earlier purchases.
/// </summary>
sealed class PlanFeature(LocalServer server) : IFeature
{
    static readonly Dictionary<string, WelfareType> products = new()
    {
        [PayOffers.Fund] = WelfareType.Foundation,
        [PayOffers.SmallPlan] = WelfareType.Invest1,
        [PayOffers.GreatPlan] = WelfareType.Invest2,
    };

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Purchased, (player, product, _) =>
        {
            var what = products.GetValueOrDefault(product, WelfareType.FirstCharge);
            server.Sessions.GetValueOrDefault(player)?.Reply(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_NOTIFY, (int)what);
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST, (session, _) => SendPayouts(session));
        router.On(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_GET, (session, args) => OnTake(session, args.Int()));
    }

    static IEnumerable<PlainRow> StepsOf(WelfareType type) =>
        GameTables.Rewards("LoginReward").Rows.Where(step => TypeOf(step) == type);

    static WelfareType TypeOf(PlainRow step) => Enum.TryParse<WelfareType>(step["Type"], out var type) ? type : 0;

    static string ProductOf(WelfareType type) => products.First(entry => entry.Value == type).Key;

    static bool Owns(Player player, WelfareType type) =>
        type == WelfareType.FirstCharge ? Payments.HasPaid(player) : Payments.Has(player, ProductOf(type));

    /// <summary>
    /// Returns up to which step the player has reached the rewards of a purchase. For a fund it is the player's level,
    /// and for a plan the day, which is 1 on the day of the purchase. The very first purchase reaches all its steps.
    /// Without the purchase it is -1.
    /// </summary>
    static long Reached(Player player, WelfareType type) =>
        !Owns(player, type)
            ? -1
            : type switch
            {
                WelfareType.FirstCharge => long.MaxValue,
                WelfareType.Foundation => player.Role.Level,
                _ => player.World.Day - Payments.DaysOf(player, ProductOf(type)).Min() + 1,
            };

    static GetAwardState StateOf(Player player, PlainRow step)
    {
        if (player.Role.TakenPlanSteps.Find(row => row.Step == step.Int("ID")) is not null)
            return GetAwardState.ACT_AWARD_STATE_GOT;
        return step.Int("Day") <= Reached(player, TypeOf(step))
            ? GetAwardState.ACT_AWARD_STATE_CAN
            : GetAwardState.ACT_AWARD_STATE_CANNOT;
    }

    /// <summary>Returns how many rewards of a purchase the player can take now.</summary>
    public static int Waiting(Player player, WelfareType type) =>
        Owns(player, type)
            ? StepsOf(type).Count(step => StateOf(player, step) == GetAwardState.ACT_AWARD_STATE_CAN)
            : 0;

    public static bool HasFirstGift(Player player) =>
        StepsOf(WelfareType.FirstCharge).All(step => StateOf(player, step) == GetAwardState.ACT_AWARD_STATE_GOT);

    void SendPayouts(Session session)
    {
        var player = session.Me;
        // The client has the table with all rewards of plans, so send only those of plans that the player has bought.
        var plans = StepsOf(WelfareType.Invest1)
            .Concat(StepsOf(WelfareType.Invest2))
            .Where(step => Owns(player, TypeOf(step)));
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

        bool IsShown(PlainRow step) => Payments.HasStore(server) || Owns(player, TypeOf(step));
        Payout Describe(PlainRow step) => new() { Id = step.Int("ID"), State = StateOf(player, step) };
    }

    void OnTake(Session session, int id)
    {
        if (GameTables.Rewards("LoginReward").Find("ID", id) is not { } step || !Enum.IsDefined(TypeOf(step)))
            return;
        var isReady = StateOf(session.Me, step) == GetAwardState.ACT_AWARD_STATE_CAN;
        if (isReady)
        {
            session.Role.TakenPlanSteps.Add(new() { Step = id });
            Rewards.Give(session.Me, Rewards.Of(step.Int("RewardID")));
            Payments.UpdateReminders(server, session.Me);
        }
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_GET,
            new CollectedPayout
            {
                Purchase = TypeOf(step),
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
