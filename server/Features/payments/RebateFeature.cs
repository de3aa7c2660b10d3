using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Silver that players get back for certain purchases, as much as the shop's list says. It waits until the player takes
/// it.
/// </summary>
sealed class RebateFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => Show(player));
        router.On(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT, static (session, _) => Tell(session));
        router.On(GLOBAL_EAI_SUB.GET_GLOBAL_EAI_GIFT, static (session, _) =>
        {
            if (session.Role.Rebate is not (> 0 and var silver))
                return;
            session.Role.Rebate = 0L;
            Show(session.Me);
            Rewards.Show(session, Rewards.Give(session.Me, [Rewards.One("Silver", (int)silver)]));
        });
    }

    public static void AddRebate(Player player, int silver)
    {
        player.Role.Rebate += silver;
        Show(player);
    }

    static void Show(Player player) => player.Role.RechargeFlag = player.Role.Rebate > 0 ? 0 : 1;

    static void Tell(Session session) =>
        session.Reply(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT, (int)session.Role.Rebate);
}
