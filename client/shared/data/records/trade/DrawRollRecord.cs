namespace Ordovan.GameLogic.Net;

/// <summary>How many lottery tickets of one kind the player has bought today.</summary>
public sealed class DrawRollRecordData : IRecordRow
{
    /// <summary>The item id of the lottery ticket.</summary>
    public string ItemID { get; set; } = "";

    /// <summary>The number of lottery tickets of this kind that the player has bought today.</summary>
    public int Times { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ItemID = vStore.GetString();
        Times = vStore.GetInt();
    }
}

/// <summary>The record of the lottery tickets that the player has bought today.</summary>
public sealed class DrawRollRecord() : Record<DrawRollRecordData>(RecordNameDefine.LOTTERY_BUY_COUNT_REC)
{
    /// <summary>Returns how many tickets of a kind the player has bought today, or null if there are none.</summary>
    public DrawRollRecordData? GetDrawRollRecordDataByID(string ID) => m_data.Find(draw => draw.ItemID == ID);
}
