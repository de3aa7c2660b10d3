namespace Ordovan.GameLogic.Net;

/// <summary>Something that happened to a hero as an assistant.</summary>
public sealed class AssistEventRecordInfo : IRecordRow
{
    public int eventID { get; set; }
    /// <summary>Where the row stood when it was read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        eventID = vStore.GetInt();
        Row = row;
    }
}

public sealed class AssistEventRecord(int serial) : HeroRecord<AssistEventRecordInfo>(serial, ItemRecordNameDef.AssistEventRec)
{
    protected override void OnRecordChange(RecordMode mode, AssistEventRecordInfo? item, int row)
    {
        var args = VarStore.CreateVarStore();
        args.AddInt(ItemIndex);
        args.AddInt((int)mode);
        args.AddObject(this);
        args.AddObject(item);
        args.AddInt(row);
        API.Event.Send(EventDefine.AssistEvent_Change, args);
    }
}
