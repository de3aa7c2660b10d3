namespace Ordovan.GameLogic.Net;

/// <summary>An army on its way to unlock an area of the city, or on its way back.</summary>
public sealed class UnlockLineData : IRecordRow
{
    public int RegionID { get; set; }
    public string ArmyUID { get; set; } = "";
    public int LineID { get; set; }
    public UNLOCK_LINE_DIRECTION Direction { get; set; }
    public long DueTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        RegionID = vStore.GetInt();
        ArmyUID = vStore.GetString();
        LineID = vStore.GetInt();
        Direction = (UNLOCK_LINE_DIRECTION)vStore.GetInt();
        DueTime = vStore.GetInt64();
    }
}

public sealed class UnlockLineRecord() : VirtualObjectRecord<UnlockLineData>(RecordNameDefine.RECORDNAME_UNLOCKLINEREC);
