namespace Ordovan.GameLogic.Rank;

// Members that nothing calls yet.
public sealed partial class RankManager
{
    const string Global = "Global";

    /// <summary>Requests a ranking's additional data about a player, for all worlds.</summary>
    public bool GetGlobalExtra(string rankName, string uid) =>
        rankName.Length > 0 && uid.Length > 0 && Post(rankName, GlobalRankREQ.REQ_GET_EXTRA, rankName, uid);

    /// <summary>Requests the number of rows in a ranking.</summary>
    public bool GetGlobalRankTotalCount(string strRankName) =>
        strRankName.Length > 0 && Post(strRankName, GlobalRankREQ.REQ_LIST, strRankName);

    /// <summary>Requests data that belong to a key and not to a ranking.</summary>
    public bool GetGlobalRankForKey(string key) =>
        key.Length > 0 && Post(Global, GlobalRankREQ.REQ_GET_GLOBAL_DATA, key);

    /// <summary>Requests the general data of a player or alliance.</summary>
    public bool GetGlobalData(string uid) => GetGlobalRankForKey(uid);
}
