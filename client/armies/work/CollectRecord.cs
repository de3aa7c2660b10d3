namespace Ordovan.GameLogic.Net;

/// <summary>An army that works on a tile of the map, for example gathering or training.</summary>
public sealed class CollectRecordData : IRecordRow
{
    public CollectType collectType { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        posX = vStore.GetInt();
        posY = vStore.GetInt();
        armyUID = vStore.GetString();
        collectType = (CollectType)vStore.GetInt();
        trainType = vStore.GetInt();
        trainCount = vStore.GetInt();
        trainMaxCount = vStore.GetInt();
        beginTime = vStore.GetInt64();
    }

    // ---------- not in use

    public int posX { get; set; }
    public int posY { get; set; }
    public string armyUID { get; set; } = "";

    /// <summary>1 if the army trains, 0 for other work.</summary>
    public int trainType { get; set; }

    /// <summary>The number of rounds that the army has trained. Always 0.</summary>
    public int trainCount { get; set; }

    /// <summary>The number of rounds for which the army trains, or 0 for other work.</summary>
    public int trainMaxCount { get; set; }

    /// <summary>The server time at which the army began the work.</summary>
    public long beginTime { get; set; }
}

/// <summary>The record of the player's armies that work on the map, for example gathering.</summary>
public sealed class CollectRecord() : Record<CollectRecordData>(RecordNameDefine.RECORDNAME_ARMY_COLLECT);
