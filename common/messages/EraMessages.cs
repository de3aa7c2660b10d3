namespace Common;

/// <summary>Eras of the world.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_WORLD_TREND)]
public enum CS_Award
{
    /// <summary>Which one it is.</summary>
    CS_SUB_MSG_QUERY_DATA = 1,
    /// <summary>Takes the prize of one: era.</summary>
    CS_SUB_MSG_RECEIVE_REWARD = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_WORLD_TREND)]
public enum SC_SUB_Info
{
    SC_SUB_MSG_QUERY_DATA = 1,
    SC_SUB_MSG_RECEIVE_REWARD = 2,
    /// <summary>How long it lasts.</summary>
    SC_SUB_MSG_QUERY_DAYS = 3,
}
