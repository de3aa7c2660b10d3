namespace Ordovan.GameLogic.Service;

/// <summary>The events that the server reports to the player's device by push notification.</summary>
public sealed class NoticeDataService : RecordService<NoticeRecord, NoticeData>
{
    /// <summary>Returns which push notifications the player has switched on or off.</summary>
    public List<NoticeData> GetNoticaData() => Rows;
}

/// <summary>Whether the player gets push notifications about an event.</summary>
public sealed class NoticeData : IRecordRow
{
    /// <summary>A <see cref="NotificationEvent"/>.</summary>
    public int NoticeID { get; set; }

    /// <summary>0 if notifications are on, 1 if they are off.</summary>
    public int NoticeState { get; set; }

    public bool IsOff => NoticeState != 0;

    public void SetData(VarStore vStore, int row) => (NoticeID, NoticeState) = (vStore.GetInt(), vStore.GetInt());
}

/// <summary>The record of the push notifications that the player has switched on or off.</summary>
public sealed class NoticeRecord() : Record<NoticeData>(RecordNameDefine.PUSH_EVENT_REC);
