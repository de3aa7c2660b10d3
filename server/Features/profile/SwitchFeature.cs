using Common;

namespace Server.Features;

/// <summary>
/// The functions that this server has switched off, and its additional parts. Clients are told of both.
/// </summary>
sealed class SwitchFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The number of the part "shops for nations". Clients hide these shops unless the server names it, because older
    /// servers didn't have them.
    /// </summary>
    const int NationShop = 1;

    public void Register(Router router) => server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (server.Sessions.GetValueOrDefault(player) is not { } session)
                return;
            if (server.Off.Count > 0)
                session.Reply(
                    ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE,
                    string.Join(',', server.Off.Select(static function => $"{function}:0"))
                );
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY,
                string.Join(',', server.Parts.Append(NationShop))
            );
        });
}
