using System.Text;

namespace Ordovan.GameLogic.Rank;

/// <summary>What the rank server is asked.</summary>
public enum GlobalRankREQ { REQ_GET_SCORE = 2, REQ_GET_EXTRA = 3, REQ_GET_RANK = 4, REQ_GET_RANGE = 5, REQ_GET_GLOBAL_DATA = 9, REQ_LIST = 18 }

/// <summary>Asks for rankings, which come over the web. Each answer goes to everybody as <see cref="EventDefine.OnReceiveRankChange"/>.</summary>
public sealed class RankManager
{
    const int GLOBALRANK_MAX_SHOW_ROWS = 50, ListName = 2;
    const string Global = "Global";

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

    /// <summary>What else a list tells of one player, in all worlds.</summary>
    public bool GetGlobalExtra(string rankName, string uid) =>
        rankName.Length > 0 && uid.Length > 0 && Post(rankName, GlobalRankREQ.REQ_GET_EXTRA, rankName, uid);

    /// <summary>How many stand in a list.</summary>
    public bool GetGlobalRankTotalCount(string strRankName) => strRankName.Length > 0 && Post(strRankName, GlobalRankREQ.REQ_LIST, strRankName);

    /// <summary>What is known of somebody, whatever list he stands in.</summary>
    public bool GetGlobalRankForKey(string key) => key.Length > 0 && Post(Global, GlobalRankREQ.REQ_GET_GLOBAL_DATA, key);

    /// <summary>The same, of a player or an alliance.</summary>
    public bool GetGlobalData(string uid) => GetGlobalRankForKey(uid);

    static bool Ask(string list, GlobalRankREQ what, params object[] about) => list.Length > 0 && Post(list, what, [$"{list}:{API.Role.RankID}", .. about]);

    static bool Post(string place, GlobalRankREQ what, params object[] about)
    {
        if (!TextProtocal.EncodeMessage(VarStores.Of([0, (int)what, .. about]), out var line)) return false;
        WebStreamLoader.Any.ReadStream($"{global_rank_addr}/{place}/", Encoding.UTF8.GetBytes(line + "\r\n\0"), Take);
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
