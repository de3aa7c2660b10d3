/*
 * Keeps the challenges in progress and looks them up by type, with a linear search through the
 * current rows.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A challenge in progress.</summary>
public sealed class ChallengeData : IRecordRow
{
    public int ChallengeType { get; set; }
    public int ChallengeCount { get; set; }
    public string PlayerArmyUID { get; set; } = "";
    public int mCurIndex { get; set; }
    public long ChallengeStartTime { get; set; }
    public ChallengeState ChallengeState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        // The sequence must match the server's columns; the start time is the only 64-bit value,
        // and reading it as an int would not fit its column.
        ChallengeType = vStore.GetInt();
        ChallengeCount = vStore.GetInt();
        PlayerArmyUID = vStore.GetString();
        mCurIndex = vStore.GetInt();
        ChallengeStartTime = vStore.GetInt64();
        ChallengeState = (ChallengeState)vStore.GetInt();
    }
}

public sealed class ChallengeRecord() : Record<ChallengeData>(RecordNameDefine.RECORDNAME_CHALLENGE_REC)
{
    public bool HasChallenge(int ChallengeType) => GetChallengeData(ChallengeType) != null;

    /// <summary>
    /// If several rows had the same type, the first would be returned; without a match it is null,
    /// which HasChallenge relies on.
    /// </summary>
    public ChallengeData? GetChallengeData(int ChallengeType) =>
        m_data.Find(challenge => challenge.ChallengeType == ChallengeType);
}
