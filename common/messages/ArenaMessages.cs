namespace Common;

/// <summary>The arena.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_CHALLENGE)]
public enum ArenaOrders
{
    /// <summary>Signs up with these armies: how many, their ids.</summary>
    CS_ARENA_USER_REGISTER = 0,
    /// <summary>Whom the player can fight, and how he stands.</summary>
    CS_ARENA_USER_JOIN = 1,
    /// <summary>Fights one: his place in that list, own army.</summary>
    CS_ARENA_USER_CHALLENGE = 2,
    /// <summary>The best: which list, from where, how many.</summary>
    CS_ARENA_USER_RANK = 3,
    /// <summary>Takes the prize.</summary>
    CS_ARENA_GET_REWARD = 4,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_CHALLENGE)]
public enum SC_ARENA_USER
{
    SC_ARENA_USER_REGISTER = 0,
    SC_ARENA_USER_JOIN = 1,
    /// <summary>How a fight ended.</summary>
    SC_ARENA_USER_ARMY_INFO = 2,
    SC_ARENA_USER_RANK = 3,
    SC_ARENA_GET_REWARD = 4,
}

/// <summary>Reports of fights in the arena.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_REPORT)]
public enum ArenaReportOrders
{
    /// <summary>Kind, which fights, from where, how many.</summary>
    CS_SUB_MSG_ARENA_REPORT_LIST = 1,
    /// <summary>One of them: source, its id, whose.</summary>
    CS_SUB_MSG_ARENA_REPORT_INFO = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_REPORT)]
public enum SC_SUB_MSG_ARENA_REPORT
{
    SC_SUB_MSG_ARENA_REPORT_LIST = 1,
    SC_SUB_MSG_ARENA_REPORT_INFO = 2,
    /// <summary>A fight to be watched at once.</summary>
    SC_SUB_MSG_ARENA_REPORT_BY_UID = 8,
}
