namespace Ordovan.GameLogic.Rank;

/// <summary>An answer of the ranking server to a question about rows or about one player.</summary>
/// <param name="Question">The kind of question that the client has asked.</param>
/// <param name="Ranking">The name of the ranking.</param>
/// <param name="Rows">The requested rows, or only the player's own. Empty if there are none.</param>
/// <param name="FirstRank">The rank of the first row. Only set if the client has asked for several rows.</param>
/// <param name="OwnRank">The player's rank, or 0 if they have none. Only set if the client has asked for it.</param>
public sealed record RankAnswer(
    GlobalRankREQ Question,
    string Ranking,
    List<string> Rows,
    int FirstRank = 0,
    int OwnRank = 0
)
{
    /// <summary>Subscribes to all answers of the ranking server, including those to other windows.</summary>
    public static void Listen(Subscriptions subscriptions, Action<RankAnswer> handler) =>
        subscriptions.Listen(EventDefine.OnReceiveRankChange, e =>
        {
            if (Read(e.data) is { } answer)
                handler(answer);
        });

    /// <summary>
    /// Reads the data of <see cref="EventDefine.OnReceiveRankChange"/>. Returns null for answers to other questions.
    /// </summary>
    static RankAnswer? Read(VarStore? answer)
    {
        const int questionIndex = 1;
        const int minLength = 5;
        if (answer is null || answer.GetCount() < minLength)
            return null;
        answer.Position = questionIndex;
        var question = (GlobalRankREQ)answer.GetInt();
        var ranking = answer.GetString();
        return question switch
        {
            GlobalRankREQ.REQ_GET_RANGE => ReadPage(ranking, answer),
            GlobalRankREQ.REQ_GET_RANK => ReadOwnRank(ranking, answer),
            GlobalRankREQ.REQ_GET_SCORE => ReadOwnRow(ranking, answer),
            _ => null,
        };
    }

    static RankAnswer? ReadPage(string ranking, VarStore answer)
    {
        const int valuesOfRow = 3;
        var firstRank = answer.GetInt();
        _ = answer.GetInt(); // the last rank that was requested
        if (answer.GetInt() != RankingRows.Found)
            return null;
        var rows = new List<string>();
        for (var remainingRows = answer.GetInt(); remainingRows > 0; remainingRows--)
        {
            if (answer.Position + valuesOfRow > answer.GetCount())
                break;
            _ = answer.GetString(); // the id of the player or alliance
            rows.Add(answer.GetString());
            _ = answer.GetInt(); // not in use
        }
        return new(GlobalRankREQ.REQ_GET_RANGE, ranking, rows, firstRank);
    }

    static RankAnswer ReadOwnRank(string ranking, VarStore answer)
    {
        _ = answer.GetString(); // the player's id
        var rank = answer.GetInt() == RankingRows.Found ? answer.GetInt() : 0;
        return new(GlobalRankREQ.REQ_GET_RANK, ranking, [], OwnRank: rank);
    }

    static RankAnswer ReadOwnRow(string ranking, VarStore answer)
    {
        _ = answer.GetString(); // the player's id
        var isRanked = answer.GetInt() == RankingRows.Found;
        return new(GlobalRankREQ.REQ_GET_SCORE, ranking, isRanked ? [answer.GetString()] : []);
    }
}
