namespace Ordovan.GameLogic.Net;

/// <summary>A plot in a region of the city that the player has freed from its guards.</summary>
public sealed class UnLockChunkData : IRecordRow
{
    /// <summary>The id of a plot in a region that the player has freed.</summary>
    public int ChunkID { get; set; }

    public void SetData(VarStore vStore, int row) => ChunkID = vStore.GetInt();
}

/// <summary>
/// The record of the plots in regions that the player has freed. Plots in regions without guards are not in it.
/// </summary>
public sealed class UnLockChunkRecord() : Record<UnLockChunkData>(RecordNameDefine.RECORDNAME_UNLOCK_CHUNK);
