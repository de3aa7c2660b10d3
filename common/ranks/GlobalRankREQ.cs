namespace Common;

/// <summary>The kinds of requests to the ranking server.</summary>
public enum GlobalRankREQ
{
    /// <summary>Asks for a player's row in a ranking.</summary>
    REQ_GET_SCORE = 2,

    /// <summary>Asks for a ranking's additional data about a player.</summary>
    REQ_GET_EXTRA = 3,

    /// <summary>Asks for a player's rank.</summary>
    REQ_GET_RANK = 4,

    /// <summary>Asks for a page of a ranking.</summary>
    REQ_GET_RANGE = 5,

    /// <summary>Asks for data that belong to a key, such as a player's id, and not to a ranking.</summary>
    REQ_GET_GLOBAL_DATA = 9,

    /// <summary>Asks for the number of rows in a ranking.</summary>
    REQ_LIST = 18,
}
