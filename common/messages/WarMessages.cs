namespace Common;

/// <summary>Orders about stratagems, which help an alliance in a war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_STRATAGEM)]
public enum StratagemOrders
{
    /// <summary>
    /// Uses a stratagem that helps to attack. Values: enemy alliance, x, y of the city, 1 for a random one, stratagem id.
    /// </summary>
    UseToAttack = 0,
    /// <summary>
    /// Uses a stratagem that helps to defend. Values: enemy alliance, x, y of the city, 1 for a random one, stratagem id.
    /// </summary>
    UseToDefend = 1,
    /// <summary>Asks which stratagems are in force around a place. Values: x, y.</summary>
    Ask = 2,
}

/// <summary>Orders about what beacons do in a war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT)]
public enum BeaconOrders
{
    /// <summary>Starts an effect that helps the alliance. Values: effect, x, y of the beacon.</summary>
    Choose = 0,
    /// <summary>Asks which effect a beacon has. Values: x, y.</summary>
    C2SWW_QUERY_WAR_WARN_INFO = 1,
}

/// <summary>Answers about beacons.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN)]
public enum S2CWarWarnSubMsg
{
    /// <summary>
    /// The effect of a beacon. Values: alliance orders in stock, effect (0 for none), its begin in seconds since 1970, seconds from then
    /// until the next one can start.
    /// </summary>
    S2CWW_QUERY_WAR_WARN_INFO = 0,
}

/// <summary>Alarms for all members of an alliance.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NOTICE)]
public enum SCMsg
{
    /// <summary>
    /// A city or fort of the alliance is attacked, or no longer. Values: x, y, kind, walls in percent, guards in percent, health of the
    /// walls, full health (0 when the alarm is over), guards now, guards at full strength, 0, name.
    /// </summary>
    NOTICE_COM_GUILD_NOTCE = 3,
}
