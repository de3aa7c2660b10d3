namespace Ordovan.GameLogic.Net;

/// <summary>A stratagem that the player's alliance is using in one of its wars.</summary>
public sealed class WarStratagemRecordData : IRecordRow
{
    public int StratagemID { get; set; }

    /// <summary>The name of the alliance that uses the stratagem.</summary>
    public string AllianceName { get; set; } = "";

    /// <summary>
    /// The city that the war is about: the position of its tile in one number, with x in the upper half.
    /// </summary>
    public int warStraState { get; set; }

    /// <summary>The server time at which the alliance began to use the stratagem.</summary>
    public long WarStraRecBeginTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        StratagemID = vStore.GetInt();
        AllianceName = vStore.GetWideStr();
        warStraState = vStore.GetInt();
        WarStraRecBeginTime = vStore.GetInt64();
    }
}

/// <summary>The record of the stratagems that the player's alliance is using in its wars.</summary>
public sealed class WarStratagemRecord() : Record<WarStratagemRecordData>(RecordNameDefine.WAR_STRATAGEM_REC)
{
    // ---------- not in use

    public List<WarStratagemRecordData> GetWarStratagemRecordByID(int stratagemID) =>
        [.. m_data.Where(stratagem => stratagem.StratagemID == stratagemID).Take(1)];
}
