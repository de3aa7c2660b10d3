namespace Ordovan.GameLogic.Net;

/// <summary>A daily task of the vitality list.</summary>
public sealed class VitalityTaskData : IRecordRow
{
    public int ID { get; set; }

    /// <summary>The number of times that the player has done the task today, up to its limit.</summary>
    public int FinishCount { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ID = vStore.GetShort();
        FinishCount = vStore.GetShort();
    }
}

/// <summary>The record of the daily tasks of the vitality list.</summary>
public sealed class VitalityTaskRecord() : Record<VitalityTaskData>(RecordNameDefine.RECORDNAME_VITALITYTASK);
