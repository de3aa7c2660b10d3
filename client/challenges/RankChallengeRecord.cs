namespace Ordovan.GameLogic.Net;

/// <summary>The player's progress in the ranked challenge.</summary>
public sealed class RankChallengeData : ArmyChallengeData
{
    /// <summary>The id of the next opponent, or 0 if the player has beaten all of them.</summary>
    public int NPCGroupID { get; set; }

    public override void SetData(VarStore vStore, int row)
    {
        base.SetData(vStore, row);
        NPCGroupID = vStore.GetInt();
    }

    /// <summary>The difficulty level, which decides the table with the opponents.</summary>
    public DRankChaLevel RankChaLv =>
        Difficult switch
        {
            50 => DRankChaLevel.Lv50,
            60 => DRankChaLevel.Lv60,
            70 => DRankChaLevel.Lv70,
            80 => DRankChaLevel.Lv80,
            _ => DRankChaLevel.None,
        };
}

/// <summary>The record of the player's progress in the ranked challenge.</summary>
public sealed class RankChallengeRecord() : Record<RankChallengeData>(RecordNameDefine.RECORDNAME_RANK_CHALLENGE_REC)
{
    public bool HasChallenge(ChallengeType kind) => GetRankChallengeData(kind) != null;

    /// <summary>Returns the player's progress in the ranked challenge, or null if there is none.</summary>
    public RankChallengeData? GetRankChallengeData(ChallengeType kind) =>
        m_data.Find(challenge => challenge.ChallengeType == kind);
}
