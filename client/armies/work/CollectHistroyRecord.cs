namespace Ordovan.GameLogic.Net;

/// <summary>
/// Work on the map that one of the player's armies has finished today, such as gathering or training.
/// </summary>
public sealed class CollectHistoryData : IRecordRow
{
    public CollectType collectType { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        posX = vStore.GetInt();
        posY = vStore.GetInt();
        collectType = (CollectType)vStore.GetInt();
        endTime = vStore.GetInt64();
    }

    // ---------- not in use

    public int posX { get; set; }
    public int posY { get; set; }

    /// <summary>The server time at which the army finished the work.</summary>
    public long endTime { get; set; }
}

/// <summary>The record of the work on the map that the player's armies have finished today.</summary>
public sealed class CollectHistroyRecord() : Record<CollectHistoryData>(RecordNameDefine.RECORDNAME_HISTROY_COLLECT);
