namespace Ordovan.GameLogic.Net;

/// <summary>The player's progress in one kind of challenge.</summary>
public sealed class ChallengeData : IRecordRow
{
    public ChallengeType ChallengeType { get; set; }

    /// <summary>
    /// The number of tries that the player has used today. Always 0 for the hero challenge, which has no limit.
    /// </summary>
    public int ChallengeCount { get; set; }

    /// <summary>The id of the player's army that is out for the challenge, or empty.</summary>
    public string PlayerArmyUID { get; set; } = "";

    /// <summary>The number of the next stage of the challenge, counted from 1.</summary>
    public int mCurIndex { get; set; }

    /// <summary>The server time from which the army's march is counted, in milliseconds.</summary>
    public long ChallengeStartTime { get; set; }
    public ChallengeState ChallengeState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ChallengeType = (ChallengeType)vStore.GetInt();
        ChallengeCount = vStore.GetInt();
        PlayerArmyUID = vStore.GetString();
        mCurIndex = vStore.GetInt();
        ChallengeStartTime = vStore.GetInt64();
        ChallengeState = (ChallengeState)vStore.GetInt();
    }
}

/// <summary>
/// The record of the player's progress in the challenges that consist of stages, such as the hero
/// challenge.
/// </summary>
public sealed class ChallengeRecord() : Record<ChallengeData>(RecordNameDefine.RECORDNAME_CHALLENGE_REC)
{
    public bool HasChallenge(ChallengeType kind) => GetChallengeData(kind) != null;

    /// <summary>Returns the player's progress in a kind of challenge, or null if there is none.</summary>
    public ChallengeData? GetChallengeData(ChallengeType kind) =>
        m_data.Find(challenge => challenge.ChallengeType == kind);
}
