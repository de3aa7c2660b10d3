namespace Ordovan.GameLogic.Rank;

public sealed class RankManager
{
    /// <summary>Where rankings are asked for; the game server names it.</summary>
    public static string global_rank_addr { get; set; } = "";
}
