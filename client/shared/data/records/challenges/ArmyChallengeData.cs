/*
 * Reads the columns that challenge records share, so that a subclass such as
 * NewFormationChallengeData only adds its own. The values come from one store that moves on with
 * each read, which makes the order of the calls part of the format.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>
/// The columns that all challenges for the player's armies have in common. Subclasses read further columns after these.
/// </summary>
public abstract class ArmyChallengeData : IRecordRow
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

    /// <summary>
    /// An override must call this first: it consumes thirteen values, and the subclass's own
    /// columns start at the fourteenth.
    /// </summary>
    public virtual void SetData(VarStore vStore, int row)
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
        // The cast doesn't check the number, so one without a name in the enum is kept as it is.
        ChallengeState = (ChallengeState)vStore.GetInt();
        ChallengeResult = vStore.GetInt();
        ChallengeTaskCount = vStore.GetInt();
        CityType = vStore.GetInt();
    }
}
