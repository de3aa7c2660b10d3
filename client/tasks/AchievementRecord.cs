namespace Ordovan.GameLogic.Net;

/// <summary>The player's progress in an achievement.</summary>
public sealed class AchievementData : IRecordRow
{
    /// <summary>The id of the achievement.</summary>
    public int nID { get; set; }
    public long lProgress { get; set; }

    /// <summary>The number of the achievement's current stage, counted from 1.</summary>
    public int nStage { get; set; }
    public AchievementState eState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nID = vStore.GetInt();
        lProgress = vStore.GetInt();
        nStage = vStore.GetShort();
        eState = (AchievementState)vStore.GetShort();
    }
}

/// <summary>The record of the player's progress in achievements.</summary>
public sealed class AchievementRecord() : Record<AchievementData>(RecordNameDefine.RECORDNAME_ACHIEVEMENTREC);
