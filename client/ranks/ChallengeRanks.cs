namespace Ordovan.GameLogic.Rank;

/// <summary>A player in the ranking of the ranked challenge.</summary>
/// <param name="nRankID">The player's position, or 0 if they aren't in the ranking.</param>
/// <param name="RankChallengeVecNum">The number of opponents that the player has beaten in this season.</param>
public sealed record RankChallengeInfo_Rank(
    int nRankID,
    int RankChallengeVecNum,
    int nLevel,
    string Name,
    int HeadIcon,
    int HeadFrame
)
{
    public static RankChallengeInfo_Rank Read(string text, int rank)
    {
        var values = new RankValues(RankingNames.RankedChallenge, text);
        return new(
            rank,
            values.GetInt(RankValue.RankedChallenge),
            values.GetInt(RankValue.Level),
            values.GetText(RankValue.Name),
            values.GetInt(RankValue.Portrait),
            values.GetInt(RankValue.Frame)
        );
    }
}

/// <summary>A player in the ranking of the hero challenge.</summary>
/// <param name="nRankID">The player's position, or 0 if they aren't in the ranking.</param>
/// <param name="nCount">The last stage that the player has won.</param>
/// <param name="nNobility">The player's title, as a <see cref="TitleNumber"/>.</param>
public sealed record ChallengeRankInfo(
    int nRankID,
    int nCount,
    int nLevel,
    int nNobility,
    string strAlliance,
    string strName
)
{
    public static ChallengeRankInfo Read(string text, int rank)
    {
        var values = new RankValues(RankingNames.HeroChallenge, text);
        return new(
            rank,
            values.GetInt(RankValue.HeroChallenge),
            values.GetInt(RankValue.Level),
            values.GetInt(RankValue.Nobility),
            values.GetText(RankValue.Alliance),
            values.GetText(RankValue.Name)
        );
    }

    /// <summary>The player's own row, which is shown even if they aren't in the ranking.</summary>
    public static ChallengeRankInfo Own =>
        new(0, API.Role.GernalChallengLevel, API.Role.Level, API.Role.Nobility_Rank, API.Role.GuildName, API.Role.Name);

    public string Title => PersonalRankInfoBase.WriteTitle(nNobility);
}
