namespace Common;

/// <summary>Orders about the forts of an alliance, and its other buildings on the map.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FORT)]
public enum FortOrders
{
    /// <summary>Begins a building of the alliance, such as a fort. Values: <see cref="BuildFort"/>.</summary>
    CS_SUB_MSG_BUILD_FORT = 0,

    /// <summary>Pulls a building of the alliance down: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_DISTORY_FORT = 1,

    /// <summary>Upgrades a building of the alliance: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_FORT_LEVEL_UP = 5,

    /// <summary>
    /// Asks for the level of a building of the alliance, and when the current work on it ends: <see cref="MapPoint"/>.
    /// </summary>
    CS_SUB_MSG_FORT_LEVEL_INFO = 6,

    /// <summary>Stops the upgrade of a building of the alliance: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_FORT_CANCEL_LEVELUP = 7,
}

/// <summary>Answers about forts.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_FORT)]
public enum FortAnswers
{
    /// <summary>
    /// The alliance has begun a building on the map, such as a fort or a beacon. Values: <see cref="NewFort"/>.
    /// </summary>
    SC_SUB_MSG_BUILD_FORT = 0,

    /// <summary>A building of the alliance is gone: <see cref="MapPoint"/>.</summary>
    SC_SUB_MSG_DESTORY_FORT = 4,

    /// <summary>The level of a building of the alliance. Values: <see cref="FortLevel"/>.</summary>
    SC_SUB_MSG_FORT_LEVEL_INFO = 6,

    /// <summary>Not in use: the armies that were building have been called home.</summary>
    SC_SUB_MSG_BUILD_RETREAT = 7,
}

/// <summary>Orders about the armies, the stores and the log of a fort.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_UNION)]
public enum CS_SUB_MSG_UNION
{
    /// <summary>Asks which armies live in a fort: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_QUERY_ARMIES = 4,

    /// <summary>Asks for the stores of a fort, or of another place that takes goods: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_QUERY_RES = 5,

    /// <summary>Asks for the log of a fort: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_QUERY_LOG_REC = 7,
}

/// <summary>Answers about the armies, the stores and the log of a fort.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_UNION)]
public enum SC_SUB_MSG_UNION
{
    /// <summary>The armies that live in a fort. Values: <see cref="FortArmyList"/>.</summary>
    SC_SUB_MSG_QUERY_ARMIES = 1,

    /// <summary>The stores of a place. Values: <see cref="StoredGoodsList"/>.</summary>
    SC_SUB_MSG_QUERY_RES = 2,

    /// <summary>The fort's log. Values: <see cref="FortLogList"/>.</summary>
    SC_SUB_MSG_QUERY_LOG_REC = 6,

    /// <summary>An army no longer lives in its fort. Values: army id.</summary>
    SC_SUB_MSG_REMOVE_TRANSFER = 8,
}

/// <summary>
/// Orders about the effects of war forts, and about actions for all armies in a fort. Those about the effects of beacons
/// are in <see cref="BeaconOrders"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT)]
public enum C2SWarFortSubMsg
{
    /// <summary>Starts an effect of a war fort that helps the alliance, see <see cref="StartWarEffect"/>.</summary>
    C2SWF_SELECT_EFFECT = 0,

    /// <summary>Asks which effect a war fort has: <see cref="MapPoint"/>.</summary>
    C2SWF_QUERY_WAR_FORT_INFO = 1,

    /// <summary>
    /// Asks for the forts from which armies can march together. Values: <see cref="MapPoint"/> of the target, which
    /// this server ignores.
    /// </summary>
    C2SWF_QUERY_ALL_WAR_FORT_INFO = 2,

    /// <summary>Asks what it takes to fill the armies of a fort: <see cref="MapPoint"/>.</summary>
    C2SWF_QUERY_GROUP_RECRUIT_INFO = 3,
}

/// <summary>Answers about the effects of war forts, and about actions for all armies in a fort.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT)]
public enum S2CWarFortSubMsg
{
    /// <summary>The effect of a war fort: <see cref="WarFortEffect"/>.</summary>
    S2CWF_QUERY_WAR_FORT_INFO = 0,

    /// <summary>The forts from which armies can march together. Values: <see cref="MarchingFortList"/>.</summary>
    S2CWF_QUERY_ALL_WAR_FORT_INFO = 1,

    /// <summary>Says what it takes to fill the armies of a fort: <see cref="FortRecruits"/>.</summary>
    S2CWF_QUERY_RECRUIT_INFO = 2,
}

/// <summary>The kind of an entry in the log of a fort or another building of an alliance.</summary>
public enum Fort_Log_TYPE
{
    /// <summary>The alliance began the building. Value: the name of the member who did it.</summary>
    FORT_LOG_TYPE_BUILD = 1,

    /// <summary>
    /// A member brought goods to the building. Values: their name, and the amounts in the order of
    /// <see cref="Goods.Kinds"/>.
    /// </summary>
    FORT_LOG_TYPE_CARRIAGE = 2,

    /// <summary>An army moved into the building. Value: the name of its player.</summary>
    FORT_LOG_TYPE_TRANSFER = 3,

    /// <summary>An army moved out of the building. Value: the name of its player.</summary>
    FORT_LOG_TYPE_RETREAT = 4,

    /// <summary>
    /// The building was attacked. Values: the attacker, their alliance, and the damage to the walls.
    /// </summary>
    FORT_LOG_TYPE_ATTACK = 5,

    /// <summary>The building was finished. Value: the name of the member who began it.</summary>
    FORT_LOG_TYPE_FINISH = 6,
}
