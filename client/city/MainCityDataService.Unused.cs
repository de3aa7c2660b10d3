namespace Ordovan.GameLogic.Service;

// Members that no feature needs yet.
public sealed partial class MainCityDataService
{
    /// <summary>
    /// The plots in regions that the player has freed. A plot can be used when its region is free, see
    /// <see cref="GetRegionState"/>.
    /// </summary>
    readonly UnLockChunkRecord mUnLockChunkRecord = new();

    /// <summary>Reports a new plot in a region that the player has freed. Nothing listens to this event yet.</summary>
    static void OnUnLockChunkRecordChange(
        RecordMode mode,
        Record<UnLockChunkData> record,
        UnLockChunkData? item,
        int row
    ) => API.Event.Send(EventDefine.UnLockChunkRecord_Change, VarStores.Of(mode, item));

    public Common.RegionState bUnLockArea(int mRegionID) => GetRegionState(mRegionID);

    public List<SBuildingInfo>? GetAllExsitBuildings() => mCityObject?.GetBuildingRecord?.Data;

    public bool FreshCityObject() => API.Recived.FreshVirualObject(strCityUID);

    public SBuildingInfo? GetBuildMaxLevelDataByChunkID(int chunkID) =>
        FindHighest(building => building.mChunkID == chunkID);

    public CityResourceRecord? GetCityResourceRecord() => mCityObject?.GetCityResourceRecord;

    public bool bUnLockChunk(int mChunkID) => mUnLockChunkRecord.Data.Exists(chunk => chunk.ChunkID == mChunkID);
}
