namespace Common;

/// <summary>Orders about the eras of the world.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WORLD_TREND)]
public enum CS_Award
{
    /// <summary>Asks for the current era.</summary>
    CS_SUB_MSG_QUERY_DATA = 1,

    /// <summary>Collects the reward of an era. Values: era.</summary>
    CS_SUB_MSG_RECEIVE_REWARD = 2,
}

/// <summary>Answers about the eras.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WORLD_TREND)]
public enum SC_SUB_Info
{
    /// <summary>The current era. Values: <see cref="EraStatus"/>.</summary>
    SC_SUB_MSG_QUERY_DATA = 1,

    /// <summary>The reward of an era was given. Values: era.</summary>
    SC_SUB_MSG_RECEIVE_REWARD = 2,

    /// <summary>The planned duration of the current era. Values: seconds.</summary>
    SC_SUB_MSG_QUERY_DAYS = 3,
}
