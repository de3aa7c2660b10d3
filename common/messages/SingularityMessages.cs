namespace Common;

/// <summary>Orders about singularities, which are strange places that explorers study.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SINGULARITY)]
public enum SingularityC2S
{
    /// <summary>Asks for the state of a singularity: <see cref="MapPoint"/>.</summary>
    CS_SINGULARITY_SUB_MSG_QUERY_INFO = 0,

    /// <summary>
    /// Asks how fast the armies at a singularity study it, and how much stamina they have: <see cref="MapPoint"/>.
    /// </summary>
    CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}

/// <summary>Answers about singularities.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SINGULARITY)]
public enum SingularityS2C
{
    /// <summary>
    /// Describes a singularity and the progress of its study. Values: <see cref="SingularityState"/>.
    /// </summary>
    SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET = 0,

    /// <summary>
    /// Says how fast the armies at a singularity study it, and how much stamina they have. Values: <see
    /// cref="SingularityStudy"/>.
    /// </summary>
    SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}
