/*
 * Holds the ladder challenges as typed rows and finds them by challenge type. SetData fills a row
 * from a VarStore, and RankChallengeRecord searches the rows kept by its base class. The level is
 * computed from Difficult on each access, so it can't fall out of step with the row.
 */
namespace Ordovan.GameLogic.Net;

public enum DRankChaLevel { None = 0, Lv50 = 1, Lv60 = 2, Lv70 = 3, Lv80 = 4 }

/// <summary>A challenge of the ladder.</summary>
public sealed class RankChallengeData : IRecordRow
{
    public int ChallengeType { get; set; }
    public int ChallengeCount { get; set; }
    public int TotalChallengeCount { get; set; }
    public int Difficult { get; set; }
    public int TotalArmyCount { get; set; }
    public int ArmyCount { get; set; }
    public string PlayerArmyUID { get; set; } = "";
    public int NPCArmyID { get; set; }
    public long ChallengeStartTime { get; set; }
    public ChallengeState ChallengeState { get; set; }
    public int ChallengeResult { get; set; }
    public int ChallengeTaskCount { get; set; }
    public int CityType { get; set; }
    public int NPCGroupID { get; set; }

    /// <summary>
    /// Each call takes the next value from the store, so the order and width of the reads must
    /// match how the row was written. A read added or dropped in the middle shifts all later
    /// fields.
    /// </summary>
    public void SetData(VarStore vStore, int row)
    {
        ChallengeType = vStore.GetInt();
        ChallengeCount = vStore.GetInt();
        TotalChallengeCount = vStore.GetInt();
        Difficult = vStore.GetInt();
        TotalArmyCount = vStore.GetInt();
        ArmyCount = vStore.GetInt();
        PlayerArmyUID = vStore.GetString();
        NPCArmyID = vStore.GetInt();
        ChallengeStartTime = vStore.GetInt64();
        ChallengeState = (ChallengeState)vStore.GetInt();
        ChallengeResult = vStore.GetInt();
        ChallengeTaskCount = vStore.GetInt();
        CityType = vStore.GetInt();
        NPCGroupID = vStore.GetInt();
    }

    /// <summary>
    /// Only exact values match: 60 gives Lv60, while 65 or 90 gives None.
    /// </summary>
    public DRankChaLevel RankChaLv => Difficult switch
    {
        50 => DRankChaLevel.Lv50,
        60 => DRankChaLevel.Lv60,
        70 => DRankChaLevel.Lv70,
        80 => DRankChaLevel.Lv80,
        _ => DRankChaLevel.None,
    };
}

public sealed class RankChallengeRecord() : Record<RankChallengeData>(RecordNameDefine.RECORDNAME_RANK_CHALLENGE_REC)
{
    public bool HasChallenge(int ChallengeType) => GetRankChallengeData(ChallengeType) != null;
    /// <summary>
    /// Returns the first row of this type, or null if there is none; HasChallenge relies on that
    /// null.
    /// </summary>
    public RankChallengeData? GetRankChallengeData(int ChallengeType) => m_data.Find(challenge => challenge.ChallengeType == ChallengeType);
}
