namespace Common;

/// <summary>
/// The names of the rankings. <see cref="RankingRows"/> says by which values each of them is sorted.
/// </summary>
public static class RankingNames
{
    // ---------- of players

    public const string Nobility = "personal_rank_list";
    public const string PlayerExploit = "per_exploit_rank_list";
    public const string PlayerLevel = "level_rank_list";

    /// <summary>Players by their points for breaking walls.</summary>
    public const string Conquest = "cur_atk_value_list";
    public const string Fields = "grid_amount_rank_list";
    public const string Copper = "person_wealth_list";
    public const string PlayerTreasures = "tre_unitescore_list";
    public const string RankedChallenge = "rank_challenge_list";
    public const string HeroChallenge = "general_rank_list";

    // ---------- of alliances

    /// <summary>Alliances by their rank, such as a duchy.</summary>
    public const string AllianceRank = "union_rank_list";
    public const string FamousCities = "famouscity_rank_list";
    public const string AllianceExploit = "exploit_rank_list";
    public const string AllianceLevel = "guild_level_rank_list";
    public const string AllianceTreasures = "tre_score_rank_list";
    public const string Wonders = "wonder_rank_list";
}
