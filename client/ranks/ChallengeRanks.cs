namespace Ordovan.GameLogic.Rank;

/// <summary>A player in the ranking of the ranked challenge.</summary>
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
        var parts = text.Split('|', StringSplitOptions.RemoveEmptyEntries);
        string Part(int i) => i < parts.Length ? parts[i] : "";
        return new(
            rank,
            Tolerant.Int(Part(0)),
            Tolerant.Int(Part(1)),
            Part(2),
            Tolerant.Int(Part(3)),
            Tolerant.Int(Part(4))
        );
    }
}

/// <summary>A player in the ranking of the hero challenge, with the step that they have reached.</summary>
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
        var parts = text.Split('|', StringSplitOptions.RemoveEmptyEntries);
        string Part(int i) => i < parts.Length ? parts[i] : "";
        return new(rank, Tolerant.Int(Part(0)), Tolerant.Int(Part(1)), Tolerant.Int(Part(2)), Part(3), Part(4));
    }

    /// <summary>The player's own row, which is shown even if they aren't in the ranking.</summary>
    public static ChallengeRankInfo Own =>
        new(
            0,
            API.Role.GernalChallengLevel,
            API.Role.Level,
            PersonalRankInfoBase.Own.nRankNobility,
            API.Role.GuildName,
            API.Role.Name
        );

    public string Title => new PersonalRankInfoBase { nRankNobility = nNobility }.Title;
}
