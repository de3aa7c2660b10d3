namespace Common;

/// <summary>Ruins that many fight for.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_RUINS)]
public enum CS_SUB_MSG_RUINS
{
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_RUINS_QUERY = 1,
    /// <summary>The player has seen the red mark.</summary>
    CS_SUB_MSG_CANCEL_REDPOINT = 2,
    /// <summary>Takes the prize for what he won there.</summary>
    CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD = 5,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_OBTAIN_EXPLOIT_TASK_REWARD = 6,
}

/// <summary>The island, where the last one wins.</summary>
[Orders(ClientMsgDefine.ISLAND_MSG.CLIENT_CUSTOMMSG_ISLAND_SURVIVE)]
public enum IslandOrders
{
    /// <summary>When it is open.</summary>
    CS_IS_SUB_MSG_QUERY = 0,
    /// <summary>Leaves it.</summary>
    CS_IS_SUB_MSG_GIVE_UP = 1,
}

[Answers(ServerMsgDefine.ISLAND_MSG.SERVER_CUSTOMMSG_ISLAND_SERVIVE)]
public enum IslandAnswers
{
    SC_IS_SUB_MSG_QUERY = 0,
}
