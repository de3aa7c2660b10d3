using Common;
using Server.World;

namespace Server.Features;

/// <summary>Some purchases bring back silver, as much as the shop's file says. It waits until the player takes it.</summary>
sealed class RebateFeature(LocalServer server) : IFeature
{
    const int Ask = 0, Take = 1;
    const string Waiting = "Rebate";

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => Show(player));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT, Ask, static (session, _) => Tell(session));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT, Take, static (session, _) =>
        {
            if (session.Role.Long(Waiting) is not (> 0 and var silver)) return;
            session.Role[Waiting] = 0L;
            Show(session.Me);
            Rewards.Show(session, Rewards.Give(session.Me, [Rewards.One("Silver", (int)silver)]));
        });
    }

    public static void Owe(Player player, int silver)
    {
        player.Thing[Waiting] = player.Thing.Long(Waiting) + silver;
        Show(player);
    }

    static void Show(Player player) => player.Thing["RechargeFlag"] = player.Thing.Long(Waiting) > 0 ? 0 : 1;
    static void Tell(Session session) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REQUEST_GIFT, Ask, (int)session.Role.Long(Waiting));
}
