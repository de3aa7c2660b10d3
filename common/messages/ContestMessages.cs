namespace Common;

/// <summary>The war of two cities. The answer has the same number.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SCITY_WAR), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SCITY_WAR)]
public enum S2CSW_QUERY
{
    /// <summary>Who fights whom.</summary>
    S2CSW_QUERY = 0,
    /// <summary>The player's points.</summary>
    S2CSW_QUERY_PLAYER_POINT = 1,
    /// <summary>His exploit.</summary>
    S2CSW_QUERY_PLAYER_POINT_2 = 2,
    /// <summary>Who declared war.</summary>
    S2CSW_QUERY_DECL = 3,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HEGEMONY)]
public enum HegemonyOrders
{
    /// <summary>When the last contests begin and end.</summary>
    AskTimes = 0,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HEGEMONY)]
public enum HegemonyAnswers
{
    Times = 0,
}
