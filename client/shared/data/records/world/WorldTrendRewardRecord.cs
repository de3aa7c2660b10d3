namespace Ordovan.GameLogic.Net;

/// <summary>A reward of an era, and whether the player has taken it.</summary>
public sealed class WorldTrendRewardData : IRecordRow
{
    public int mAgeID { get; set; }
    public int mAwardID { get; set; }
    public int mAwardState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mAgeID = vStore.GetInt();
        mAwardID = vStore.GetInt();
        mAwardState = vStore.GetInt();
    }
}

public sealed class WorldTrendRewardRecord()
    : Record<WorldTrendRewardData>(RecordNameDefine.RECORDNAME_WorldTrendRewardRec);
