using Common;

namespace Server.Features;

/// <summary>Whoever follows the game where its players meet is thanked, once.</summary>
sealed class ShareFeature : IFeature
{
    const int Claim = 6, Follow = 7, Given = 1;
    const string State = "FacebookShare";
    const int Waits = 1, Taken = 2;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, Follow, static (session, _) =>
        {
            if (session.Role.Int(State) == 0) session.Role[State] = Waits;
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, Claim, static (session, _) =>
        {
            if (session.Role.Int(State) != Waits) return;
            session.Role[State] = Taken;
            Rewards.Give(session.Me, Rewards.Of(GameTables.Setting("FacebookShareID")));
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, Follow, 0, 0, Given, 0);
        });
    }
}
