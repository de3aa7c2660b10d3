namespace Common;

/// <summary>Ways of armies, and passage through provinces.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MARCH)]
public enum MarchOrders
{
    /// <summary>The way of an army that is seen on the map: its id, its lord's.</summary>
    AskWay = 1,
    /// <summary>Through which provinces the alliance may march.</summary>
    CS_MSG_GUILD_PASS_INFO = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_MARCH)]
public enum MarchAnswers
{
    /// <summary>The army, and each stop with its time.</summary>
    Way = 1,
    /// <summary>All provinces.</summary>
    SC_MSG_GUILD_PASS_INFO = 2,
    /// <summary>Further ones.</summary>
    SC_MSG_GUILD_ADD_PASS = 3,
    /// <summary>Those where it ended.</summary>
    SC_MSG_GUILD_DEL_PASS = 4,
}
