using Common;

namespace Server.Features;

/// <summary>Tells clients what this server leaves out, and what it has besides.</summary>
sealed class SwitchFeature(LocalServer server) : IFeature
{
    /// <summary>Older servers had no shops for nations.</summary>
    const int NationShop = 1;

    public void Register(Router router) => server.Events.Listen(GameEvent.Entered, (player, _, _) =>
    {
        if (server.Sessions.GetValueOrDefault(player) is not { } session) return;
        if (server.Off.Count > 0)
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE, string.Join(',', server.Off.Select(static function => $"{function}:0")));
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, string.Join(',', server.Parts.Append(NationShop)));
    });
}
