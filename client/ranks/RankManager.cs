using System.Text;

namespace Ordovan.GameLogic.Rank;

/// <summary>
/// The requests to the ranking server, which are sent over HTTP. Each answer goes to all listeners of
/// <see cref="EventDefine.OnReceiveRankChange"/>, who subscribe with <see cref="RankAnswer.Listen"/>.
/// </summary>
public sealed partial class RankManager
{
    const int GLOBALRANK_MAX_SHOW_ROWS = RankingRows.MaxRows;

    /// <summary>The address of the ranking server, which the game server sends.</summary>
    public static string global_rank_addr { get; set; } = "";

    /// <summary>Requests rows of a ranking.</summary>
    /// <param name="rank_start">The number of rows to skip.</param>
    /// <returns>Whether the request was sent.</returns>
    public bool GetGlobalRank(string rankName, int rank_start, int rows) =>
        AskAboutRanking(
            rankName,
            GlobalRankREQ.REQ_GET_RANGE,
            rank_start + 1,
            rank_start + Math.Clamp(rows, 0, GLOBALRANK_MAX_SHOW_ROWS)
        );

    /// <summary>Requests a player's rank.</summary>
    public bool GetGlobalRank(string rankName, string uid) =>
        uid.Length > 0 && AskAboutRanking(rankName, GlobalRankREQ.REQ_GET_RANK, uid);

    /// <summary>Requests a player's row.</summary>
    public bool GetGlobalScore(string rankName, string uid) =>
        uid.Length > 0 && AskAboutRanking(rankName, GlobalRankREQ.REQ_GET_SCORE, uid);

    /// <summary>Sends a question about a ranking of the player's world.</summary>
    static bool AskAboutRanking(string ranking, GlobalRankREQ question, params object[] about) =>
        ranking.Length > 0 && Post(ranking, question, [$"{ranking}:{API.Role.RankID}", .. about]);

    /// <summary>Sends a question to the ranking server. Returns whether it was sent.</summary>
    /// <param name="path">The last part of the address. The game's own server ignores it.</param>
    static bool Post(string path, GlobalRankREQ question, params object[] about)
    {
        if (!TextProtocal.EncodeMessage(VarStores.Of([0, question, .. about]), out var line))
            return false;
        var content = Encoding.UTF8.GetBytes(line + "\r\n\0");
        WebStreamLoader.Instance.ReadStream($"{global_rank_addr}/{path}/", content, OnAnswer);
        return true;
    }

    static void OnAnswer(string content, WebLoadStatus status)
    {
        const int rankingIndex = 2;
        if (status != WebLoadStatus.WLS_SUCCESS)
            return;
        TextProtocal.DeocdeMessage(content, out var answer);
        if (answer.GetCount() <= rankingIndex)
            return;
        // Remove the id of the world behind the ranking's name.
        answer.SetString(rankingIndex, answer.GetString(rankingIndex).Split(':')[0]);
        API.Event.Send(EventDefine.OnReceiveRankChange, answer);
    }
}
