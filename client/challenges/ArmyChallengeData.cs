namespace Ordovan.GameLogic.Net;

/// <summary>
/// The columns that all challenges for the player's armies have in common. Subclasses read further columns after these.
/// </summary>
public abstract class ArmyChallengeData : IRecordRow
{
    public ChallengeType ChallengeType { get; set; }

    /// <summary>The number of times that an army has set out for the challenge today.</summary>
    public int ChallengeCount { get; set; }

    /// <summary>The number of times that an army can set out for the challenge in a day.</summary>
    public int TotalChallengeCount { get; set; }

    public int TriesLeft => TotalChallengeCount - ChallengeCount;

    /// <summary>The difficulty level of the challenge.</summary>
    public int Difficult { get; set; }

    /// <summary>The number of opponents, including those who are beaten.</summary>
    public int TotalArmyCount { get; set; }

    /// <summary>The number of the challenge's opponents who aren't beaten yet.</summary>
    public int ArmyCount { get; set; }

    /// <summary>The id of the player's army that is out for the challenge, or empty.</summary>
    public string PlayerArmyUID { get; set; } = "";

    /// <summary>
    /// The id of the next opponent in the ranked challenge, or 0 if all are beaten. Always 0 for the formation
    /// challenge.
    /// </summary>
    public int NPCArmyID { get; set; }

    /// <summary>The server time from which the army's march is counted, in milliseconds.</summary>
    public long ChallengeStartTime { get; set; }
    public ChallengeState ChallengeState { get; set; }

    public virtual void SetData(VarStore vStore, int row)
    {
        ChallengeType = (ChallengeType)vStore.GetInt();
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
    }

    // ---------- not in use

    /// <summary>The server always sends 0.</summary>
    public int ChallengeResult { get; set; }

    /// <summary>The server always sends 0.</summary>
    public int ChallengeTaskCount { get; set; }

    /// <summary>The server always sends 0.</summary>
    public int CityType { get; set; }
}
