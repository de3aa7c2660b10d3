namespace Ordovan.GameLogic.Service;

/// <summary>A window of the player's alliance: whoever leaves it, or is sent away, no longer looks into it.</summary>
public abstract class AllianceWindowService<TPanel> : WindowService<TPanel> where TPanel : IPanel, new()
{
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Follow(RolePropertyManager.GUILDNAME, () => { if (API.Role.GuildName.Length == 0) API.UIService.Close(this); });
        return true;
    }

    /// <summary>
    /// Somebody has joined or left, or has another office or group, or the alliance has another famous city: what shows them asks again.
    /// </summary>
    protected void FollowMembers(Action ask) => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD,
        args => { if ((AllianceService.SC_SUB_MSG)args.GetInt(2) == AllianceService.SC_SUB_MSG.SC_GUILD_LEAVE_GUILD) ask(); });

    /// <summary>Somebody waits at the door, or another alliance for an answer; or nobody any more.</summary>
    protected void FollowRequests(Action ask) => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY,
        args => { if ((S2C_NOTIFY_TYPE)args.GetInt(2) == S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD) ask(); });

    /// <summary>Members give and spend the alliance's orders all day: what shows them asks again.</summary>
    protected void FollowOrders(Action ask) => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, _ => ask());
}
