namespace Ordovan.Core.Helpers;

/// <summary>Reports the progress of the player's role to the platform's accounts.</summary>
public sealed class TrackChannelService : IPlatformService
{
    /// <summary>
    /// Reports that the player has entered the game. Does nothing if <see cref="LaunchInfo.bAndroid"/> is false.
    /// </summary>
    public void ChannelTrackSubmitLogin(
        int level,
        string rolename,
        string roleid,
        int viplevel,
        string serverid,
        string servername,
        string accountid,
        string extra
    ) =>
        Call(
            SdkMethod.CHANNEL_SUBMINT_LOGIN,
            level,
            rolename,
            roleid,
            viplevel,
            serverid,
            servername,
            accountid,
            extra
        );

    public void ChannelTrackCreateRole(string rolename, string roleid, string serverid, string servername, string extra)
    {
        if (LaunchInfo.bIPhone)
            TrackServeriOS.iOSChannelTrackCreateRole(rolename, roleid, serverid, servername, extra);
        else
            Call(SdkMethod.CHANNEL_CREATE_ROLE, rolename, roleid, serverid, servername, extra);
    }

    public void ChannelTrackRoleLevelUp(
        int level,
        string rolename,
        string roleid,
        string serverid,
        string servername,
        string extra
    ) => Call(SdkMethod.CHANNEL_ROLE_LEVELUP, level, rolename, roleid, serverid, servername, extra);

    /// <summary>
    /// Opens the platform's page for the player's account. Does nothing if <see cref="LaunchInfo.bAndroid"/> is false.
    /// </summary>
    public void ChannelEnterUserCenter() => Call(SdkMethod.CHANNEL_ENTER_USERCENTER);

    /// <summary>Has no effect. It was only for iOS, where tracking is switched off.</summary>
    public void ChannelTrackPurchase(
        string type,
        string name,
        string id,
        int num,
        string channel,
        string currency,
        int price,
        bool isSuccess
    )
    {
        if (LaunchInfo.bIPhone)
            TrackServeriOS.iOSChannelTrackPurchase(type, name, id, num, channel, currency, price, isSuccess);
    }

    /// <summary>
    /// Calls a method of the platform's SDK. Does nothing if <see cref="LaunchInfo.bAndroid"/> is false.
    /// </summary>
    static void Call(string method, params object?[] objects)
    {
        if (LaunchInfo.bAndroid)
            CallMain(method, objects);
    }

    // ---------- not in use

    public void ChannelTrackRoleSubmitTask(int taskID, string taskName, string serverID, string serverName) =>
        Call(SdkMethod.CHANNEL_ROLE_SUBMIT_TASK, taskID, taskName, serverID, serverName);

    public void ChannelTrackRoleCost(int cost, string serverID, string serverName) =>
        Call(SdkMethod.CHANNEL_ROLE_COST, cost, serverID, serverName);

    public void ChannelTrackRoleRank(int rank, string serverID, string serverName) =>
        Call(SdkMethod.CHANNEL_ROLE_RANK, rank, serverID, serverName);

    public void ChannelTrackFriendNumbers(int friends, string serverID, string serverName) =>
        Call(SdkMethod.CHANNEL_FRIEND_NUMBER, friends, serverID, serverName);
}
