using Common;

namespace Server.Features;

/// <summary>Offers for money. This server sells nothing, and says so: there are none, and nobody has bought any.</summary>
sealed class WelfareFeature(LocalServer server) : IFeature
{
    const int Bought = 4, Take = 5, WeekPacks = 8, MonthPacks = 10, GrowthPacks = 12;
    const int Terms = 1;
    const int Rebate = 0, TakeRebate = 1, NothingToTake = 1;
    const string NothingSold = "UI_NothingSold";

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => player.Thing["RechargeFlag"] = NothingToTake);
        // First purchase, fund and two plans: not bought; its reward and how it stands; no rows of the fund, none of the plans.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, Bought, static (session, _) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, Bought, 0, 0, 0, 0, 0, 0, 0, 0));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, Take, static (session, _) => session.Refuse(NothingSold));
        foreach (var packs in (int[])[WeekPacks, MonthPacks, GrowthPacks])
            router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, packs,
                (session, _) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, packs, 0));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE, static (_, _) => { });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_SPEED_UPGRADE, Terms,
            static (session, _) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SPEED_UPGRADE, Terms, 0, 0, 0));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT, Rebate,
            static (session, _) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REQUEST_GIFT, Rebate, 0));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT, TakeRebate, static (session, _) => session.Refuse(NothingSold));
    }
}
