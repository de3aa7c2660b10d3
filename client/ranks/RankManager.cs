using System.Text;

namespace Ordovan.GameLogic.Rank;

/// <summary>
/// Requests rankings over HTTP. Each answer is sent to all listeners of <see cref="EventDefine.OnReceiveRankChange"/>.
/// </summary>
public sealed class RankManager
{
    const int GLOBALRANK_MAX_SHOW_ROWS = 50;
    const int ListName = 2;
    const string Global = "Global";

    /// <summary>The address of the ranking server, which the game server sends.</summary>
    public static string global_rank_addr { get; set; } = "";

    /// <summary>Requests rows of a ranking, starting after the given one.</summary>
    /// <returns>Whether the request was sent.</returns>
    public bool GetGlobalRank(string rankName, int rank_start, int rows) =>
        Ask(
            rankName,
            GlobalRankREQ.REQ_GET_RANGE,
            rank_start + 1,
            rank_start + Math.Clamp(rows, 0, GLOBALRANK_MAX_SHOW_ROWS)
        );

    /// <summary>Requests a player's rank.</summary>
    public bool GetGlobalRank(string rankName, string uid) =>
        uid.Length > 0 && Ask(rankName, GlobalRankREQ.REQ_GET_RANK, uid);

    /// <summary>Requests a player's row.</summary>
    public bool GetGlobalScore(string rankName, string uid) =>
        uid.Length > 0 && Ask(rankName, GlobalRankREQ.REQ_GET_SCORE, uid);

    static bool Ask(string list, GlobalRankREQ what, params object[] about) =>
        list.Length > 0 && Post(list, what, [$"{list}:{API.Role.RankID}", .. about]);

    static bool Post(string place, GlobalRankREQ what, params object[] about)
    {
        if (!TextProtocal.EncodeMessage(VarStores.Of([0, (int)what, .. about]), out var line))
            return false;
        WebStreamLoader.Any.ReadStream($"{global_rank_addr}/{place}/", Encoding.UTF8.GetBytes(line + "\r\n\0"), Take);
        return true;
    }

    static void Take(string content, WebLoadStatus status)
    {
        if (status != WebLoadStatus.WLS_SUCCESS)
            return;
        TextProtocal.DeocdeMessage(content, out var answer);
        if (answer.GetCount() <= ListName)
            return;
        answer.SetString(ListName, answer.GetString(ListName).Split(':')[0]);
        API.Event.Send(EventDefine.OnReceiveRankChange, answer);
    }

    // ---------- not in use

    /// <summary>Requests a ranking's additional data about a player, for all worlds.</summary>
    public bool GetGlobalExtra(string rankName, string uid) =>
        rankName.Length > 0 && uid.Length > 0 && Post(rankName, GlobalRankREQ.REQ_GET_EXTRA, rankName, uid);

    /// <summary>Requests the number of rows in a ranking.</summary>
    public bool GetGlobalRankTotalCount(string strRankName) =>
        strRankName.Length > 0 && Post(strRankName, GlobalRankREQ.REQ_LIST, strRankName);

    /// <summary>Requests the data for a key that don't depend on a ranking.</summary>
    public bool GetGlobalRankForKey(string key) =>
        key.Length > 0 && Post(Global, GlobalRankREQ.REQ_GET_GLOBAL_DATA, key);

    /// <summary>Requests the general data of a player or alliance.</summary>
    public bool GetGlobalData(string uid) => GetGlobalRankForKey(uid);
}
