namespace Ordovan.GameLogic.Net;

/// <summary>How many tickets of one kind for the wheel of fortune the player has bought today.</summary>
public sealed class DrawRollRecordData : IRecordRow
{
    /// <summary>The item id of the ticket.</summary>
    public string ItemID { get; set; } = "";

    /// <summary>The number of tickets for the wheel of fortune of this kind that the player has bought today.</summary>
    public int Times { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ItemID = vStore.GetString();
        Times = vStore.GetInt();
    }
}

/// <summary>The record of the tickets for the wheel of fortune that the player has bought today.</summary>
public sealed class DrawRollRecord() : Record<DrawRollRecordData>(RecordNameDefine.LOTTERY_BUY_COUNT_REC)
{
    /// <summary>Returns how many tickets of a kind the player has bought today, or null if there are none.</summary>
    public DrawRollRecordData? GetDrawRollRecordDataByID(string ID) => m_data.Find(draw => draw.ItemID == ID);
}
