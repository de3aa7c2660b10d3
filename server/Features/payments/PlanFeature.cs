using Common;
using Server.World;
using static Server.Holdings.AwardState;

namespace Server.Features;

/// <summary>
/// Rewards in steps for purchases: one for the very first purchase, those of a fund with the player's level, and those
/// of a plan day by day. Each waits until the player takes it. If nothing is sold here, there are only those for
/// earlier purchases.
/// </summary>
sealed class PlanFeature(LocalServer server) : IFeature
{
    const int Given = 1;
    const string StepsTaken = "plan_step_rec";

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
        router.On(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST, (session, _) => Tell(session));
        router.On(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_GET, (session, args) => OnTake(session, args.Int()));
    }

    static IEnumerable<PlainRow> StepsOf(WelfareType type) =>
        GameTables.Rewards("LoginReward").Rows.Where(step => TypeOf(step) == type);

    static WelfareType TypeOf(PlainRow step) => Enum.TryParse<WelfareType>(step["Type"], out var type) ? type : 0;

    static string ProductOf(WelfareType type) => products.First(entry => entry.Value == type).Key;

    static bool Owns(Player player, WelfareType type) =>
        type == WelfareType.FirstCharge ? Payments.HasPaid(player) : Payments.Has(player, ProductOf(type));

    /// <summary>
    /// Returns the player's level, or the day of their plan, which begins with 1 on the day of the purchase. It is -1
    /// without a purchase.
    /// </summary>
    static long Reached(Player player, WelfareType type) =>
        !Owns(player, type)
            ? -1
            : type switch
            {
                WelfareType.FirstCharge => long.MaxValue,
                WelfareType.Foundation => player.Thing.Int("Level"),
                _ => player.World.Day - Payments.DaysOf(player, ProductOf(type)).Min() + 1,
            };

    static int StateOf(Player player, PlainRow step) =>
        player.Thing.Table(StepsTaken).RowBy("step", step.Int("ID")) is not null ? Taken
        : step.Int("Day") <= Reached(player, TypeOf(step)) ? Ready
        : TooEarly;

    /// <summary>Returns how many steps the player can take now.</summary>
    public static int Waiting(Player player, WelfareType type) =>
        Owns(player, type) ? StepsOf(type).Count(step => StateOf(player, step) == Ready) : 0;

    public static bool HasFirstGift(Player player) =>
        StepsOf(WelfareType.FirstCharge).All(step => StateOf(player, step) == Taken);

    void Tell(Session session)
    {
        var player = session.Me;
        // The client knows by itself what a plan would bring, so send only those that the player has bought.
        var plans = StepsOf(WelfareType.Invest1)
            .Concat(StepsOf(WelfareType.Invest2))
            .Where(step => Owns(player, TypeOf(step)));
        var first = StepsOf(WelfareType.FirstCharge).FirstOrDefault(step => Shows(TypeOf(step)));
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_LIST,
            [
                Owned(WelfareType.FirstCharge),
                Owned(WelfareType.Foundation),
                Owned(WelfareType.Invest1),
                Owned(WelfareType.Invest2),
                first?.Int("ID") ?? 0,
                first is null ? 0 : StateOf(player, first),
                .. States(StepsOf(WelfareType.Foundation).Where(step => Shows(TypeOf(step)))),
                .. States(plans),
            ]
        );

        object Owned(WelfareType type) => Owns(player, type) ? 1 : 0;
        bool Shows(WelfareType type) => Payments.HasStore(server) || Owns(player, type);

        object[] States(IEnumerable<PlainRow> steps)
        {
            var values = steps.SelectMany(step => (object[])[step.Int("ID"), StateOf(player, step)]).ToList();
            return [values.Count / 2, .. values];
        }
    }

    void OnTake(Session session, int id)
    {
        if (GameTables.Rewards("LoginReward").Find("ID", id) is not { } step || !Enum.IsDefined(TypeOf(step)))
            return;
        var ready = StateOf(session.Me, step) == Ready;
        if (ready)
        {
            session.Role.Table(StepsTaken).Add(("step", id));
            Rewards.Give(session.Me, Rewards.Of(step.Int("RewardID")));
            Payments.UpdateReminders(server, session.Me);
        }
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_GET,
            (int)TypeOf(step),
            id,
            ready ? Given : 0,
            StateOf(session.Me, step)
        );
    }
}
