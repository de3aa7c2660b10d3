namespace Ordovan.GameLogic.Net;

/// <summary>Work that an officer offers to do.</summary>
public sealed class AssistEventRecordInfo : IRecordRow
{
    /// <summary>The work, as an id in the table "AJEvent".</summary>
    public int eventID { get; set; }

    /// <summary>The number of this row in the server's record, when the row was last read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        eventID = vStore.GetInt();
        Row = row;
    }
}

/// <summary>The record of the work that an officer offers to do.</summary>
public sealed class AssistEventRecord(int serial)
    : HeroRecord<AssistEventRecordInfo>(serial, ItemRecordNameDef.AssistEventRec)
{
    protected override void OnRecordChange(RecordMode mode, AssistEventRecordInfo? item, int row) =>
        API.Event.Send(EventDefine.AssistEvent_Change, VarStores.Of(ItemIndex, mode, this, item, row));
}
