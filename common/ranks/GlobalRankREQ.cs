namespace Common;

/// <summary>
/// The questions about rankings. Each answer begins with 0, the question, and the ranking or id that it is about.
/// </summary>
public enum GlobalRankREQ
{
    /// <summary>
    /// Asks for the row of a player or an alliance in a ranking, by their id. Answer: the id,
    /// <see cref="RankingRows.Found"/>, the row. If they aren't in the ranking, the answer ends with
    /// <see cref="RankingRows.NotFound"/> after the id.
    /// </summary>
    REQ_GET_SCORE = 2,

    /// <summary>
    /// Asks for additional data about a player or an alliance in a ranking. The game's own server answers as for
    /// <see cref="REQ_GET_SCORE"/>. The client doesn't ask this yet.
    /// </summary>
    REQ_GET_EXTRA = 3,

    /// <summary>
    /// Asks for the rank of a player or an alliance. The answer is the same as for <see cref="REQ_GET_SCORE"/>, with
    /// the rank before the row.
    /// </summary>
    REQ_GET_RANK = 4,

    /// <summary>
    /// Asks for a page of a ranking, from one rank to another. Answer: both ranks, <see cref="RankingRows.Found"/>, the
    /// number of rows, then for each: id, row, 0.
    /// </summary>
    REQ_GET_RANGE = 5,

    /// <summary>
    /// Asks for the row of a player or an alliance by their id, without the name of a ranking. The client doesn't ask
    /// this yet.
    /// </summary>
    REQ_GET_GLOBAL_DATA = 9,

    /// <summary>Asks for the number of rows in a ranking. The client doesn't ask this yet.</summary>
    REQ_LIST = 18,
}
