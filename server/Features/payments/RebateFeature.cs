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
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateFlag(player));
        router.On(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT, static (session, _) =>
            session.Reply(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT, (int)session.Role.Rebate)
        );
        router.On(GLOBAL_EAI_SUB.GET_GLOBAL_EAI_GIFT, static (session, _) =>
        {
            var silver = (int)session.Role.Rebate;
            if (silver <= 0)
                return;
            session.Role.Rebate = 0;
            UpdateFlag(session.Me);
            Rewards.Show(session, Rewards.Give(session.Me, [Rewards.One(Currencies.Silver, silver)]));
        });
    }

    public static void AddRebate(Player player, int silver)
    {
        player.Role.Rebate += silver;
        UpdateFlag(player);
    }

    static void UpdateFlag(Player player) => player.Role.RechargeFlag = player.Role.Rebate <= 0;
}
