namespace Ordovan.GameLogic.Net;

/// <summary>An army on its way to unlock a region of the city, or on its way back.</summary>
public sealed class UnlockLineData : IRecordRow
{
    /// <summary>The id of the region that the army unlocks.</summary>
    public int RegionID { get; set; }

    /// <summary>The id of the army's route through the city.</summary>
    public int LineID { get; set; }

    /// <summary>
    /// The server time at which the army reaches the guards. On the way back, the latest time at which the player gets
    /// the region.
    /// </summary>
    public long DueTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        RegionID = vStore.GetInt();
        ArmyUID = vStore.GetString();
        LineID = vStore.GetInt();
        Direction = (UNLOCK_LINE_DIRECTION)vStore.GetInt();
        DueTime = vStore.GetInt64();
    }

    // ---------- not in use

    public string ArmyUID { get; set; } = "";

    public UNLOCK_LINE_DIRECTION Direction { get; set; }
}

/// <summary>The record of the armies that are out to unlock regions of a city.</summary>
public sealed class UnlockLineRecord() : VirtualObjectRecord<UnlockLineData>(RecordNameDefine.RECORDNAME_UNLOCKLINEREC);
