namespace Common;

/// <summary>Forts of an alliance. Most come with x and y.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FORT)]
public enum FortOrders
{
    /// <summary>Builds one: name, kind, x, y.</summary>
    CS_SUB_MSG_BUILD_FORT = 0,
    /// <summary>Pulls one down.</summary>
    CS_SUB_MSG_DISTORY_FORT = 1,
    /// <summary>Raises its level.</summary>
    CS_SUB_MSG_FORT_LEVEL_UP = 5,
    /// <summary>Its level, and when the next one is done.</summary>
    CS_SUB_MSG_FORT_LEVEL_INFO = 6,
    /// <summary>Stops that work.</summary>
    CS_SUB_MSG_FORT_CANCEL_LEVELUP = 7,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_FORT)]
public enum FortAnswers
{
    SC_SUB_MSG_BUILD_FORT = 0,
    SC_SUB_MSG_DESTORY_FORT = 4,
    SC_SUB_MSG_FORT_LEVEL_INFO = 6,
    SC_SUB_MSG_BUILD_RETREAT = 7,
}

/// <summary>What is in a fort, with its x and y.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_UNION)]
public enum CS_SUB_MSG_UNION
{
    /// <summary>Which armies rest there.</summary>
    CS_SUB_MSG_QUERY_ARMIES = 4,
    /// <summary>What lies in its stores.</summary>
    CS_SUB_MSG_QUERY_RES = 5,
    /// <summary>What happened there.</summary>
    CS_SUB_MSG_QUERY_LOG_REC = 7,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_UNION)]
public enum SC_SUB_MSG_UNION
{
    SC_SUB_MSG_QUERY_ARMIES = 1,
    SC_SUB_MSG_QUERY_RES = 2,
    SC_SUB_MSG_QUERY_LOG_REC = 6,
    /// <summary>An army has left.</summary>
    SC_SUB_MSG_REMOVE_TRANSFER = 8,
}

/// <summary>What forts do in a war.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT)]
public enum C2SWarFortSubMsg
{
    /// <summary>Chooses an effect: which, x, y.</summary>
    C2SWF_SELECT_EFFECT = 0,
    /// <summary>The effect of one: x, y.</summary>
    C2SWF_QUERY_WAR_FORT_INFO = 1,
    /// <summary>Which forts could send their armies to a place: x, y.</summary>
    C2SWF_QUERY_ALL_WAR_FORT_INFO = 2,
    /// <summary>What it takes to fill the armies of one: x, y.</summary>
    C2SWF_QUERY_GROUP_RECRUIT_INFO = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT)]
public enum S2CWarFortSubMsg
{
    S2CWF_QUERY_WAR_FORT_INFO = 0,
    S2CWF_QUERY_ALL_WAR_FORT_INFO = 1,
    S2CWF_QUERY_RECRUIT_INFO = 2,
}
