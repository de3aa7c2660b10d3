namespace Common;

/// <summary>Orders about buildings that a player has outside of their city. Most begin with x and y.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateOrders
{
    /// <summary>Builds something. Values: x, y, name, kind.</summary>
    CS_PSBUILDING_BUILD = 0,

    /// <summary>Upgrades a building. Values: x, y.</summary>
    CS_PSBUILDING_LEVEL_UP = 1,

    /// <summary>Stops the upgrade of a building. Values: x, y.</summary>
    CS_PSBUILDING_CANCEL_LEVELUP = 2,

    /// <summary>Begins to pull a building down. Values: x, y.</summary>
    CS_PSBUILDING_DISTORY = 3,

    /// <summary>Not in use.</summary>
    CS_QUERY_OTHER_BUILD_INFO = 5,

    /// <summary>Keeps a building that was to be pulled down. Values: x, y.</summary>
    CS_PSBUILDING_CANCEL_DESTORY = 6,

    /// <summary>Asks where the player may find a strange place to study.</summary>
    CS_PSBUILDING_QUERY_SEED = 7,
}

/// <summary>Answers about buildings outside of a player's city.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateAnswers
{
    /// <summary>Not in use.</summary>
    SC_QUERY_OTHER_BUILD_INFO = 5,

    /// <summary>
    /// Says where a strange place is. Values: a <see cref="SINGULARITY_SEED_RESULT"/>, x, y, a <see
    /// cref="SINGULARITY_FILTER_TYPE"/>, name (empty until found), 0, 0, 0.
    /// </summary>
    SC_QUERY_SINGU_SEED_INFO = 7,
}

/// <summary>What the player knows about the singularity near their city.</summary>
public enum SINGULARITY_SEED_RESULT
{
    SINGULARITY_RESULT_FILED,
    SINGULARITY_RESULT_SUCC_SMAILL,
    SINGULARITY_RESULT_SUCC_BIG,
    SINGULARITY_RESULT_OTHER,
}

/// <summary>How a hint narrows down where a singularity is.</summary>
public enum SINGULARITY_FILTER_TYPE
{
    SINGULARITY_FILTER_CLIMATE,
    SINGULARITY_FILTER_TERRAIN,
    SINGULARITY_FILTER_SUPREGION,
}
