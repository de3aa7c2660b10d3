namespace Common;

/// <summary>The kinds of requests to the ranking server.</summary>
public enum GlobalRankREQ
{
    REQ_GET_SCORE = 2,
    REQ_GET_EXTRA = 3,
    REQ_GET_RANK = 4,
    REQ_GET_RANGE = 5,
    REQ_GET_GLOBAL_DATA = 9,
    REQ_LIST = 18,
}
