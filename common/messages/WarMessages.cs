namespace Common;

/// <summary>
/// Questions about the war between two alliances, and their answers, which have the same numbers. Alliances declare war
/// with <see cref="AllianceOrders.CS_GUILD_REQUEST_PVP_START"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SCITY_WAR), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SCITY_WAR)]
public enum S2CSW_QUERY
{
    /// <summary>
    /// Asks about the fight for a single city. The answer is a <see cref="WarStanding"/>. This server has no such
    /// fights, so it always says that there is peace.
    /// </summary>
    S2CSW_QUERY = 0,

    /// <summary>
    /// Asks how much the player has damaged the enemy's walls. The answer is a <see cref="WarWallDamage"/>.
    /// </summary>
    S2CSW_QUERY_PLAYER_POINT = 1,

    /// <summary>Asks how much exploit the player has earned in the war. The answer's value is that amount.</summary>
    S2CSW_QUERY_PLAYER_POINT_2 = 2,

    /// <summary>Asks for the state of the war. The answer is a <see cref="WarStanding"/>.</summary>
    S2CSW_QUERY_DECL = 3,
}

/// <summary>Orders about stratagems, which help an alliance in a war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_STRATAGEM)]
public enum StratagemOrders
{
    /// <summary>Uses a stratagem that helps to attack, see <see cref="UseStratagem"/>.</summary>
    UseToAttack = 0,

    /// <summary>Uses a stratagem that helps to defend, see <see cref="UseStratagem"/>.</summary>
    UseToDefend = 1,

    /// <summary>
    /// Asks which stratagems are in force in the wars of the alliance that holds a place. Values: <see
    /// cref="MapPoint"/>. The answer is an <see cref="ActiveStratagemList"/>.
    /// </summary>
    Ask = 2,
}

/// <summary>
/// Orders about the effects with which beacons help an alliance. Those of war forts are in <see
/// cref="C2SWarFortSubMsg"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT)]
public enum BeaconOrders
{
    /// <summary>Starts an effect that helps the alliance, see <see cref="StartWarEffect"/>.</summary>
    Choose = 0,

    /// <summary>Asks which effect a beacon has: <see cref="MapPoint"/>.</summary>
    C2SWW_QUERY_WAR_WARN_INFO = 1,
}

/// <summary>Answers about beacons.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN)]
public enum S2CWarWarnSubMsg
{
    /// <summary>The effect of a beacon: <see cref="BeaconEffect"/>.</summary>
    S2CWW_QUERY_WAR_WARN_INFO = 0,
}

/// <summary>Alarms for all members of an alliance.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NOTICE)]
public enum SCMsg
{
    /// <summary>
    /// A place of the alliance or one of its members, such as a city or a fort, is being attacked, or a fight there is
    /// over: <see cref="AttackAlarm"/>.
    /// </summary>
    NOTICE_COM_GUILD_NOTCE = 3,
}

/// <summary>Whether a catapult can shoot at a city, or why it can't.</summary>
public enum ThrowToneErrCode
{
    /// <summary>The catapult can shoot at the city.</summary>
    CATE_SUCCEED = -1,

    /// <summary>The player has no alliance.</summary>
    CATE_NOT_GUILD = 0,

    /// <summary>The player's office in the alliance doesn't allow them to use catapults.</summary>
    CATE_POWER_NOTFILL = 1,

    /// <summary>A shot would have no effect, for example because the city has a truce.</summary>
    CATE_UNUSUAL = 2,

    /// <summary>The tile has no city of a player who belongs to an alliance.</summary>
    CATE_EMPTY_CITY = 3,

    /// <summary>The alliance has too little of the currency "alliance orders", which pays for the shot.</summary>
    CATE_GUILDORDER_NOTFILL = 4,

    /// <summary>The city belongs to the player's own alliance.</summary>
    CATE_NOTCAN_SELF = 5,

    /// <summary>None of the alliance's catapults can reach the city.</summary>
    CATE_NONE_CAMPSITE = 6,

    /// <summary>The two alliances are not at war.</summary>
    CATE_DECLARE_WAR = 7,

    /// <summary>The catapult is still being loaded.</summary>
    CATE_CAT_CD = 8,
}

/// <summary>
/// The choice that an officer has for a member's city, or has made: to release it, so that others in the alliance can
/// take it over, or to revoke the release.
/// </summary>
public enum ReleaseOption
{
    Revoke = -1,

    /// <summary>The officer can't decide about the city.</summary>
    None = 0,
    Release = 1,
}

/// <summary>
/// The role of the player's alliance in a battle, as the server numbers it. The alliance's battles are kept in a list
/// for each role.
/// </summary>
public enum GUID_WAR_CAMP
{
    /// <summary>The player's alliance attacks.</summary>
    GUID_WAR_CAMP_ATTACK = 0,

    /// <summary>The player's alliance is attacked.</summary>
    GUID_WAR_CAMP_TARGET = 1,
}
