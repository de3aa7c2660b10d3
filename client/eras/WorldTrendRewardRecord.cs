namespace Ordovan.GameLogic.Net;

/// <summary>A reward of an era, and whether the player has taken it.</summary>
public sealed class WorldTrendRewardData : IRecordRow
{
    /// <summary>The number of the era.</summary>
    public int mAgeID { get; set; }

    /// <summary>The id of the era's reward.</summary>
    public int mAwardID { get; set; }

    /// <summary>Whether the player has taken the reward, as a number of <see cref="TrendAwardState"/>.</summary>
    public int mAwardState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mAgeID = vStore.GetInt();
        mAwardID = vStore.GetInt();
        mAwardState = vStore.GetInt();
    }
}

/// <summary>The record of the eras' rewards, and whether the player has taken them.</summary>
public sealed class WorldTrendRewardRecord()
    : Record<WorldTrendRewardData>(RecordNameDefine.RECORDNAME_WorldTrendRewardRec);
