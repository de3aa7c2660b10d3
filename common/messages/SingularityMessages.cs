namespace Common;

/// <summary>Orders about strange places, which explorers study.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SINGULARITY)]
public enum SingularityC2S
{
    /// <summary>Asks for the description of a place. Values: x, y.</summary>
    CS_SINGULARITY_SUB_MSG_QUERY_INFO = 0,

    /// <summary>Asks how far the armies are with studying it. Values: x, y.</summary>
    CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}

/// <summary>Answers about strange places.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SINGULARITY)]
public enum SingularityS2C
{
    /// <summary>
    /// Describes a place. Values: x, y, name, kind, level, policy that its explorers need, number of skills that they
    /// need, then for each: skill, level; then armies, most armies, points studied, points in all, points a minute,
    /// seconds until it is finished, percent.
    /// </summary>
    SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET = 0,

    /// <summary>
    /// Says how far the study is. Values: x, y, points a minute, points studied, points in all, stamina that it took,
    /// stamina left.
    /// </summary>
    SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}
