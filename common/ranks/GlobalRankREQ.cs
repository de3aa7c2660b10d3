namespace Common;

/// <summary>The kinds of requests to the ranking server.</summary>
public enum GlobalRankREQ
{
    /// <summary>Asks for the row of a player or an alliance in a ranking.</summary>
    REQ_GET_SCORE = 2,

    /// <summary>
    /// Asks for additional data about a player or an alliance in a ranking. This server answers with their row.
    /// </summary>
    REQ_GET_EXTRA = 3,

    /// <summary>Asks for the rank of a player or an alliance in a ranking, and for their row.</summary>
    REQ_GET_RANK = 4,

    /// <summary>Asks for a page of a ranking.</summary>
    REQ_GET_RANGE = 5,

    /// <summary>Asks for the values of a player or an alliance by their id, without the name of a ranking.</summary>
    REQ_GET_GLOBAL_DATA = 9,

    /// <summary>Asks for the number of rows in a ranking.</summary>
    REQ_LIST = 18,
}
