namespace Common;

/// <summary>Orders about the eras of the world.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WORLD_TREND)]
public enum CS_Award
{
    /// <summary>Asks which era it is.</summary>
    CS_SUB_MSG_QUERY_DATA = 1,

    /// <summary>Takes the reward of an era. Values: era.</summary>
    CS_SUB_MSG_RECEIVE_REWARD = 2,
}

/// <summary>Answers about the eras.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WORLD_TREND)]
public enum SC_SUB_Info
{
    /// <summary>
    /// Describes the era. Values: era, its begin in seconds since 1970, highest level of castles, highest level of
    /// heroes, number of cities in the world, then for each rank of alliances: rank, how many have it.
    /// </summary>
    SC_SUB_MSG_QUERY_DATA = 1,

    /// <summary>The reward was given. Values: era.</summary>
    SC_SUB_MSG_RECEIVE_REWARD = 2,

    /// <summary>Says how long the era lasts at most. Values: days.</summary>
    SC_SUB_MSG_QUERY_DAYS = 3,
}
