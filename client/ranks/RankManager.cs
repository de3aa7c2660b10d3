using System.Text;

namespace Ordovan.GameLogic.Rank;

/// <summary>What the rank server is asked.</summary>
public enum GlobalRankREQ { REQ_GET_SCORE = 2, REQ_GET_RANK = 4, REQ_GET_RANGE = 5 }

/// <summary>Asks for rankings, which come over the web. Each answer goes to everybody as <see cref="EventDefine.OnReceiveRankChange"/>.</summary>
public sealed class RankManager
{
    const int GLOBALRANK_MAX_SHOW_ROWS = 50, ListName = 2;

    /// <summary>Where rankings are asked for; the game server names it.</summary>
    public static string global_rank_addr { get; set; } = "";

    /// <summary>The next rows of a list.</summary>
    /// <returns>Whether an answer may come.</returns>
    public bool GetGlobalRank(string rankName, int rank_start, int rows) =>
        Ask(rankName, GlobalRankREQ.REQ_GET_RANGE, rank_start + 1, rank_start + Math.Clamp(rows, 0, GLOBALRANK_MAX_SHOW_ROWS));

    /// <summary>The rank of one player.</summary>
    public bool GetGlobalRank(string rankName, string uid) => uid.Length > 0 && Ask(rankName, GlobalRankREQ.REQ_GET_RANK, uid);

    /// <summary>The row of one player.</summary>
    public bool GetGlobalScore(string rankName, string uid) => uid.Length > 0 && Ask(rankName, GlobalRankREQ.REQ_GET_SCORE, uid);

    static bool Ask(string list, GlobalRankREQ what, params object[] about)
    {
        if (list.Length == 0 || !TextProtocal.EncodeMessage(VarStores.Of([0, (int)what, $"{list}:{API.Role.RankID}", .. about]), out var line)) return false;
        WebStreamLoader.Any.ReadStream($"{global_rank_addr}/{list}/", Encoding.UTF8.GetBytes(line + "\r\n\0"), Take);
        return true;
    }

    static void Take(string content, WebLoadStatus status)
    {
        if (status != WebLoadStatus.WLS_SUCCESS) return;
        TextProtocal.DeocdeMessage(content, out var answer);
        if (answer.GetCount() <= ListName) return;
        answer.SetString(ListName, answer.GetString(ListName).Split(':')[0]);
        API.Event.Send(EventDefine.OnReceiveRankChange, answer);
    }
}
