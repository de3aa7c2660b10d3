namespace Ordovan.GameLogic.Service;

/// <summary>The events about which the player can get notifications on their device.</summary>
public sealed class NoticeDataService : RecordService<NoticeRecord, NoticeData>
{
    /// <summary>Raised when the player's choice of notifications has changed.</summary>
    public Signal Changed { get; } = new();

    /// <summary>Returns all events, each with whether its notifications are switched on.</summary>
    public List<NoticeData> GetNoticaData() => Rows;

    protected override void OnChange(RecordMode mode, NoticeData? item) => Changed.Raise();
}

/// <summary>An event, and whether the player wants notifications about it.</summary>
public sealed class NoticeData : IRecordRow
{
    /// <summary>A <see cref="NotificationEvent"/>.</summary>
    public int NoticeID { get; set; }

    /// <summary>0 if notifications are on, 1 if they are off.</summary>
    public int NoticeState { get; set; }

    public bool IsOff => NoticeState != 0;

    public void SetData(VarStore vStore, int row) => (NoticeID, NoticeState) = (vStore.GetInt(), vStore.GetInt());
}

/// <summary>The record of the notifications that the player has switched on or off.</summary>
public sealed class NoticeRecord() : Record<NoticeData>(RecordNameDefine.PUSH_EVENT_REC);
