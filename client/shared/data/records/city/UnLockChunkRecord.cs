namespace Ordovan.GameLogic.Net;

/// <summary>A plot that the player can build on.</summary>
public sealed class UnLockChunkData : IRecordRow
{
    /// <summary>The id of the plot.</summary>
    public int ChunkID { get; set; }

    public void SetData(VarStore vStore, int row) => ChunkID = vStore.GetInt();
}

/// <summary>The record of the plots that the player can build on.</summary>
public sealed class UnLockChunkRecord() : Record<UnLockChunkData>(RecordNameDefine.RECORDNAME_UNLOCK_CHUNK);
