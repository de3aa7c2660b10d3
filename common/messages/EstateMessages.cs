namespace Common;

/// <summary>Buildings of a player on the map. Most come with x and y.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateOrders
{
    /// <summary>Builds one: x, y, name, kind.</summary>
    CS_PSBUILDING_BUILD = 0,
    /// <summary>Raises its level.</summary>
    CS_PSBUILDING_LEVEL_UP = 1,
    /// <summary>Stops that work.</summary>
    CS_PSBUILDING_CANCEL_LEVELUP = 2,
    /// <summary>Pulls it down.</summary>
    CS_PSBUILDING_DISTORY = 3,
    /// <summary>Not in use.</summary>
    CS_QUERY_OTHER_BUILD_INFO = 5,
    /// <summary>Keeps it after all.</summary>
    CS_PSBUILDING_CANCEL_DESTORY = 6,
    /// <summary>Where a strange place may be.</summary>
    CS_PSBUILDING_QUERY_SEED = 7,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateAnswers
{
    SC_QUERY_OTHER_BUILD_INFO = 5,
    SC_QUERY_SINGU_SEED_INFO = 7,
}
