/*
 * Short lookups over the state this class keeps for a city: its object and id, its buildings and
 * its unlocked plots.
 */
namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class MainCityDataService
{
    public bool FreshCityObject() => API.Recived.FreshVirualObject(strCityUID);

    public SBuildingInfo? GetBuildMaxLevelDataByChunkID(int chunkID) =>
        FindHighest(building => building.mChunkID == chunkID);

    public CityResourceRecord? GetCityResourceRecord() => mCityObject?.GetCityResourceRecord;

    public bool bUnLockChunk(int mChunkID) => mUnLockChunkRecord.Data.Exists(chunk => chunk.ChunkID == mChunkID);
}
