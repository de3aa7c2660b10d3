namespace Common;

/// <summary>Stratagems of an alliance at war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_STRATAGEM)]
public enum StratagemOrders
{
    /// <summary>One that helps to attack: the other alliance, x, y, whether any, which.</summary>
    UseToAttack = 0,
    /// <summary>One that helps to defend.</summary>
    UseToDefend = 1,
    /// <summary>Which are at work around a place: x, y.</summary>
    Ask = 2,
}

/// <summary>What beacons do in a war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT)]
public enum BeaconOrders
{
    /// <summary>Chooses an effect: which, x, y.</summary>
    Choose = 0,
    /// <summary>The effect of one: x, y.</summary>
    C2SWW_QUERY_WAR_WARN_INFO = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN)]
public enum S2CWarWarnSubMsg
{
    S2CWW_QUERY_WAR_WARN_INFO = 0,
}

/// <summary>What the whole alliance hears at once.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NOTICE)]
public enum SCMsg
{
    /// <summary>A member's place is attacked.</summary>
    NOTICE_COM_GUILD_NOTCE = 3,
}
