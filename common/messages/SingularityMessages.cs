namespace Common;

/// <summary>Strange places that explorers study. Each comes with x and y.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SINGULARITY)]
public enum SingularityC2S
{
    /// <summary>About one.</summary>
    CS_SINGULARITY_SUB_MSG_QUERY_INFO = 0,
    /// <summary>How far the player's army is with it.</summary>
    CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SINGULARITY)]
public enum SingularityS2C
{
    SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET = 0,
    SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}
