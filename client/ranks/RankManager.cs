namespace Ordovan.GameLogic.Rank;

public sealed class RankManager
{
    /// <summary>Where rankings are asked for; the game server names it.</summary>
    public static string global_rank_addr { get; set; } = "";

    /// <summary>A shell: nothing is asked until there are rankings.</summary>
    /// <returns>Whether an answer will come, as <see cref="EventDefine.OnReceiveRankChange"/>.</returns>
    public bool GetGlobalRank(string rankName, int rank_start, int rows)
    {
        Shell.Note(nameof(RankManager));
        return false;
    }
}
