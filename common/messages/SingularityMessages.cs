namespace Common;

/// <summary>Orders about singularities, which are strange places that explorers study.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SINGULARITY)]
public enum SingularityC2S
{
    /// <summary>Asks for the state of a singularity: <see cref="MapPoint"/>.</summary>
    CS_SINGULARITY_SUB_MSG_QUERY_INFO = 0,

    /// <summary>
    /// Not in use: asks how fast the armies at a singularity study it, and how much stamina they have. Values: <see
    /// cref="MapPoint"/>.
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
    /// Not in use: says how fast the armies at a singularity study it, and how much stamina they have. Values: <see
    /// cref="SingularityStudy"/>.
    /// </summary>
    SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY = 1,
}

/// <summary>
/// The question about the singularity near the player's city. It shares its message with <see cref="EstateOrders"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING)]
public enum SingularityRumourOrders
{
    /// <summary>Asks what is known about the singularity near the player's city.</summary>
    CS_PSBUILDING_QUERY_SEED = 7,
}

/// <summary>
/// The answer about the singularity near the player's city. It shares its message with <see cref="EstateAnswers"/>.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PERSONAL_BUILDING)]
public enum SingularityRumourAnswers
{
    /// <summary>
    /// The player's knowledge of the singularity near their city. Values: <see cref="SingularityRumour"/>.
    /// </summary>
    SC_QUERY_SINGU_SEED_INFO = 7,
}

/// <summary>How much the player knows about the singularity near their city.</summary>
public enum SINGULARITY_SEED_RESULT
{
    /// <summary>No singularity is near the city.</summary>
    SINGULARITY_RESULT_FILED,

    /// <summary>The singularity is still hidden, but the player knows roughly where it is.</summary>
    SINGULARITY_RESULT_SUCC_SMAILL,

    /// <summary>The singularity has been found.</summary>
    SINGULARITY_RESULT_SUCC_BIG,

    /// <summary>Not in use: any other result.</summary>
    SINGULARITY_RESULT_OTHER,
}

/// <summary>The property of a place that serves as a hint: its climate, its ground or its region.</summary>
public enum SINGULARITY_FILTER_TYPE
{
    /// <summary>The hint is the climate of the place. This server doesn't send it.</summary>
    SINGULARITY_FILTER_CLIMATE,

    /// <summary>The hint is the ground of the place. This server doesn't send it.</summary>
    SINGULARITY_FILTER_TERRAIN,

    /// <summary>The hint is the region of the place.</summary>
    SINGULARITY_FILTER_SUPREGION,
}
