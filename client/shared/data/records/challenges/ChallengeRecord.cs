namespace Ordovan.GameLogic.Net;

public enum ChallengeState
{
    CHALLENGE_NONE = 0, CHALLENGE_MARCH = 1, CHALLENGE_DOING = 2, CHALLENGE_DELAY_RET = 3, CHALLENGE_RETURN = 4, CHALLENGE_FINISH = 5,
    CHALLENGE_BATTLE_ROUTER = 6, CHALLENGE_STATUS_MAX = 7,
}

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
    public ChallengeData? GetChallengeData(int ChallengeType) => m_data.Find(challenge => challenge.ChallengeType == ChallengeType);
}
