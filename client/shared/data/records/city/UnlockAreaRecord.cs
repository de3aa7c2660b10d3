/*
 * Tells for each area of the city whether it is locked, can be unlocked or is unlocked.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>
/// The numbers are cast straight from the server's values, so they must not be renumbered.
/// </summary>
public enum RegionState { NOTUNLOCK = 0, CANUNLOCK = 1, UNLOCKED = 2 }

/// <summary>An area of the city, and whether it is unlocked.</summary>
public sealed class UnLockData : IRecordRow
{
    public int mRegionID { get; set; }
    public RegionState mRegionState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mRegionID = vStore.GetInt();
        mRegionState = (RegionState)vStore.GetInt();
    }
}

public sealed class UnlockAreaRecord() : VirtualObjectRecord<UnLockData>(RecordNameDefine.RECORDNAME_UNLOCK_AREA);
