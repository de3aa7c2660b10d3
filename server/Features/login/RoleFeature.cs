using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The setup of new players, and what clients need to know after each login.</summary>
sealed class RoleFeature(LocalServer server) : IFeature
{
    const int DefaultPortrait = 1;

    public void Register(Router router)
    {
        // A client that was paused asks whether it is still connected.
        router.On(CustomHeader.CLIENT_CUSTOMMSG_BACKGROUND, (session, _) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_BACKGROUND)
        );
        // Clients send these messages, but the server doesn't need them.
        router.On(CustomHeader.CLIENT_CUSTOMMSG_TOKEN, (_, _) => { });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CONTINUE_ON_READY, (_, _) => { });
    }

    public static bool IsValidName(string name) =>
        PlayerNames.Fits(name, PlayerNames.LongestRole(GameTables.Setting(PlayerNames.RoleSetting)));

    public void CreateRole(GameWorld world, string account, string name, int portrait)
    {
        var role = world.AddPlayer(account).Role;
        role.RoleUid = role.Uid;
        role.Name = name;
        role.Account = account;
        role.AccountID = (int)role.Id.Serial;
        role.AccountUID = role.Uid;
        role.ServerID = int.Parse(LocalServer.Id, CultureInfo.InvariantCulture);
        // For an unknown portrait, every window would show a different placeholder.
        role.PhotoID = GameTables.Get<RoleHeadInfoConfig>().Find("HeadID", portrait) is null
            ? DefaultPortrait
            : portrait;
        role.Level = 1;
        role.FirstLoginFlag = true;
        role.RoleCreateTime = server.Clock.Now;
    }

    public void OnEntered(Session session)
    {
        session.Role.RoleLoginTime = session.Clock.Now;
        session.Role.RankID = LocalServer.Id;
        // Before a province has been chosen, clients wait for this message to show the map of provinces, or the nations
        // that players can join.
        if (session.Role.FirstLoginFlag)
            session.Reply(SC_CreateRole.SC_SUB_MSG_CREATE_ROLE_SUCCESS);
    }
}
