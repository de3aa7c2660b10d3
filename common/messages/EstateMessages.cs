namespace Common;

/// <summary>Orders about estates, which are buildings on a player's land outside the city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateOrders
{
    /// <summary>Builds an estate. Values: <see cref="BuildEstate"/>.</summary>
    CS_PSBUILDING_BUILD = 0,

    /// <summary>Upgrades an estate: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_LEVEL_UP = 1,

    /// <summary>Stops the work on an estate: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_CANCEL_LEVELUP = 2,

    /// <summary>Gives up an estate, which is pulled down an hour later: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_DISTORY = 3,

    /// <summary>Not in use: asks about an estate of another player.</summary>
    CS_QUERY_OTHER_BUILD_INFO = 5,

    /// <summary>Keeps an estate that the player has given up: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_CANCEL_DESTORY = 6,

    /// <summary>Asks what is known about the singularity near the player's city.</summary>
    CS_PSBUILDING_QUERY_SEED = 7,
}

/// <summary>Answers about estates, and about the singularity near the player's city.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateAnswers
{
    /// <summary>Not in use: describes an estate of another player.</summary>
    SC_QUERY_OTHER_BUILD_INFO = 5,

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
