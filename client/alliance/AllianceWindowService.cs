using static Ordovan.GameLogic.Manager.RolePropertyManager;

namespace Ordovan.GameLogic.Service;

/// <summary>A window of the player's alliance: whoever leaves it, or is sent away, no longer looks into it.</summary>
public abstract class AllianceWindowService<TPanel> : WindowService<TPanel> where TPanel : IPanel, new()
{
    /// <summary>For a window of officers: who loses this right has no business there any more.</summary>
    protected virtual EAllianceRight? Right => null;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Follow(GUILDNAME, () => { if (API.Role.GuildName.Length == 0) API.UIService.Close(this); });
        if (Right is { } right && API.Role.HasGuildRight(right))
            Follow(GUILDRIGHT, () => { if (!API.Role.HasGuildRight(right)) API.UIService.Close(this); });
        return true;
    }

    /// <summary>
    /// Somebody has joined or left, or has another office or group, or the alliance has won or lost a place: what shows them asks again.
    /// </summary>
    protected void FollowMembers(Action ask) => Receive(AllianceAnswers.SC_GUILD_LEAVE_GUILD,
        _ => ask());

    /// <summary>Somebody waits at the door, or another alliance for an answer; or nobody any more.</summary>
    protected void FollowRequests(Action ask) => Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD,
        _ => ask());

    /// <summary>Members give and spend the alliance's orders all day: what shows them asks again.</summary>
    protected void FollowOrders(Action ask) => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, _ => ask());

    /// <summary>The same, for a window that only shows how many there are.</summary>
    protected void FollowOrders(Action<int> show)
    {
        const int orders = 4;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, args => show(args.GetInt(orders)));
    }
}
