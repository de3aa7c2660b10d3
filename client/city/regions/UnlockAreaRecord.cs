namespace Ordovan.GameLogic.Net;

/// <summary>A region of the city, and whether it is unlocked.</summary>
public sealed class UnLockData : IRecordRow
{
    public int mRegionID { get; set; }
    public Common.RegionState mRegionState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mRegionID = vStore.GetInt();
        mRegionState = (Common.RegionState)vStore.GetInt();
    }
}

/// <summary>The record of the regions of a city, and whether each is unlocked.</summary>
public sealed class UnlockAreaRecord() : VirtualObjectRecord<UnLockData>(RecordNameDefine.RECORDNAME_UNLOCK_AREA);
