namespace Ordovan.GameLogic.Net;

/// <summary>What all challenges have in common that armies of the player fight. Further columns follow these.</summary>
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
        ChallengeState = (ChallengeState)vStore.GetInt();
        ChallengeResult = vStore.GetInt();
        ChallengeTaskCount = vStore.GetInt();
        CityType = vStore.GetInt();
    }
}
