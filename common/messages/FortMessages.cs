namespace Common;

/// <summary>Orders about the forts of an alliance.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FORT)]
public enum FortOrders
{
    /// <summary>Builds a fort. Values: name, kind, x, y.</summary>
    CS_SUB_MSG_BUILD_FORT = 0,

    /// <summary>Pulls a fort down. Values: x, y.</summary>
    CS_SUB_MSG_DISTORY_FORT = 1,

    /// <summary>Upgrades a fort. Values: x, y.</summary>
    CS_SUB_MSG_FORT_LEVEL_UP = 5,

    /// <summary>Asks for the level of a fort, and when the next one is finished. Values: x, y.</summary>
    CS_SUB_MSG_FORT_LEVEL_INFO = 6,

    /// <summary>Stops the upgrade of a fort. Values: x, y.</summary>
    CS_SUB_MSG_FORT_CANCEL_LEVELUP = 7,
}

/// <summary>Answers about forts.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_FORT)]
public enum FortAnswers
{
    /// <summary>The alliance has begun a fort. Values: name, x, y, most health, kind.</summary>
    SC_SUB_MSG_BUILD_FORT = 0,

    /// <summary>A fort of the alliance is gone. Values: x, y.</summary>
    SC_SUB_MSG_DESTORY_FORT = 4,

    /// <summary>The level of a fort. Values: end of the upgrade in seconds since 1970, level, kind.</summary>
    SC_SUB_MSG_FORT_LEVEL_INFO = 6,

    /// <summary>Not in use.</summary>
    SC_SUB_MSG_BUILD_RETREAT = 7,
}

/// <summary>Orders about what is in a fort.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_UNION)]
public enum CS_SUB_MSG_UNION
{
    /// <summary>Asks which armies live in a fort. Values: x, y.</summary>
    CS_SUB_MSG_QUERY_ARMIES = 4,

    /// <summary>Asks what lies in the stores of a fort. Values: x, y.</summary>
    CS_SUB_MSG_QUERY_RES = 5,

    /// <summary>Asks for the log of a fort. Values: x, y.</summary>
    CS_SUB_MSG_QUERY_LOG_REC = 7,
}

/// <summary>Answers about what is in a fort.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_UNION)]
public enum SC_SUB_MSG_UNION
{
    /// <summary>
    /// Lists the armies that live in a fort. Values: name of the fort, room for armies, number of armies, founder, then
    /// for each army: player, army id, card, level, stars, colour, soldier type and suit of its leader, soldiers, most
    /// soldiers, home, group of the player, state, state of its march, until when it is wounded and until when it is
    /// tired (seconds since 1970), expected arrival; after them all the number of armies that only guard the fort.
    /// </summary>
    SC_SUB_MSG_QUERY_ARMIES = 1,

    /// <summary>Lists the stores. Values: number of kinds, then for each: kind, amount, most.</summary>
    SC_SUB_MSG_QUERY_RES = 2,

    /// <summary>
    /// The fort's log. Values: number of entries, then for each: type, seconds since 1970, what belongs into its text.
    /// </summary>
    SC_SUB_MSG_QUERY_LOG_REC = 6,

    /// <summary>An army no longer lives in the fort. Values: army id.</summary>
    SC_SUB_MSG_REMOVE_TRANSFER = 8,
}

/// <summary>Orders about what forts do in a war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT)]
public enum C2SWarFortSubMsg
{
    /// <summary>Starts an effect that helps the alliance, see <see cref="StartWarEffect"/>.</summary>
    C2SWF_SELECT_EFFECT = 0,

    /// <summary>Asks which effect a fort has. Values: x, y.</summary>
    C2SWF_QUERY_WAR_FORT_INFO = 1,

    /// <summary>Asks which forts could send their armies to a place. Values: x, y.</summary>
    C2SWF_QUERY_ALL_WAR_FORT_INFO = 2,

    /// <summary>Asks what it takes to fill the armies of a fort. Values: x, y.</summary>
    C2SWF_QUERY_GROUP_RECRUIT_INFO = 3,
}

/// <summary>Answers about what forts do in a war.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT)]
public enum S2CWarFortSubMsg
{
    /// <summary>The effect of a fort: <see cref="WarFortEffect"/>.</summary>
    S2CWF_QUERY_WAR_FORT_INFO = 0,

    /// <summary>
    /// Lists the forts of the alliance that have armies. Values: number of forts, then for each: name, x, y, id, armies
    /// that are ready, their lowest stamina, armies that live there, room for armies, speed, level, kind (0 for a war
    /// fort), then how many of its armies are wounded, away, without all heroes, not full, tired.
    /// </summary>
    S2CWF_QUERY_ALL_WAR_FORT_INFO = 1,

    /// <summary>
    /// What it takes to fill the armies of a fort. Values: number of soldiers that its resting armies lack, alliance
    /// orders in stock.
    /// </summary>
    S2CWF_QUERY_RECRUIT_INFO = 2,
}

/// <summary>What an entry in the log of a fort is about.</summary>
public enum Fort_Log_TYPE
{
    FORT_LOG_TYPE_BUILD = 1,
    FORT_LOG_TYPE_CARRIAGE = 2,
    FORT_LOG_TYPE_TRANSFER = 3,
    FORT_LOG_TYPE_RETREAT = 4,
    FORT_LOG_TYPE_ATTACK = 5,
    FORT_LOG_TYPE_FINISH = 6,
}
