using Common;

namespace Server.Features;

/// <summary>
/// Tells clients which functions to hide on this server, and which optional parts of the game to show.
/// </summary>
sealed class SwitchFeature(LocalServer server) : IFeature
{
    public void Register(Router router) => server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (server.Sessions.GetValueOrDefault(player) is not { } session)
                return;
            const int off = 0;
            if (server.HiddenFunctions.Count > 0)
                session.Reply(
                    ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE,
                    string.Join(',', server.HiddenFunctions.Select(static function => $"{function:D}:{off}"))
                );
            // Clients hide the shops for nations unless the server names them, because older servers didn't have them.
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY,
                string.Join(
                    ',',
                    server
                        .ExtraParts.Append(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_GUILD_SHOP)
                        .Select(static part => $"{part:D}")
                )
            );
        });
}
