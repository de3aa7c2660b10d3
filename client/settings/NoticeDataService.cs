namespace Ordovan.GameLogic.Service;

/// <summary>The events that the server may tell the player's device of, and which of them he wants.</summary>
public sealed class NoticeDataService : RecordService<NoticeRecord, NoticeData>
{
    public List<NoticeData> GetNoticaData() => Rows;
}

public sealed class NoticeData : IRecordRow
{
    public int NoticeID { get; set; }
    /// <summary>0: he hears of it.</summary>
    public int NoticeState { get; set; }

    public void SetData(VarStore vStore, int row) => (NoticeID, NoticeState) = (vStore.GetInt(), vStore.GetInt());
}

public sealed class NoticeRecord() : Record<NoticeData>(RecordNameDefine.PUSH_EVENT_REC);
